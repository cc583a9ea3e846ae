/*
 * Turns a summon's reward entries into cards and keeps one pending booking for each. Sorting comes
 * first, then each entry is read into a card and paired with a booking at the same index, so a
 * card's number serves both lists.
 */
#include "game/hero/summon/SummonDraw.h"

#include "base/Text.h"
#include "core/tables/ItemTable.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroTable.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GameNetwork.h"

#include <algorithm>

namespace {

/// A hero whom the table lacks counts as an item, and an unknown item is shown and never booked.
SummonCard readCard(const Data& entry) {
    SummonCard card{.id = entry["id"].text(),
                    .num = static_cast<int>(entry["num"].whole(1)),
                    .sword = entry["sword"].whole()};
    // A filled `hero` field wins over the `id`: the card then shows that hero but carries his soul
    // stone as the thing to be booked.
    if (const std::string owned = entry["hero"].text(); heroes.find(owned)) {
        card.kind = SummonCard::Kind::OwnedHero;
        card.hero = owned;
        card.id = heroes[owned].soulstone;
    } else if (card.id.starts_with('H') && heroes.find(card.id)) {
        card.kind = SummonCard::Kind::NewHero;
        card.hero = card.id;
    }
    return card;
}

void give(const SummonCard& card) {
    if (card.kind == SummonCard::Kind::NewHero)
        gHeroMgr->refershData(card.hero, card.sword);
    else if (items.find(card.id))
        gItemMgr->addItem(card.id, card.num);
}

}  // namespace

SummonDraw::SummonDraw(const Scope& owner, const Data& reward) {
    auto entries = reward.entries();
    // Keys are compared as numbers, since as text "10" would come before "2".
    std::ranges::stable_sort(entries, {}, [](const auto& entry) { return text::toWhole(entry.first); });
    for (const auto& [number, entry] : entries) {
        cards_.push_back(readCard(entry));
        // The card is copied and the answer's time taken now, because the booking may run long
        // after this answer.
        bookings_.emplace_back(owner, [card = cards_.back(), answer = gNetwork->counts.answerTime()] {
            gNetwork->counts.bookAsOf(answer, [&] { give(card); });
        });
    }
}
