// The campaign: battles and sweeps on stages, their resets, star boxes and boss boxes.

#include "localserver/campaign/Campaign.h"

#include "base/Text.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/campaign/Units.h"
#include "localserver/hero/Heroes.h"
#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/vip/Vip.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// A cleared stage has 1 to 3 stars. A boss box that was opened is stored as 2.
constexpr int allStars = 3, bossBoxGot = 2;

/// In the order of their numbers, from 1.
constexpr struct Difficulty {
    // The key names the difficulty's part of the campaign record, and the table holds its stages.
    const char *key, *table;
} difficulties[] = {{"no_", "barrier"}, {"el_", "barrier_elite"}, {"he_", "barrier_hero"}};

/// A stage of any difficulty, with what the player has done on it.
class Stage {
public:
    Stage(Caller& caller, std::string stageId) : id(std::move(stageId)), campaign_(campaignOf(caller)) {
        Tables& tables = caller.world.tables;
        // The first table that knows the id decides the difficulty. An unknown id leaves the loop
        // with the last type and key but without a row, so `row` must be tested before anything is
        // written.
        for (const Difficulty& difficulty : difficulties) {
            ++type;
            key_ = difficulty.key;
            if ((row = tables.row(difficulty.table, id))) break;
        }
        rules = tables.row("barrier_general", text::of(type));
    }

    std::string id;
    int type = 0;
    Data row, rules;  ///< no row for an unknown stage

    /// Nothing while it is not cleared.
    Data stars() const { return campaign_["dungeon"][key_][id]; }
    void keepStars(std::int64_t earned) const {
        // Only the best result is kept: 1 star after 3 leaves 3. The method can be const because
        // the record is changed, not the member that refers to it.
        mapAt(mapAt(campaign_, "dungeon"), key_).set(id, std::max(stars().whole(), earned));
    }
    /// Its `num` and `reset` of today.
    Data today() const { return mapAt(mapAt(mapAt(campaign_, "dayoff"), key_), id); }
    void countBattles(std::int64_t count) const { today().set("num", today()["num"].whole() + count); }
    // The client names the difficulty besides the id, and both must agree. An unknown stage is
    // never named.
    bool isNamedBy(const Data& fields) const { return row && fields["type"].whole() == type; }

private:
    Data campaign_;
    std::string key_;
};

bool isUnlocked(Caller& caller, const Stage& stage) {
    const Data chapter = caller.world.tables.row("barrier_chapter", stage.row["chapter"].text());
    // The second condition applies to the higher difficulties only.
    const Data second = stage.type > 1 ? stage.row["need_barrier2"] : Data();
    // An empty id asks for nothing. The others are looked up as stages of any difficulty, and one
    // star on each is enough.
    for (const Data& needed : {chapter["BR1"], chapter["BR2"], stage.row["need_barrier1"], second})
        if (!needed.text().empty() && !Stage(caller, needed.text()).stars()) return false;
    // A chapter without a row is not open.
    return chapter["open"].whole() == 1;
}

Data rewardOf(Caller& caller, const Stage& stage) { return packedRow(caller, "barrier_reward", stage.id); }

/// Why the player may not fight so many battles there, if he may not.
std::optional<Answer> refusalOf(Caller& caller, const Stage& stage, const Data& fields, std::int64_t times) {
    // Zero or a negative number must stop here, since it would lower today's count and the stamina
    // to pay.
    if (!stage.isNamedBy(fields) || times < 1) return notAllowed();
    if (!isUnlocked(caller, stage)) return Answer::refusal("copy_notOpen");
    // With 10 battles a day and 8 fought, 2 more are allowed and 3 are refused.
    if (stage.today()["num"].whole() + times > stage.rules["free_time"].whole())
        return Answer::refusal("copy_noAttempts");
    // The full price of winning must be there beforehand, even though a lost battle costs
    // `P_failure` instead.
    if (Lord(caller).record["power"].whole() < times * rewardOf(caller, stage)["P_win"].whole())
        return Answer::refusal("copy_noStamina");
    return {};
}

Data drawDrops(Caller& caller, const Data& reward) {
    Data drops = Data::map();
    for (const Data& drop : reward["reward"].values()) {
        const std::string item = drop["item"].text();
        // Each row is drawn on its own, and rows with the same item add up.
        if (chance(caller) < drop["rate"].number())
            drops.set(item, drops[item].whole() + drop["num"].whole());
    }
    return drops;
}

/// Takes stamina, gives the lord and the heroes of `teams` their experience, and tells all that in `info`.
Data spendAndLearn(Caller& caller, const Data& teams, std::int64_t stamina, std::int64_t lordExp,
                   std::int64_t heroExp, Data info) {
    Lord lord(caller);
    // Stamina may have been spent between the start of a battle and its end, so it stops at 0.
    lord.record.set("power", std::max<std::int64_t>(0, lord.record["power"].whole() - stamina));
    lord.learnInBattle(lordExp);
    lord.answer();

    const Heroes heroes(caller);
    for (const Data& team : teams.values()) {
        const Data hero = heroes.find(team["heroidu"].text());
        // A lost battle teaches nothing, so its heroes are passed over, as are those the player
        // does not have.
        if (!hero || heroExp == 0) continue;
        heroes.gainExp(hero, heroExp);
        heroes.answerWithPower(hero);
    }
    // Read after the gains, so that the client gets the new levels. `info` is filled in place:
    // callers may use the map they passed as well as the result.
    info.set("hero_list", heroListOf(caller, teams));
    info.set("lord_lv", lord.level());
    info.set("lord_exp", lord.record["exp"]);
    info.set("lord_sword", lord.record["sword"]);
    info.set("stamina", lord.record["power"]);
    return info;
}

/// What so many wins bring besides their drops. The lord learns as much as they cost.
Data bookWins(Caller& caller, const Stage& stage, const Data& teams, std::int64_t times, Data info) {
    const Data reward = rewardOf(caller, stage);
    // Three wins at a `P_win` of 6 cost 18 stamina and give the lord 18 experience.
    const std::int64_t stamina = times * reward["P_win"].whole();
    // Only wins use up today's battles; the deeds below count each win as a battle, as a win on
    // this stage and as one of its difficulty.
    stage.countBattles(times);
    countDeed(caller, deed::stageBattle, times);
    countDeed(caller, deed::stageWin, times, stage.id);
    countDeed(caller, deed::difficultyWin, times, text::of(stage.type));
    info.set("surpriseBox", findSurpriseBox(caller, times));
    return spendAndLearn(caller, teams, stamina, stamina, times * reward["hero_exp"].whole(), info);
}

// --- Battles

std::optional<Answer> meetStage(Caller& caller, const Data& fields, Match& match) {
    const Stage stage(caller, fields["index"].text());
    if (const auto refusal = refusalOf(caller, stage, fields, 1)) return refusal;
    match.enemy = campOfUnits(caller, stage.row["formation"], stage.row["power"].whole());
    // The drops are drawn before the fight and dealt to the enemy's teams; settleStage collects
    // them from there after a win.
    dealDrops(match.enemy, drawDrops(caller, rewardOf(caller, stage)));
    // The only link from here to settleStage, which finds the stage again by this id.
    match.notes.set("stage", stage.id);
    return {};
}

std::int64_t starsOf(const Fought& fought) {
    std::int64_t fallen = 0;
    // Camp 1 is the player's. A team counts as fallen when its hero died.
    for (const Data& team : fought.record["campList"][1].values())
        fallen += fought.statistics.team(1, static_cast<int>(team["team_pos"].whole()))->heroDead.has_value();
    // No fallen hero gives 3 stars, one gives 2, and two or more give 1, as a win is worth at
    // least one star.
    return std::max<std::int64_t>(1, allStars - fallen);
}

Data settleStage(Caller& caller, const Fought& fought, Data verdict) {
    const Stage stage(caller, fought.notes["stage"].text());
    const Data teams = fought.record["campList"][1];
    // A defeat costs `P_failure` and counts as a deed, but it uses up none of today's battles and
    // brings neither stars nor drops.
    if (!fought.isWon()) {
        countDeed(caller, deed::stageBattle);
        verdict.set("star", 0);
        verdict.set("surpriseBox", false);
        spendAndLearn(caller, teams, rewardOf(caller, stage)["P_failure"].whole(), 0, 0, verdict);
        return award(caller, Data::map(), verdict);
    }
    verdict.set("star", starsOf(fought));
    stage.keepStars(starsOf(fought));
    // The result is not needed, because `verdict` itself is filled.
    bookWins(caller, stage, teams, 1, verdict);
    return award(caller, dropsOf(fought.record["campList"][2]), verdict);
}

const BattleEntry stages(BATTLE_TYPE::PVE_DUNGEON, {meetStage, settleStage});

// --- Actions

const Action view("AttackAction.dungeonView",
                  [](Caller& caller, const Data&) -> Answer { return campaignOf(caller).clone(); });
const LoginPart part([](Caller& caller, Data info) { info.set("dungeonView", campaignOf(caller).clone()); });

/// The heroes of the first preset get the experience.
const Action sweep("AttackAction.rushDungeon", [](Caller& caller, const Data& fields) -> Answer {
    const Stage stage(caller, fields["index"].text());
    const std::int64_t times = countOf(fields["times"]);
    if (const auto refusal = refusalOf(caller, stage, fields, times)) return *refusal;
    // Sweeping is only for stages won with all stars.
    if (stage.stars().whole() < allStars) return Answer::refusal("copy_tips9");
    Goods goods(caller);
    // Paying is the last check: nothing after it refuses, so no ticket is lost.
    if (!goods.pay(Data::map({{sweepTicket, times}}))) return tooPoor();

    const Data reward = rewardOf(caller, stage);
    Data battles = Data::list();
    // Each sweep draws its own drops, and the client gets them as one list per battle.
    for (std::int64_t i = 0; i < times; ++i) battles.append(drawDrops(caller, reward));
    for (const Data& drops : battles.values()) goods.addAll(drops);
    const Formations formations(caller);
    const LineUp first = formations.stored(1);
    // No battle is fought; the camp is built only to learn which heroes get the experience. If the
    // first preset is empty, the strongest line-up takes its place.
    const Data teams = ownCamp(caller, first.empty() ? formations.strongest() : first, Soldiers::Full).teams;
    return goods.answerWithMoney(bookWins(caller, stage, teams, times, Data::map({{"item_list", battles}})));
});

const Action reset("AttackAction.resetDungeon", [](Caller& caller, const Data& fields) -> Answer {
    const Stage stage(caller, fields["index"].text());
    // Before the first win of the day there is nothing to reset, and the player would pay for
    // nothing.
    if (!stage.isNamedBy(fields) || stage.today()["num"].whole() == 0) return notAllowed();
    const Data& rules = stage.rules;
    const std::int64_t resets = stage.today()["reset"].whole();
    // VIP adds to the resets that the table allows.
    const double allowed = rules["purchase_num"].number() + Vip(caller).privilege("add_purchase_num");
    if (double(resets) >= allowed) return Answer::refusal("copy_tips5");
    const std::int64_t price =
        std::min(rules["a"].whole() + rules["b"].whole() * resets, rules["price_max"].whole());
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", price}}))) return tooPoor();
    // Only the battles start again from 0; the resets go on counting until the next day, which
    // keeps the price rising.
    stage.today().set("num", 0);
    stage.today().set("reset", resets + 1);
    return goods.answerWithMoney();
});

// Gives the content and shows it, without any check: callers must have tested the box and marked
// it as opened.
Answer openBox(Caller& caller, const Data& content) {
    Goods goods(caller);
    goods.addAll(content);
    return goods.answerWithMoney(Data::map({{"reward_list", content}}));
}

const Action starBox("AttackAction.getDungeonReward", [](Caller& caller, const Data& fields) -> Answer {
    Tables& tables = caller.world.tables;
    const std::string id = fields["chapter"].text(), needed = text::of(fields["star"].whole());
    const Data chapter = tables.row("barrier_chapter", id), campaign = campaignOf(caller);
    // A copy, because the diamonds may be scaled below and the table must keep its own number.
    Data content = chapter["reward"][needed].clone();
    // An unknown chapter, or a number of stars for which it has no box, ends here.
    if (!content || fields["type"].whole() != chapter["type"].whole(1)) return notAllowed();

    // Types count from 1 and the array from 0. A chapter without a type belongs to the first
    // difficulty.
    const Difficulty& difficulty = difficulties[chapter["type"].whole(1) - 1];
    std::int64_t stars = 0;
    // The record holds the stages of all chapters of this difficulty together, so the chapter of
    // each is looked up before its stars count.
    for (const auto& [stage, earned] : campaign["dungeon"][difficulty.key].entries())
        if (tables.row(difficulty.table, stage)["chapter"].text() == id) stars += earned.whole();
    if (stars < fields["star"].whole() || campaign["box"][difficulty.key][id][needed].whole() == 1)
        return notAllowed();
    // Marked for each number of stars, so every box of a chapter opens once.
    mapAt(mapAt(mapAt(campaign, "box"), difficulty.key), id).set(needed, 1);

    if (content.has("D") && caller.account->state["reward_coefficient"].whole() == 1) {
        const double factor = tables.row("new_sever_coefficient", "2")["diamond_coefficient"].number(1);
        // Rounded down to whole diamonds: 101 at a factor of 0.5 gives 50. Without a factor in the
        // table the number stays.
        content.set("D", std::floor(content["D"].number() * factor));
    }
    return openBox(caller, content);
});

const Action bossBox("AttackAction.getBossReward", [](Caller& caller, const Data& fields) -> Answer {
    const Stage stage(caller, fields["index"].text());
    Data states = mapAt(campaignOf(caller), "boss_reward");
    // The box needs a boss stage that the player has cleared with any number of stars, and it
    // opens only once.
    if (stage.row["boss_mode"].whole() != 1 || !stage.stars() || states[stage.id].whole() == bossBoxGot)
        return notAllowed();
    states.set(stage.id, bossBoxGot);
    Data content = Data::map();
    for (const Data& part : rewardOf(caller, stage)["boss_reward"].values())
        for (const auto& [item, count] : part.entries()) content.set(item, count);
    return openBox(caller, content);
});

}  // namespace

Data campaignOf(const Caller& caller) {
    Data campaign = mapAt(mapAt(caller.account->state, "more"), "campaign");
    // A new day empties only what belongs to the day, the battles and resets. Stars and opened
    // boxes stay. The result is the record itself, so whoever sends it must clone it.
    if (isNewDay(caller, campaign)) campaign.set("dayoff", Data::map());
    return campaign;
}

bool clearStage(Caller& caller, const std::string& id) {
    const Stage stage(caller, id);
    // Gives all stars without a battle: no stamina, drops or deeds. An unknown id writes nothing
    // and returns false.
    if (stage.row) stage.keepStars(allStars);
    return bool(stage.row);
}

}  // namespace localserver
