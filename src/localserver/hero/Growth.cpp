// Summoning from soul stones, levels, stars and breakthroughs.

#include "base/Random.h"
#include "base/Text.h"
#include "localserver/hero/Heroes.h"

#include <algorithm>
#include <limits>

namespace localserver {

namespace {

// The price is found by hero, quality and the star to be reached. Where the table has none,
// nothing is paid and the result is false, so the player is told that he is too poor.
bool paySoulStones(Heroes& heroes, const std::string& id, const Data& quality, std::int64_t star) {
    const Data count = heroes.row("hero_soulstone", id)[quality.whole()][star];
    return count && heroes.goods.pay(Data::map({{heroes.row("hero", id)["soulstone"].text(), count}}));
}

const Action summon("HeroAction.summonHero", [](Caller& caller, const Data& fields) -> Answer {
    Heroes heroes(caller);
    const std::string id = fields["hero_id"].text();
    if (heroes.find(id) || heroes.row("hero_unlock", id)["unlock"].whole() != 1) return notAllowed();
    // The hero isn't there yet, so the quality comes from his table row, and the price is that of
    // the first star.
    if (!paySoulStones(heroes, id, heroes.row("hero", id)["quality"], 1)) return tooPoor();
    const Data hero = heroes.add(id);
    Data info = heroes.answerWithPower(hero);
    // Cloned after answerWithPower, which writes "sword" into the record; taken earlier, the copy
    // would lack the power.
    info.set("summon", Data::map({{id, hero.clone()}}));
    return info;
});

const Action useExp("HeroAction.lvUp", [](Caller& caller, const Data& fields) -> Answer {
    Heroes heroes(caller);
    Data hero = heroes.find(fields["hero_idu"].text());
    const std::string item = fields["item_id"].text();
    const std::int64_t count = countOf(fields["item_num"]);
    const std::int64_t each = heroes.row("item", item)["effect"]["hero_exp"].whole();
    // Refuses items that give no hero experience, and a hero who is already at the limit, before
    // anything is paid. Below the limit all items are taken, even if gainExp has to cut off part
    // of their experience.
    if (!hero || !count || each <= 0 || hero["exp"].whole() >= heroes.mostExp()) return notAllowed();
    if (!heroes.goods.pay(Data::map({{item, count}}))) return tooPoor();
    heroes.gainExp(hero, count * each);
    return heroes.answerWithPower(hero);
});

const Action raiseStar("HeroAction.lvUpStar", [](Caller& caller, const Data& fields) -> Answer {
    Heroes heroes(caller);
    const std::string id = fields["hero_idu"].text();
    Data hero = heroes.find(id);
    const std::int64_t star = hero["star"].whole() + 1;
    if (!hero || star > hero["max_star"].whole()) return notAllowed();
    // Uses the quality in the record, since training may have raised it above the one in the
    // table.
    if (!paySoulStones(heroes, id, hero["quality"], star)) return tooPoor();
    hero.set("star", star);
    return heroes.answerWithPower(hero);
});

/// The row of the hero's present training; nothing at the top quality.
Data stageOf(const Heroes& heroes, const Data& hero) {
    // Stages are tried from 1 upwards, under keys such as "2_1" for quality 2, until one has a
    // limit that "brech" doesn't exceed. If the limits were 100 and 200, a "brech" of 150 would
    // pass over stage 1 and take stage 2. The loop ends at the first missing row at the latest.
    for (int stage = 1;; ++stage) {
        const Data row = heroes.row("hero_advance", text::of(hero["quality"].whole(), "_", stage));
        if (!row || hero["brech"].whole() <= row["upper_limit"].whole()) return row;
    }
}

/// Each account has a run of chance of its own, which goes on from the `seed` of its area "hero".
bool isLucky(const Caller& caller, double odds) {
    Data area = more(caller, "hero");
    Random random(std::uint64_t(area["seed"].whole()));
    // The next seed is drawn and stored before the share. Without this each call would start from
    // the same seed and give the same result; another order of draws would change every outcome.
    area.set("seed", random.upTo(std::numeric_limits<int>::max()));
    return random.share() < odds;
}

const Action train("HeroAction.breachHero", [](Caller& caller, const Data& fields) -> Answer {
    constexpr int once = 1, untilDone = 2;
    Heroes heroes(caller);
    Data hero = heroes.find(fields["hero_id"].text());
    const std::int64_t type = fields["type"].whole();
    // Training is for heroes with all their stars, and it stops where the table has no stage for
    // their quality.
    if (!hero || hero["star"].whole() < hero["max_star"].whole() || !stageOf(heroes, hero))
        return notAllowed();
    if (type != once && type != untilDone) return notAllowed();

    Data spent = Data::map();
    bool isThrough = false;
    do {
        // Looked up on each pass, because the growing "brech" may have moved the hero into a stage
        // with other costs and odds.
        const Data stage = stageOf(heroes, hero);
        // Running out of items on a later pass keeps what was gained so far; on the first pass
        // "spent" stays empty and the answer is tooPoor.
        if (!heroes.goods.pay(stage["train_consume"])) break;
        for (const auto& [item, count] : stage["train_consume"].entries())
            spent.set(item, spent[item].whole() + count.whole());
        const std::int64_t brech = hero["brech"].whole() + stage["train_add"].whole();
        // A lucky draw or a full "brech" brings the breakthrough. If each try added 10 towards a
        // limit of 100, the tenth would succeed at the latest. The draw stands first, so the seed
        // moves on at every try.
        isThrough =
            isLucky(caller, stage["direct_advance_odds"].number()) || brech >= stage["train_limit"].whole();
        hero.set("brech", isThrough ? 0 : brech);
        if (isThrough) {
            hero.set("quality", hero["quality"].whole() + 1);
            hero.set("star", stage["advance_star"]);
        }
    } while (type == untilDone && !isThrough);
    if (!spent.size()) return tooPoor();
    return heroes.answerWithPower(hero, Data::map({{"quality", hero["quality"]},
                                                   {"brech", hero["brech"]},
                                                   {"del_item_list", spent},
                                                   {"break_flag", isThrough}}));
});

}  // namespace

}  // namespace localserver
