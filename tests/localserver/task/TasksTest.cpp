/*
 * Drives the task and deed code through a Caller: a test puts a task in place, counts deeds or
 * changes the account, then checks what accept, takeChanges, forLogin and handIn answer. Progress
 * lives in the account's Data tree, so a fresh Tasks object for each call sees what the last one
 * left. Time stands still unless a test moves caller.now. One longer test plays the chain of main
 * tasks on a CampaignServer that shares this tree, and the last one checks the day arithmetic in a
 * fixed time zone.
 */
#include "localserver/task/Tasks.h"

#include "base/Json.h"
#include "localserver/campaign/CampaignServer.h"
#include "localserver/city/City.h"
#include "localserver/state/Day.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

using namespace localserver;

namespace {

// Data is a handle on a shared tree: state() returns it by value, yet a set on the result changes
// the account. World and account are declared before caller because it refers to both.
struct ServerTasks : testing::Test {
    ServerTasks() { account.state = startOfAccount(world, "guest", caller.now); }
    Tasks tasks() { return Tasks(caller); }
    Data state() { return account.state; }

    World world{.assets = "assets", .tables = localserver::Tables("assets/config")};
    Account account;
    Caller caller{world, 1'500'000'000, &account, [](const std::string&, const Data&) {}};
};

}  // namespace

TEST_F(ServerTasks, RefuseWhatIsNotReadyAndPayNothing) {
    // Without the clone, before would follow each change to the account and the comparison at the
    // end could not fail.
    const Data before = state()["user_info"].clone();
    for (const char* id : {"MQ_220", "MQ_203", "MQ_999", "GD_141", ""})
        EXPECT_NE(tasks().accept(id).msg, "success") << id;
    for (const char* id : {"MQ_210", "BQ_30", "GD_10", "GD_90", ""})
        EXPECT_NE(tasks().handIn(id).msg, "success") << id;

    EXPECT_EQ(tasks().accept("MQ_210").info["fn"].whole(), taskState::accepted);
    EXPECT_NE(tasks().accept("MQ_210").msg, "success");
    EXPECT_NE(tasks().handIn("MQ_210").msg, "success");
    tasks().setMainTask("MQ_320");
    EXPECT_EQ(tasks().accept("MQ_320").msg, "lord_levelTooLow");
    EXPECT_EQ(state()["user_info"], before);
}

TEST_F(ServerTasks, AFulfilledTaskIsCompleteAtOnceAndPaysOnceAndOpensItsBranch) {
    // Emptied first, so that the offer seen below can only come from the hand-in.
    state()["more"]["tasks"]["states"].set("BQ_30", {});
    const std::int64_t before = deedsEver(caller, deed::taskHandedIn);
    tasks().setMainTask("MQ_203");
    EXPECT_EQ(tasks().accept("MQ_203").info["fn"].whole(), taskState::complete);

    const Data info = tasks().handIn("MQ_203").info;
    // The answer holds the new total, not the reward alone: 18500 in store and 3000 paid make
    // 21500.
    EXPECT_EQ(info["money"]["W"].whole(), 18500 + 3000);
    EXPECT_FALSE(info.has("syncItem"));
    EXPECT_EQ(info["task"]["BQ_30"]["fn"].whole(), taskState::offered);
    EXPECT_EQ(tasks().mainTask(), "MQ_205");
    EXPECT_NE(tasks().handIn("MQ_203").msg, "success");
    EXPECT_EQ(deedsEver(caller, deed::taskHandedIn), before + 1);
}

TEST_F(ServerTasks, DeedsCountFromTheAcceptanceOnAndOnlyThoseOfTheSubject) {
    tasks().setMainTask("MQ_230");
    countDeed(caller, deed::soldiers, 50, "S1");
    EXPECT_EQ(tasks().accept("MQ_230").info["fn"].whole(), taskState::accepted);

    countDeed(caller, deed::soldiers, 50, "S2");
    EXPECT_EQ(tasks().takeChanges().size(), 0u);
    // Neither the 50 from before the acceptance nor the 50 of S2 count, so the progress stands at
    // 15.
    countDeed(caller, deed::soldiers, 15, "S1");
    EXPECT_EQ(writeJson(tasks().takeChanges()), R"({"MQ_230":{"fn":2,"params":[{"S1":15}]}})");
    EXPECT_EQ(tasks().takeChanges().size(), 0u);
    // 15 and 15 make 30, but the progress shown stops at the 20 that the task asks for.
    countDeed(caller, deed::soldiers, 15, "S1");
    EXPECT_EQ(writeJson(tasks().takeChanges()), R"({"MQ_230":{"fn":3,"params":[{"S1":20}]}})");
}

TEST_F(ServerTasks, GauntletsThatHeWearsAlreadyCountForTheTaskThatAsksForThem) {
    Data worn = state()["lord"]["equip_on"];
    tasks().setMainTask("MQ_170");
    EXPECT_EQ(tasks().accept("MQ_170").info["fn"].whole(), taskState::accepted);
    // No deed is counted here; forLogin has to find the change in the lord's equipment itself.
    worn.set("3", Data::map({{"id", "EQ1_3"}}));
    EXPECT_EQ(tasks().forLogin()["main_task"]["MQ_170"]["fn"].whole(), taskState::complete);

    tasks().setMainTask("MQ_170");
    EXPECT_EQ(tasks().accept("MQ_170").info["fn"].whole(), taskState::complete);
}

TEST_F(ServerTasks, AnArenaTaskIsDoneInEitherArena) {
    for (const deed::Name battle : {deed::arenaBattle, deed::crossArenaBattle}) {
        // Put back to offered in each round, or the second arena would meet a task that the first
        // has completed.
        state()["more"]["tasks"]["states"].set("BQ_30", taskState::offered);
        EXPECT_EQ(tasks().accept("BQ_30").info["fn"].whole(), taskState::accepted);
        countDeed(caller, battle);
        EXPECT_EQ(tasks().takeChanges()["BQ_30"]["fn"].whole(), taskState::complete) << battle;
    }
}

TEST_F(ServerTasks, TheExperienceOfEarlierMainTasksReachesTheLevelOfEach) {
    localserver::Tables& tables = world.tables;
    std::int64_t exp = 0;
    std::size_t walked = 0;
    for (std::string id = "MQ_10"; !id.empty(); id = tasks().row(id)["next_id"].text(), ++walked) {
        const Data row = tasks().row(id);
        // Compared before the row's own experience is added: a task must be within reach through
        // the tasks before it.
        EXPECT_GE(exp, tables.row("lord_exp", "lordlv_" + row["lord_lv"].text())["exp_need"].whole()) << id;
        for (const auto& [item, count] : row["reward"].entries())
            EXPECT_TRUE(tables.row("item", item)) << item;
        exp += row["lord_exp"].whole();
    }
    // A chain that broke off early would leave rows of the table unvisited, and their levels and
    // rewards unchecked.
    EXPECT_EQ(walked, tables.rows("task_main").size());
}

/// He is given the resources and stamina that waiting would bring, and nothing else.
TEST_F(ServerTasks, TheNewPlayerCanPlayTheMainTasksToTheirEnd) {
    CampaignServer server("guest");
    // Both sides now hold the same tree, so what the server does to the player is seen by tasks()
    // and City(caller) at once. The two clocks are separate numbers, which is why wait sets both.
    account.state = server.state();
    const auto wait = [&] {
        caller.now = server.now += 3600;
        for (const char* code : {"R", "W", "S", "I"}) state()["user_info"]["score"].set(code, 20'000);
        server.lord().set("power", 60);
    };
    // The lambda gets itself as an argument in order to recurse, first raising what the next level
    // needs. The return type must be written out, as the recursive call stands before any type
    // could be deduced, and ASSERT_EQ needs void. A failed ASSERT_EQ leaves only the innermost
    // call.
    const auto raise = [&](const auto& self, const std::string& id, std::int64_t level) -> void {
        for (const auto& [slot, building] : City(caller).buildings().entries()) {
            while (building["build_id"].text() == id && City(caller).levelOf(id) < level) {
                const Data next = City(caller).row(id, City(caller).level(slot) + 1);
                for (const auto& [other, lv] : next["need_build"].entries()) self(self, other, lv.whole());
                const auto fields = text::of(R"({"queue": 1, "build_idu": )", slot, '}');
                ASSERT_EQ(server.ask("BuildingAction.buildingUpgrade", fields).msg, "success") << id;
                wait();
            }
        }
    };
    // Kept outside the lambda, so that a later task goes on where the last one stopped. Goals must
    // therefore come in rising order.
    int nextStage = 0;
    const auto fightTo = [&](const std::string& goal) {
        for (std::string stage; stage != goal; ++nextStage, wait()) {
            // Four stages make a chapter: 0 gives BR1_1, 3 gives BR1_4 and 4 gives BR2_1.
            stage = text::of("BR", nextStage / 4 + 1, '_', nextStage % 4 + 1);
            ASSERT_EQ(server.fight(stage)["win"], 1) << stage;
        }
    };

    for (std::string id = tasks().mainTask(); !id.empty(); id = tasks().mainTask()) {
        wait();
        ASSERT_EQ(tasks().accept(id).msg, "success") << id;
        const auto [key, need] = tasks().row(id)["params"][1].entries().front();
        // Must be asked before the single B, since stage keys begin with B too and raise would
        // find no building of that name.
        if (key.starts_with("BR")) {
            fightTo(key);
        } else if (key.starts_with('B')) {
            raise(raise, key, need.whole());
        } else {
            server.ask("TRAIN_SOLDIER", text::of(R"({"build_idu": 41, "soldier_id": ")", key,
                                                 R"(", "num_soldier": )", need.whole(), '}'));
            wait();
            server.ask("TRAIN_SOLDIER_FINSH", R"({"build_idu": 41})");
        }
        tasks().takeChanges();
        ASSERT_EQ(tasks().handIn(id).msg, "success") << id;
    }
}

TEST_F(ServerTasks, DeedsAreKeptByTheDayAndForEver) {
    const std::int64_t first = dayOf(caller.now);
    countDeed(caller, deed::draw, 10);
    // The last second of the first day, so 10 and 1 make 11 there; one second later the next day
    // begins.
    caller.now = double(nextMidnight(caller.now) - 1);
    countDeed(caller, deed::draw);
    caller.now += 1;
    countDeed(caller, deed::draw);
    EXPECT_EQ(deedsOn(caller, first, deed::draw), 11);
    EXPECT_EQ(deedsToday(caller, deed::draw), 1);

    // The first day on which the oldest count has to be gone while that of the day after it is
    // still kept. The total for ever loses nothing: 10 + 1 + 1 + 1 = 13.
    caller.now = double(startOfDay(first + rememberedDays + 1));
    countDeed(caller, deed::draw);
    EXPECT_EQ(deedsOn(caller, first, deed::draw), 0);
    EXPECT_EQ(deedsOn(caller, first + 1, deed::draw), 1);
    EXPECT_EQ(deedsEver(caller, deed::draw), 13);
}

TEST(ServerDay, FollowsTheTimeZoneOfTheMachineThroughSummerTime) {
    const char* own = std::getenv("TZ");
    // Copied into a string, because the pointer from getenv may not outlive the setenv that
    // follows.
    const std::optional<std::string> before = own ? std::optional<std::string>(own) : std::nullopt;
    ::setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    ::tzset();

    constexpr std::int64_t hour = 3600, lastOfWinter = 1'490'482'800;  // 26 March 2017, 00:00
    EXPECT_EQ(dayOf(lastOfWinter), dayOf(lastOfWinter - 1) + 1);
    EXPECT_EQ(startOfDay(dayOf(lastOfWinter + 12 * hour)), lastOfWinter);
    // At two o'clock the clock jumps to three, so this day has 23 hours; adding 24 would miss
    // midnight by one.
    EXPECT_EQ(nextMidnight(lastOfWinter), lastOfWinter + 23 * hour);

    // The zone belongs to the whole process, and tests that run later would otherwise count their
    // days in this one.
    before ? ::setenv("TZ", before->c_str(), 1) : ::unsetenv("TZ");
    ::tzset();
}
