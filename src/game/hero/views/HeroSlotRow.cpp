/*
 * Joins a hero's slots and the button above them into one node, and turns their taps into signals.
 * The method show passes each slot its state and then works out the button's offer, which is kept
 * in offer_ so that a later tap reports what the player saw. Acting on the signals is left to the
 * owner.
 */
#include "game/hero/views/HeroSlotRow.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hero/views/HeroMitItem.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/redtips/RedTips.h"

namespace {

const LayoutKind<HeroSlotRow> kind("heroSlotRow");

struct OfferLook {
    HeroRanks::Offer offer;
    const char* animation;
    const char* text;
};
// Offer::Nothing has no entry, so the loop in showOffer then hides whatever animations exist. The
// animation's name also serves as the name of its node under the button.
constexpr OfferLook offerLooks[] = {{HeroRanks::Offer::WearAll, "click_by_one_key", "hero_quickWear"},
                                    {HeroRanks::Offer::RankUp, "wear_by_one_key", "hero_quickUp"}};
constexpr float frameTime = 0.05f;

}  // namespace

HeroSlotRow::HeroSlotRow() : page_(add(Layout::load("heroSlotRow.layout"))) {
    setSize(page_.size());
    for (int position = 1; position <= hero::militarySlots; ++position)
        slot(position).clicked.connect(scope(), [this, position] { slotClicked(position); });
    // The offer is read at the tap, not when the handler is set, so one handler serves every
    // offer.
    wearButton().onTap([this] { wearClicked(offer_); });
    wearButton().setSwallows(false);
}

HeroMitItem& HeroSlotRow::slot(int position) const {
    return page_.part<HeroMitItem>(text::of("slot", position));
}

Node& HeroSlotRow::wearButton() const { return page_.part("btnWear"); }

void HeroSlotRow::show(const HeroRecord& hero) {
    for (int position = 1; position <= hero::militarySlots; ++position)
        slot(position).show(HeroRanks::getSlot(hero, position), hero.military_lv);
    showOffer(HeroRanks::getMilitaryStateByHIdu(hero));
}

void HeroSlotRow::showOffer(HeroRanks::Offer offer) {
    offer_ = offer;
    Node& button = wearButton();
    button.setVisible(offer != HeroRanks::Offer::Nothing);
    for (const OfferLook& look : offerLooks) {
        // An animation is made when its offer first comes up and is afterwards only shown or
        // hidden. If WearAll is followed by RankUp, the second pass hides the first loop and
        // builds the other.
        Node* animation = button.child(look.animation);
        if (animation) animation->setVisible(look.offer == offer);
        if (look.offer != offer) continue;
        page_.part<Label>("offer").setText(look.text);
        if (animation) continue;
        animation = &button.add(heroView::createLoop(look.animation, frameTime), -1);
        // Without this name the search above would miss the node, and each show would add another
        // loop.
        animation->setName(look.animation);
        animation->setPosition(button.size().at(anchor::centre));
    }
}

void HeroSlotRow::showDots(OneHeroTips& tips) {
    heroView::showDot(wearButton(), tips.advancedMilitary, {2, 2});
    // Positions count from 1, the array of tips from 0.
    for (int position = 1; position <= hero::militarySlots; ++position)
        heroView::showDot(slot(position), tips.equip[position - 1], {3, 3});
}
