// The tower: its runs, battles on floors, sweeps, rewards and videos.

#include "localserver/campaign/Tower.h"

#include "base/Text.h"
#include "localserver/campaign/TowerRanking.h"
#include "localserver/campaign/Units.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"

#include <algorithm>

namespace localserver {

namespace {

// `topGrade` is the grade whose rewards a sweep pays. `floorsShown` is the width of the window
// that `runForm` sends.
constexpr std::int64_t topGrade = 3, floorsShown = 4;
constexpr std::size_t mostVideos = 20;

// Over `grades` by floor this gives the stars: grades 3, 2 and 3 make 8, and a run or difficulty
// without grades makes 0.
std::int64_t sumOf(const Data& counts) {
    std::int64_t sum = 0;
    for (const Data& count : counts.values()) sum += count.whole();
    return sum;
}

// --- Views

Data entryForm(Caller& caller, const Tower& tower) {
    Data list = Data::map();
    for (const auto& [id, shown] : caller.world.tables.rows("dungeon_show").entries())
        list.set(id, Data::map({{"open", int(tower.isOpen(id))},
                                {"attack", tower.difficulty(id)["attack"].whole()},
                                {"lv", tower.bestFloor(id)},
                                {"star", sumOf(tower.bestGrades(id))},
                                {"reward", tower.difficulty(id)["reward"].whole()}}));
    // The resets still left today, the same two numbers that `enter` compares before it charges
    // for one.
    return Data::map({{"dnf_list", list}, {"refresh_num", tower.resetsADay() - tower.today("resets")}});
}

// Shows the run as a window of floors that begins at the one last cleared, with the other lords
// who stand on each. The climbers are gathered once, before the loop, because that walks through
// all lords.
Data runForm(Caller& caller, const Tower& tower) {
    const Data own = caller.account->state["uid"];
    const std::vector<Data> climbers = towerClimbers(caller);
    Data floors = Data::map();
    // A new run has reached 0, while floors count from 1. So a run at 0 shows floors 1 to 4, and
    // one at 6 shows 6 to 9, the cleared floor included.
    const std::int64_t first = std::max<std::int64_t>(tower.reached(), 1);
    // The first floor without a row at grade 1 ends the window early: if the table stops at 30, a
    // run at 29 shows 29 and 30.
    for (std::int64_t floor = first; floor < first + floorsShown && tower.row("dungeon", floor, 1); ++floor) {
        Data group = Data::list();
        // A lord stands on a floor only if it is his highest one and in the same difficulty as
        // this run. The player himself is left out.
        for (const Data& lord : climbers)
            if (lord["uid_w"] != own && lord["dnf_type"].text() == tower.type() &&
                lord["dnf_lv"].whole() == floor)
                group.append(lord);
        const std::string key = tower.floorKey(floor);
        // `dc_lv` is the grade of this run's own clear, so it is empty for the floors above the
        // reached one.
        floors.set(key, Data::map({{"dc_lv", tower.run()["grades"][text::of(floor)]},
                                   {"group", group},
                                   {"video", int(tower.record["videos"].has(key))}}));
    }
    return Data::map({{"type", tower.type()},
                      {"lv", tower.reached()},
                      {"max_lv", tower.bestFloor(tower.type())},
                      {"dnf_info", floors},
                      {"buy_num", tower.today("buy_num")},
                      {"rev_num", tower.today("rev_num")},
                      {"challenge_times", tower.run()["battles"].whole()},
                      {"star_num", sumOf(tower.run()["grades"])}});
}

/// Goes on with the run, or begins one, which is a reset in a difficulty that has been challenged.
Answer enter(Caller& caller, Tower& tower, const std::string& id) {
    // A player has one run at a time. Asking for the same difficulty shows it again without
    // payment; another difficulty is refused until the run ends.
    if (tower.run())
        return id == tower.type() ? runForm(caller, tower) : Answer::refusal("dungeons_otherRun");
    if (!tower.isOpen(id)) return Answer::refusal("word_notOpen");
    Goods goods(caller);
    // The limit is tested before the price is taken, and the reset is counted after the payment
    // has succeeded, so a refusal costs neither money nor a reset.
    if (tower.difficulty(id)["attack"].whole() == 1) {
        if (tower.today("resets") >= tower.resetsADay()) return notAllowed();
        if (!goods.pay(Data::map({{"D", tower.rules["reset_price"]}}))) return tooPoor();
        tower.countToday("resets");
        // Back to 0, so that the next entry is free unless `attack` has become 1 again.
        tower.difficulty(id).set("attack", 0);
    }
    // The run starts with its type alone. Its floor, battles and grades are absent and read as 0
    // or empty until a battle is settled.
    tower.record.set("run", Data::map({{"type", id}}));
    return goods.answerWithMoney(runForm(caller, tower));
}

/// A lost one takes an attempt.
void countBattle(const Tower& tower, bool isWon) {
    // `rev_num` holds the lost battles of today, which `meetFloor` compares with the allowance. A
    // won battle raises the run's own count and leaves the attempts alone.
    tower.run().set("battles", tower.run()["battles"].whole() + 1);
    if (!isWon) tower.countToday("rev_num");
}

/// Who comes back from a battle that he has left has lost it.
const Action view("DnfAction.view", [](Caller& caller, const Data& fields) -> Answer {
    Tower tower(caller);
    // This comes before either form is built, so that the numbers shown include the lost battle.
    // The open battle is dropped even without a run, but it is counted only with one, since the
    // count is written into the run.
    if (dropOpenBattle(caller, BATTLE_TYPE::PVE_DNF) && tower.run()) countBattle(tower, false);
    if (fields["type"]) return enter(caller, tower, fields["type"].text());
    // With `d_view` 1 the client gets the list of difficulties even in the middle of a run.
    return tower.run() && fields["d_view"].whole() != 1 ? runForm(caller, tower) : entryForm(caller, tower);
});

// --- Battles

std::optional<Answer> meetFloor(Caller& caller, const Data& fields, Match& match) {
    const Tower tower(caller);
    // The floor comes from the run and only the grade from the client. A grade or floor without a
    // row in "dungeon" is refused below, which also covers a floor above the top.
    const std::int64_t floor = tower.reached() + 1, grade = fields["dc_lv"].whole();
    const Data level = tower.row("dungeon", floor, grade);
    if (!level) return notAllowed();
    // Bought attempts raise the limit. With `daily_num` 3 and 2 bought, a player with 4 losses may
    // still fight, and one with 5 is refused.
    if (tower.today("rev_num") >= tower.rules["daily_num"].whole() + tower.today("buy_num"))
        return Answer::refusal("dungeons_noAttempts");

    Data formation = Data::map();
    // `campOfUnits` wants a map from positions to unit keys. The size is read before the unit is
    // added, so the positions run 1, 2, 3 in the order of the row.
    for (const Data& unit : level["formation"].values()) formation.set(text::of(formation.size() + 1), unit);
    match.enemy = campOfUnits(caller, formation, level["power"].whole());
    // `settleFloor` gets these notes back and learns from them which floor and grade the battle
    // was for.
    match.notes = Data::map({{"floor", tower.floorKey(floor)}, {"grade", grade}});
    return {};
}

/// A battle counts only while the run still stands before its floor.
Data settleFloor(Caller& caller, const Fought& fought, Data verdict) {
    Tower tower(caller);
    const std::int64_t floor = tower.reached() + 1, grade = fought.notes["grade"].whole();
    // The key is built anew from the run as it is now. If the run has moved to another floor or
    // difficulty since the battle began, the keys differ, and the battle gives no items and takes
    // no attempt.
    const std::string key = tower.floorKey(floor);
    verdict.set("star", fought.isWon() ? grade : 0);
    if (fought.notes["floor"].text() != key) return award(caller, Data::map(), verdict);
    countBattle(tower, fought.isWon());
    // Lost battles count for this deed too, as it stands before the test for a win.
    countDeed(caller, deed::towerBattle);
    if (!fought.isWon()) return award(caller, Data::map(), verdict);

    // The map stays in the order of recording, so its front is the oldest video and goes first
    // when there are more than `mostVideos`. An equal grade replaces the old video; a lower one
    // leaves it.
    Data videos = mapAt(tower.record, "videos");
    if (grade >= videos[key]["grade"].whole()) {
        videos.set(key, {});  // so that the new one is the last
        videos.set(key, Data::map({{"grade", grade}, {"record", keptRecord(caller, verdict)}}));
        while (videos.size() > mostVideos) videos.set(videos.entries().front().first, {});
    }
    // The row belongs to the game's tables, so it is cloned before the items of the box are put
    // in.
    Data items = tower.row("dungeon_reward", floor, grade)["reward"].clone();
    for (const auto& [item, count] : tower.box(floor).entries()) items.set(item, count);
    // Last of the changes to the run, because clearing the top floor ends it, and the count, the
    // row and the box above are still worked out for the floor just fought.
    tower.climb(grade);
    return award(caller, items, verdict);
}

// Difficulty 2 and floor 15 make the key "2_15". A floor without a video gives empty data, which
// `videoView` tests for.
Data videoOf(Caller& caller, const Data& difficulty, const Data& floor) {
    return Tower(caller).record["videos"][text::of(difficulty.text(), "_", floor.whole())]["record"];
}
// The battle system names the difficulty `dnf_id`, while `videoView` below calls it `dnf_type`.
Data findVideo(Caller& caller, const Data& fields) { return videoOf(caller, fields["dnf_id"], fields["lv"]); }

const BattleEntry floors(BATTLE_TYPE::PVE_DNF, {meetFloor, settleFloor, findVideo});

// --- Actions

const Action giveUp("DnfAction.exitDnf", [](Caller& caller, const Data&) -> Answer {
    Tower tower(caller);
    if (!tower.run()) return notAllowed();
    tower.endRun();
    return Data::map();
});

const Action buyAttempt("DnfAction.buyTimes", [](Caller& caller, const Data&) -> Answer {
    const Tower tower(caller);
    const std::int64_t bought = tower.today("buy_num");
    if (bought >= tower.rules["buy_num"].whole()) return Answer::refusal("msg_code_804");
    // The price grows with the attempts already bought today. With coefficients 20 and 10 the
    // first costs 20, the second 30 and the third 40.
    const std::int64_t price =
        tower.rules["coefficient_a"].whole() + tower.rules["coefficient_b"].whole() * bought;
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", price}}))) return tooPoor();
    tower.countToday("buy_num");
    return goods.answerWithMoney();
});

/// Pays each floor at the top grade, and gives it the stars of its best clear.
const Action sweep("DnfAction.rushDnf", [](Caller& caller, const Data& fields) -> Answer {
    Tower tower(caller);
    // Kept as a copy, because the climb to the top floor ends the run, and the tower then has no
    // type to ask for.
    const std::string id = tower.type();
    if (!tower.run() || fields["type"].text() != id) return notAllowed();
    Goods goods(caller);
    Data boxes = Data::map();
    // The sweep goes from the floor after the reached one to the best one: a run at 4 with a best
    // of 10 pays floors 5 to 10. A run already at its best gets an empty reward.
    const std::int64_t top = tower.bestFloor(id);
    for (std::int64_t floor = tower.reached() + 1; floor <= top; ++floor) {
        goods.addAll(tower.row("dungeon_reward", floor, topGrade)["reward"]);
        goods.addAll(tower.box(floor));
        countDeed(caller, deed::towerBattle);
        boxes.set(tower.floorKey(floor), tower.box(floor));
        // Each climb goes up one floor and so keeps the run in step with the loop. It follows the
        // payment, since the top floor ends the run.
        tower.climb(tower.bestGrades(id)[text::of(floor)].whole());
    }
    return goods.answer(Data::map({{"max_lv", top}, {"reward", boxes}}));
});

const Action completion("DnfAction.getReward", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["type"].text();
    Data own = Tower(caller).record["difficulties"][id];
    // A difficulty pays only while it is `ready`. It is marked `taken` before the goods are added,
    // so a second request is refused.
    if (own["reward"].whole() != Tower::ready) return notAllowed();
    own.set("reward", int(Tower::taken));
    Goods goods(caller);
    goods.addAll(caller.world.tables.row("dungeon_reward_target", id)["reward"]);
    return goods.answer();
});

// --- The rewards of a day and of every fifth floor. Both grow with the floors.

std::int64_t highestFloor(Caller& caller, const Tower& tower) {
    // The best over all difficulties, not a sum. It stays 0 for a player who has cleared nothing,
    // which `dailyReward` refuses.
    std::int64_t highest = 0;
    for (const auto& [id, shown] : caller.world.tables.rows("dungeon_show").entries())
        highest = std::max(highest, tower.bestFloor(id));
    return highest;
}

// Twelve floors pay 24 `DSC` and 1200 `G`. The callers note the reward as taken first; nothing
// here checks it.
Answer payFor(Caller& caller, std::int64_t floors) {
    const Data reward = Data::map({{"DSC", 2 * floors}, {"G", 100 * floors}});
    Goods goods(caller);
    goods.addAll(reward);
    return goods.answerWithMoney(Data::map({{"reward", reward}, {"fn", int(Tower::taken)}}));
}

const Action dailyReward("AttackDnfAction.getDailyReward", [](Caller& caller, const Data&) -> Answer {
    const Tower tower(caller);
    const std::int64_t floors = highestFloor(caller, tower);
    if (floors == 0 || tower.today("rewards") > 0) return notAllowed();
    tower.countToday("rewards");
    return payFor(caller, floors);
});

const Action targetReward("AttackDnfAction.getTargetReward",
                          [](Caller& caller, const Data& fields) -> Answer {
                              constexpr std::int64_t apart = 5;
                              const Tower tower(caller);
                              const std::string target = fields["lv"].text();
                              Data taken = mapAt(tower.record, "targets");
                              // The client's text is compared with names built here and is never
                              // read as a number. With a highest floor of 12, only "DG5" and
                              // "DG10" can match, and each pays once.
                              for (std::int64_t floor = apart; floor <= highestFloor(caller, tower);
                                   floor += apart) {
                                  if (target != text::of("DG", floor) || taken.has(target)) continue;
                                  taken.set(target, 1);
                                  return payFor(caller, floor);
                              }
                              return notAllowed();
                          });

const Action videos("DnfAction.videoView", [](Caller& caller, const Data& fields) -> Answer {
    if (!videoOf(caller, fields["dnf_type"], fields["lv"])) return Data::map();
    return Data::map({{"best", towerPortrait(caller)}});
});

}  // namespace

}  // namespace localserver
