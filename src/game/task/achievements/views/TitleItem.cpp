/*
 * Builds a list entry around the title's plate and switches its selection effect and its worn
 * mark. TitleView calls both setters for every item each second, so repeating a value must do no
 * harm.
 */
#include "game/task/achievements/views/TitleItem.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "game/lord/title/LordTitles.h"
#include "game/lord/title/views/TitlePlate.h"
#include "ui/effects/AnimationManager.h"

#include <utility>

TitleItem::TitleItem(const TitleEntry& title) : cell_(add(Layout::load("titleItem.layout"))) {
    setName(title.id);
    setSize(cell_.size());
    cell_.part("plate").make<TitlePlate>(title.id, title.isHave ? TitlePlate::Won : TitlePlate::Lacking);
}

void TitleItem::setSelected(bool selected) {
    constexpr float rise = 5, seconds = 0.5f;
    // Without this return, the repeated calls would restart the bobbing each time.
    if (std::exchange(selected_, selected) == selected) return;
    Node &plate = cell_.part("titlePlate"), &light = cell_.part("light");
    plate.stopActions();
    // The actions may have stopped with the plate partly raised, so it returns to its resting
    // place first.
    plate.setPosition({});
    light.removeChildren();
    if (!selected) return;
    plate.run(
        act::forever(act::sequence({act::moveBy(seconds, {0, rise}), act::moveBy(seconds, {0, -rise})})));
    engine().pictures().loadSheet("lord_title");
    light.add(gAnimation->getPlayingAnimation("lord_title")).setName("selection");
}

void TitleItem::setWorn(bool worn) { cell_.part("worn").setVisible(worn); }
