/*
 * Checks what happens frame by frame: the fixed random numbers, the timer's walk, the end of a
 * battle, the clock and the statistics. State steps fall on every third frame, which is why the
 * expected frames are 3, 33 or 36. Battles run through `TestBattle`, whose kept events serve as an
 * independent account of what the battle reports about itself.
 */
#include "base/Json.h"
#include "battle/TestBattle.h"
#include "battle/fight/FixedRandom.h"

using namespace battle;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

TEST(BattleFrame, FixedRandomNumbersRepeatEveryHundredFrames) {
    // Frame 101 stands for frame 1, and a negative frame finds its number too.
    EXPECT_EQ(getFixedRandom(0), 0.77);
    EXPECT_EQ(getFixedRandom(101), 0.99);
    EXPECT_EQ(getFixedRandom(-1), 0.38);
    EXPECT_DOUBLE_EQ(getFixedRand9_11(47), 1.054);
    EXPECT_EQ(getFixedRandom1(24), 9.91);
}

TEST(BattleFrame, AWalkOfTheTimerVisitsWhatJobsAddAndSkipsWhatTheyDrop) {
    LogicBase owner(1), gone(2);
    TimerList<char> list(1);
    list.add(&owner, 0.2, 'a');
    list.add(&gone, 0.1, 'x');
    list.add(&owner, 0.2, 'b');
    list.add(nullptr, 0.2, 'c');
    gone.invalid = true;

    std::string ran;
    for (int step = 1; step <= 8; ++step) {
        ran += '.';
        // All jobs fall due in the seventh step. 'x' is passed over because its owner is invalid,
        // while 'c' runs without any owner. 'a' drops 'b' before its turn and adds 'd', which
        // still runs in the same walk, behind 'c'.
        list.update(frameTime, [&](char job, bool) {
            ran += job;
            if (job != 'a') return;
            list.drop(
                owner, [](char other) { return other == 'b'; }, [](char) {});
            list.add(&owner, 0.01, 'd');
        });
    }
    EXPECT_EQ(ran, ".......acd.");
    EXPECT_THAT(list.entries(), IsEmpty());
}

TEST(BattleFrame, TheStateStepFindsTheEndAndItsWinner) {
    const std::string knight = alone(1, "Knight"), nobody = alone(1, "");
    const struct {
        const char* why;
        Setting setting;
        int frame, winner;
    } cases[] = {
        {"no enemy", {.camp1 = {knight}}, 3, 1},
        {"no own team", {.camp2 = {knight}}, 3, 2},
        {"nobody at all", {}, 3, 2},
        {"an empty team lasts to the time-out", {.camp1 = {nobody}, .camp2 = {knight}}, 5448, 1},
    };
    for (const auto& [why, setting, frame, winner] : cases) {
        TestBattle battle(setting);
        battle.runToEnd();
        // Further frames must neither move the frame index nor announce the end a second time.
        battle.run(3);
        EXPECT_EQ(battle.frameIndex(), frame) << why;
        EXPECT_EQ(battle.statistics().winner, winner) << why;
        EXPECT_THAT(battle.heard<event::BattleEnded>(), ElementsAre(FieldsAre(winner))) << why;
    }
}

TEST(BattleFrame, ADeadTeamLeavesInTheNextStateStepAndTheBattleEndsInTheOneAfter) {
    TestBattle battle({.camp1 = {alone(1, "Knight")}, .camp2 = {alone(1, "Knight")}});
    battle.runTo(30);
    // Killed after frame 30, the hero is still on the field until the state step of frame 33
    // removes the team; the one of frame 36 then finds no enemy.
    slay(*battle.camp2(1).slots.hero());
    battle.runToEnd();
    EXPECT_THAT(battle.framesOf<event::TeamRemoved>(), ElementsAre(33));
    EXPECT_EQ(battle.frameIndex(), 36);
    EXPECT_TRUE(battle.fight().field.grid.checkCellsByPos(battle.camp2(1).point));
}

TEST(BattleFrame, TheClockTicksEvery33FramesAndAPauseHoldsAllButAFastPass) {
    TestBattle battle(
        {.camp1 = {alone(1, "Knight"), alone(2, "Knight")}, .camp2 = {squad(1, "Knight", "Foot")}});
    battle.runTo(65);
    EXPECT_THAT(battle.framesOf<event::ClockTicked>(), ElementsAre(1, 33));
    // The hit points shown are those of the heroes: two Knights make 4000, and the soldiers of the
    // other side don't add to its 2000.
    EXPECT_THAT(battle.getUIInfo(), FieldsAre(4000, 2000, 178));

    battle.setPause(true);
    battle.run(5);
    EXPECT_EQ(battle.frameIndex(), 65);
    battle.setPressFastPass(true);
    battle.run(1);
    // The one frame that the fast pass lets through is 66, in which the clock ticks again.
    EXPECT_EQ(battle.getUIInfo().time, 177);
}

TEST(BattleFrame, StatisticsCountByCampAndPosition) {
    const std::string strong = R"({"property": {"hp": 90000, "atk_p": 900}})";
    TestBattle battle({.camp1 = {squad(2, "Knight", "Foot", 3)},
                       .camp2 = {squad(5, "Knight", "Foot", 2, strong)},
                       .record = R"({"seed": 77})"});
    EXPECT_EQ(
        writeJson(battle.statistics().getData()["1"]),
        R"({"soldierDead":{},"heroDead":{},"output":{},"soldier":{},"residualHP":{},"residualAnger":{}})");
    EXPECT_FALSE(battle.statistics().getData().has("winner"));

    battle.runToEnd();
    // Adds up the strikes of the winning team from the events. The sums are compared exactly with
    // the statistics, without a tolerance.
    double dealt = 0, bySoldiers = 0;
    for (const BattleEvent& event : battle.events) {
        const auto* strike = event.as<event::Struck>();
        if (!strike || event.team != battle.camp2(5).no) continue;
        dealt += strike->damage;
        if (!battle.figure(event.figure).isHero) bySoldiers += strike->damage;
    }
    const Data data = battle.statistics().getData(), beaten = data["1"], victor = data["2"];
    EXPECT_EQ(data["winner"].whole(), 2);
    EXPECT_EQ(writeJson(data["replay"]), R"({"seed":77})");
    EXPECT_EQ(victor["output"]["5"].number(), dealt);
    EXPECT_EQ(victor["soldier"]["5"].number(), bySoldiers);
    EXPECT_GT(bySoldiers, 0);
    EXPECT_EQ(victor["residualHP"]["5"].number(), battle.camp2(5).getHp());
    // The keys inside a camp are team positions, so all three soldiers are counted under "2".
    EXPECT_EQ(writeJson(beaten["soldierDead"]), R"({"2":3})");
    EXPECT_EQ(writeJson(beaten["heroDead"]), R"({"2":"Knight"})");
    EXPECT_EQ(writeJson(beaten["residualHP"]), R"({"2":0})");
}
