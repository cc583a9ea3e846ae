/*
 * Builds a face-down card for an item or a hero and animates it in two steps, a flight to its
 * place and a turn. The face is filled at construction but stays hidden until the middle of the
 * turn. The caller chains the steps through the callbacks: `moveToEndPosition` has to come first,
 * since it makes the card visible.
 */
#include "game/hero/summon/views/SummonCardItem.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hero/HeroTable.h"
#include "game/hero/summon/SummonDraw.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Controls.h"
#include "ui/sound/MusicManager.h"
#include "ui/tips/QVIconTips.h"

namespace {

constexpr float flightSeconds = 0.5f, turnSeconds = 0.5f;

}  // namespace

// The card waits at a fifth of its size near the middle of the screen, from where its flight
// begins.
SummonCardItem::SummonCardItem(bool isTop) : page_(add(Layout::load("summonCard.layout"))), isTop_(isTop) {
    setSize(page_.size());
    align(anchor::centre, engine().screen().at(anchor::centre) + Vec2{-150, 120});
    setScale(0.2f);
    setVisible(false);
    if (isTop) {
        page_.part<Sprite>("back").setPicture("specialBack.png");
        page_.part<Sprite>("face").setPicture("specialFace.png");
    }
    onEvent([this](NodeEvent event) {
        // Registered on entering, so a card that is built but not yet on screen doesn't take over
        // the control's name.
        if (event == NodeEvent::Enter) gControls->registerControlID("btn_tavern_click", {face()});
    });
}

// The delegated constructor has loaded the page by now, so its parts can be filled. A new hero
// shows no count, while an owned one shows how many soul stones he becomes.
SummonCardItem::SummonCardItem(const SummonCard& card, bool isTop) : SummonCardItem(isTop) {
    card.kind == SummonCard::Kind::Item ? showItem(card) : showHero(card);
    auto& count = page_.part<Label>("count");
    count.setVisible(card.kind != SummonCard::Kind::NewHero);
    count.setText(Finished{text::of(card.num)});
}

Node& SummonCardItem::face() const { return page_.part("face"); }

void SummonCardItem::showItem(const SummonCard& card) {
    Node& slot = page_.part("slot");
    // An item that the table lacks gets a placeholder picture, without a name or tips.
    if (!items.find(card.id)) {
        slot.make<Sprite>("DEF_80_80.png");
        return;
    }
    slot.add(createIcon({.id = card.id}, {.tips = ShowTips{}}));
    page_.part<Label>("caption").setText(item::getNameById(card.id));
}

// An owned hero keeps his portrait, but caption and tips are those of the soul stone. For a new
// hero both give his name.
void SummonCardItem::showHero(const SummonCard& card) {
    const bool isOwned = card.kind == SummonCard::Kind::OwnedHero;
    const Finished name = _T("hero_name_" + card.hero);
    page_.part("hero").setVisible(true);
    page_.part("soulStone").setVisible(isOwned);
    page_.part("shine").setTint(hero::getColorByQuality(heroes[card.hero].quality));
    // When the item table lacks the soul stone, the hero's name stands in for it.
    page_.part<Label>("caption").setText(isOwned && items.find(card.id) ? item::getNameById(card.id) : name);
    auto& avatar = page_.part<Sprite>("avatar");
    avatar.setPicture(hero::portrait(card.hero));
    const ViewArguments tips = isOwned ? ViewArguments(ItemTips{card.id}) : LabelTips{.label = name};
    avatar.onTap([&avatar, tips] { gTips->show({.data = tips, .obj = avatar}); });
}

void SummonCardItem::moveToEndPosition(Vec2 place, std::function<void()> landed) {
    setVisible(true);
    gMusic->playEffect("Lottery_fly.mp3");
    // Flight and growth both take 0.5 seconds, so the card reaches full size just as it lands;
    // `landed` is called after both.
    run(act::sequence({act::together({act::bezierTo(flightSeconds, {1200, 700}, {900, -300}, place),
                                      act::scaleTo(flightSeconds, 1)}),
                       act::call(std::move(landed))}));
}

// The card turns to 90 degrees in 0.25 seconds, swaps back for face while it is edge-on and the
// change can't be seen, and turns back to 0 in another 0.25. `turned` is called last.
void SummonCardItem::turn(std::function<void()> turned) {
    gMusic->playEffect("Lottery_cards.mp3");
    if (isTop_) page_.part("effect").add(gAnimation->getPlayAnimationOnce("specialBackEffect", {}));
    const auto showFace = [this] {
        page_.part("back").setVisible(false);
        face().setVisible(true);
        // The shine follows the hero part, which `showHero` switches on, so a hero's glow doesn't
        // show before the card is turned.
        page_.part("shine").setVisible(page_.part("hero").isVisible());
    };
    run(act::sequence({act::turnOver(turnSeconds / 2, 0, 90), act::call(showFace),
                       act::turnOver(turnSeconds / 2, 90, 0), act::call(std::move(turned))}));
}
