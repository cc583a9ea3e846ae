/*
 * Puts a card page with its centre on a given point, moves it to the middle of the screen in 0.45
 * seconds and removes it at its return button.
 */
#include "game/hero/summon/views/older/SummonCardDetail.h"

#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "ui/widgets/QVButton.h"

SummonCardDetail::SummonCardDetail(Vec2 from) {
    setName("cardDetail");
    Layout& page = add(Layout::load("summonCardDetail.layout"));
    page.part<QVButton>("btnReturn").onClicked([this] { remove(); });
    setSize(page.size());
    align(anchor::centre, from);
    run(act::moveTo(0.45f, engine().screen().at(anchor::centre)));
}
