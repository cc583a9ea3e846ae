/*
 * Prints a reward's id, count and index on the face of a card and, when the count is 1, opens a
 * large card after the turn.
 */
#include "game/hero/summon/views/older/SummonCardItemSpecial.h"

#include "base/Text.h"
#include "game/hero/summon/SummonDraw.h"
#include "game/hero/summon/views/older/SummonCardDetail.h"
#include "ui/widgets/QVLabel.h"

SummonCardItemSpecial::SummonCardItemSpecial(const SummonCard& card, int index)
    : SummonCardItem(/*isTop=*/true), opensDetail_(card.num == 1) {
    Label& lines = face().add(createLabel({.text = Finished{text::of(card.id, "\n", card.num, "\n", index)},
                                           .color = QVColor::ricewhite,
                                           .align = Align::Centre}));
    lines.setName("lines");
    lines.setPosition(face().size().at(anchor::centre));
}

void SummonCardItemSpecial::onTouchHandler() {
    turn([this] {
        // A node's position is given in its parent's space, so the detail has to be added to the
        // same parent to start where this card lies.
        if (opensDetail_) parent()->add(std::make_unique<SummonCardDetail>(position()), order());
    });
}
