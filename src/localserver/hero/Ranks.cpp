// Wearing rank items, rising in rank, and composing the items.

#include "base/Text.h"
#include "localserver/hero/Heroes.h"
#include "localserver/items/Prices.h"
#include "localserver/task/Deeds.h"

namespace localserver {

namespace {

// The table's key joins the hero's id and rank: id 12 at `military_lv` 2 reads row "12_2", and
// with `ahead` = 1 row "12_3". `promote` takes a row without a `rank` as the sign that the hero
// can rise no further.
Data rankOf(const Heroes& heroes, const Data& hero, int ahead = 0) {
    return heroes.row("hero_military", text::of(hero["id"].text(), "_", hero["military_lv"].whole() + ahead));
}

std::string itemOf(const Heroes& heroes, const Data& hero, std::int64_t position) {
    return rankOf(heroes, hero)[text::of("pos_", position)].text();
}

/// False, and nothing changes, when the slot is taken, the level too low or the item not there.
bool putOn(Heroes& heroes, const Data& hero, int position) {
    const std::string item = itemOf(heroes, hero, position);
    const bool isOldEnough = hero["lv"].whole() >= heroes.row("item", item)["need_herolv"].whole();
    // `pay` stands last because it is the test that takes the item: a taken slot or too low a
    // level ends the condition before the bag is touched.
    if (Heroes::isWorn(hero, position) || !isOldEnough || !heroes.goods.pay(Data::map({{item, 1}})))
        return false;
    Heroes::wear(hero, position);
    return true;
}

const Action wearOne("HeroAction.militarySet", [](Caller& caller, const Data& fields) -> Answer {
    Heroes heroes(caller);
    const Data hero = heroes.find(fields["hero_idu"].text());
    const std::int64_t position = fields["position"].whole();
    const std::string item = itemOf(heroes, hero, position);
    // The client names the item as well, and it must be the one that the hero's present rank asks
    // for in this slot. `putOn` comes last since it alone changes anything.
    if (item.empty() || item != fields["item_id"].text() || !putOn(heroes, hero, int(position)))
        return notAllowed();
    countDeed(caller, deed::wear);
    return heroes.answerWithPower(hero);
});

const Action wearAll("HeroAction.militarySetAll", [](Caller& caller, const Data& fields) -> Answer {
    Heroes heroes(caller);
    const Data hero = heroes.find(fields["hero_idu"].text());
    int worn = 0;
    // Each `true` counts as 1. A slot that can't be filled is passed over and the rest are still
    // tried, so only a round that fills none is refused.
    for (int position = 1; hero && position <= rankSlots; ++position) worn += putOn(heroes, hero, position);
    if (!worn) return notAllowed();
    countDeed(caller, deed::wear, worn);
    return heroes.answerWithPower(hero);
});

const Action promote("HeroAction.militaryUpgrade", [](Caller& caller, const Data& fields) -> Answer {
    constexpr int ownSkills = 5;
    Heroes heroes(caller);
    Data hero = heroes.find(fields["hero_idu"].text());
    const Data rank = rankOf(heroes, hero, 1)["rank"];
    if (!hero || !rank) return notAllowed();
    // All slots are checked before the first change, so a refusal leaves the hero as he was.
    for (int position = 1; position <= rankSlots; ++position)
        if (!Heroes::isWorn(hero, position)) return notAllowed();

    hero.set("military_lv", rank);
    // The items worn for the old rank are used up: `putOn` took them from the bag, and emptying
    // the slots gives nothing back.
    hero.set("military", Heroes::emptySlots());
    for (int slot = 1; slot <= ownSkills; ++slot) {
        const std::string key = text::of("sk", slot);
        const Data skill = heroes.row("hero", hero["id"].text())[key];
        // The rank must be equal, not just high enough: a skill that belongs to a lower rank is
        // left alone here instead of being set back to 1.
        if (skill && heroes.row("skill_hero_unlock", key)["unlock"]["need_rank"] == rank)
            hero["skills"].set(skill.text(), 1);
    }
    return heroes.answerWithPower(hero,
                                  Data::map({{"military_lv", rank}, {"military", Heroes::emptySlots()}}));
});

/// Adds up what so many of an item cost. With `deep`, parts that the bag lacks are composed in their turn.
void addCost(const Heroes& heroes, const std::string& item, double times, bool deep, Data cost) {
    // `cost` is a handle to the caller's map, so what the inner calls add reaches `compose`.
    const Data recipe = heroes.row("hero_mr", item);
    cost.set("G", cost["G"].number() + recipe["need_gold"].number() * times);
    for (const auto& [part, count] : recipe["need_item"].entries()) {
        const double need = count.number() * times;
        const bool canCompose = deep && heroes.row("hero_mr", part).has("need_item");
        // With 6 needed and 2 in the bag, 4 are composed: the cost takes 2 of the part itself, and
        // the call below adds what the other 4 need. A part without a recipe is booked in full,
        // and the payment decides whether there are enough.
        const double toCompose = canCompose ? std::max(0.0, need - heroes.goods.count(part)) : 0;
        cost.set(part, cost[part].number() + need - toCompose);
        if (toCompose > 0) addCost(heroes, part, toCompose, deep, cost);
    }
}

Answer compose(Caller& caller, const std::string& item, std::int64_t count, bool deep,
               bool buysMissing = false) {
    Heroes heroes(caller);
    if (!count || !heroes.row("hero_mr", item).has("need_item")) return notAllowed();
    const Data cost = Data::map();
    addCost(heroes, item, double(count), deep, cost);
    if (!heroes.goods.pay(buysMissing ? withDiamondsForMissing(caller, cost) : cost)) return tooPoor();
    heroes.goods.add(item, double(count));
    // The client can't know what the diamonds have bought, so only then it doesn't book the items by itself.
    return buysMissing ? heroes.goods.answer() : heroes.answer();
}

const Action combine("HeroAction.militaryCombine", [](Caller& caller, const Data& fields) {
    return compose(caller, fields["item_id"].text(), countOf(fields["num_item"]), false);
});

const Action combineWithParts("HeroAction.onePointCombine", [](Caller& caller, const Data& fields) {
    return compose(caller, fields["item_id"].text(), countOf(fields["item_num"]), true,
                   fields["in_com"].whole() == 1);
});

}  // namespace

}  // namespace localserver
