/*
 * Stages small battles and checks how casts of ultimates are asked for, refused, released,
 * recorded and replayed. ultimateOn writes the skill table and mage a team, both as JSON; a
 * Setting joins them with record and options, and TestBattle plays it frame by frame and keeps the
 * events for heard and framesOf. Casts of the player's camp, by hand or by autoBattle, go into
 * getReplayData, and replayOf puts such a list back into a setting.
 */
#include "base/Json.h"
#include "battle/TestBattle.h"
#include "battle/teams/Attack.h"

using namespace battle;
using enum CastRefusal;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

// The rule completes the target's name, so "all" becomes team_all. What is in more goes in behind
// the skill table as it is, so it has to be empty or start with a comma and another table's name.
std::string ultimateOn(const std::string& rule, const std::string& more = "") {
    return R"({"skill": {"Ultimate_1": {"skid": "Ultimate", "type": 3, "effect_enemy": {
                   "atk_type": "m", "dmg_base": 60, "target": "team_)" +
           rule + "\"}}}" + more + "}";
}

// The teamId is written as heroidu, and that is the name by which cast finds the team; "Mage"
// itself finds none. An anger of 1000 is enough for a cast, 600 is not.
std::string mage(int teamPos, const std::string& teamId, int anger, std::string_view soldier = "") {
    return squad(teamPos, "Mage", soldier, 12,
                 R"({"heroidu": ")" + teamId + R"(", "property": {"hp": 3000, "anger": )" +
                     std::to_string(anger) + "}}");
}

// keepsHash is set because the replay test compares the states of whole battles by stateHash.
Setting threeAgainstThree() {
    return {.camp1 = {mage(1, "a", 1000, "Foot"), mage(2, "b", 1000, "Bow"), mage(6, "c", 1000, "Foot")},
            .camp2 = {mage(1, "x", 1, "Bow"), mage(3, "y", 1, "Foot"), mage(4, "z", 1, "Foot")},
            .tables = ultimateOn("random2"),
            .options = {.keepsHash = true}};
}

// The casts have to be a JSON list, as they go in unquoted. Any record that the setting had is
// replaced; the caller's own setting stays, since this is a copy.
Setting replayOf(Setting setting, const std::string& casts) {
    setting.record = R"({"replay": )" + casts + "}";
    setting.options.isReplay = true;
    return setting;
}

}  // namespace

TEST(BattleCasts, ACastByHandAimsAtOnceAndIsReleasedJustBeforeTheNextFrame) {
    TestBattle battle({{mage(1, "a", 1000)}, {alone(1, "Knight"), alone(2, "Knight")}, ultimateOn("string")});
    battle.run(4);
    EXPECT_TRUE(battle.team(1).readyToCast);
    const Cast cast = battle.cast("a");
    EXPECT_THAT(cast, FieldsAre(None, 1, testing::NotNull(), ElementsAre(2), IsEmpty(), 0.5, 0.75));
    // The first cast isn't released yet, but it already bars a second one.
    EXPECT_EQ(battle.cast("a").refusal, NotReady);
    // The record keeps the frame in which the cast was asked for, 4, and false for a cast by hand.
    EXPECT_THAT(battle.getReplayData(), ElementsAre(FieldsAre("a", 4, false)));
    EXPECT_THAT(battle.framesOf<event::SkillFlies>(), IsEmpty());

    battle.run(10);
    EXPECT_THAT(battle.framesOf<event::UltimateReleased>(), ElementsAre(4));
    EXPECT_THAT(battle.framesOf<event::SkillHit>(), ElementsAre(4 + 8)) << "the lead-in took no battle time";
    EXPECT_EQ(battle.team(1).anger, 0);
}

TEST(BattleCasts, ARefusedCastSaysWhyAndChangesNothing) {
    TestBattle battle({{mage(1, "calm", 600), mage(2, "lonely", 1000),
                        alone(3, "Knight", R"({"property": {"anger": 1000}})")},
                       {mage(1, "foe", 1000)},
                       ultimateOn("near")});
    // The foe is ready too but belongs to camp 2, for which the player can't cast. The lonely team
    // has the anger but nobody near enough.
    const std::pair<const char*, CastRefusal> cases[] = {{"calm", NotReady},
                                                         {"lonely", NoTarget},
                                                         {"Knight", NotReady},
                                                         {"foe", UnknownTeam},
                                                         {"Mage", UnknownTeam}};
    for (const auto& [teamId, refusal] : cases) EXPECT_EQ(battle.cast(teamId).refusal, refusal) << teamId;
    // A refused cast is not recorded and costs no anger.
    EXPECT_THAT(battle.getReplayData(), IsEmpty());
    EXPECT_EQ(battle.camp1(2).getAnger(), 1000);

    // With debugging open the calm team may cast although it has just 600 anger.
    battle.setSwitches({.open = true});
    EXPECT_TRUE(battle.cast("calm"));
    battle.runToEnd();
    EXPECT_EQ(battle.cast("lonely").refusal, OutsideBattle);
}

TEST(BattleCasts, ATeamLedByTheComputerCastsInsideTheStrikeThatFillsItsAnger) {
    // ownCasts tells whether camp 1 casts by itself once its anger is full; camp 2 does so in all
    // three cases.
    const struct {
        const char *why, *record;
        Switches switches;
        bool ownCasts;
    } cases[] = {
        {"the player's", R"({"pk_type": 4})", {}, false},
        {"in the arena", R"({"pk_type": 3})", {}, true},
        {"by the debug switch", "{}", {.g_debug_test = true}, true},
    };
    for (const auto& [why, record, switches, ownCasts] : cases) {
        TestBattle battle({{mage(1, "a", 900)}, {mage(1, "x", 1000)}, ultimateOn("all"), record});
        battle.setSwitches(switches);
        battle.put(battle.camp2(1), 40);
        battle.run(8);
        EXPECT_THAT(battle.heard<event::UltimateBegun>(), IsEmpty())
            << "full anger from the record sets nothing off";
        // This strike fills the attacker's anger from 900 and also sets off x, which has been full
        // since the start.
        attack(battle.camp1(1), battle.camp2(1));
        EXPECT_EQ(battle.heard<event::UltimateBegun>(&battle.camp1(1)).size(), ownCasts ? 1u : 0u) << why;
        battle.run(20);
        // The computer's lead-in takes battle time: begun in frame 8, the ultimate is released 16
        // frames later, whereas one cast by hand is released in the frame it was asked in.
        EXPECT_THAT(battle.framesOf<event::UltimateReleased>(&battle.camp2(1)), ElementsAre(8 + 16)) << why;
        // The computer's casts aren't recorded, so a replay has to bring them about by itself.
        EXPECT_THAT(battle.getReplayData(), IsEmpty());
    }
}

TEST(BattleCasts, AngerGainedWhileAnUltimatePlaysIsLost) {
    // Without a row under the hero's id the ultimate ends at once, and once more in the next frame.
    const std::pair<std::string, int> cases[] = {
        {"", 1}, {R"(, "HeroAnimationConfig": {"Mage_skill_back": {"num": 24}})", 31}};
    for (const auto& [frames, lastFrame] : cases) {
        TestBattle battle({{mage(1, "a", 1000)}, {alone(1, "Knight")}, ultimateOn("all", frames)});
        BattleTeam& team = battle.camp1(1);
        battle.autoBattle();
        // Stops one frame before the ultimate ends for good: after no frame at all without a row,
        // after 30 with one.
        battle.run(lastFrame - 1);
        // Without a row the ultimate has already ended once, so the team may move, yet the second
        // end still wipes the anger added next.
        EXPECT_EQ(team.checkMove(), frames.empty());
        team.addAnger(70, false);
        battle.run(1);
        EXPECT_EQ(team.getAnger(), 0);
        // The same gain one frame later is kept, since no ultimate is playing any more.
        team.addAnger(70, false);
        battle.run(1);
        EXPECT_EQ(team.getAnger(), 70);
    }
}

TEST(BattleCasts, AReplayIsTheSameBattleWhoeverWatches) {
    TestBattle live(threeAgainstThree());
    ASSERT_TRUE(live.cast("c"));
    live.runTo(120);
    ASSERT_TRUE(live.cast("b"));
    // From here the battle casts for the player as well. Such casts are recorded with true, as a's
    // is in frame 120, right after b's by hand.
    live.autoBattle();
    while (!live.checkEnd()) {
        // Tries further casts by hand now and then. The results aren't looked at, as a refused
        // cast changes nothing.
        if (live.frameIndex() % 100 == 0)
            for (const char* teamId : {"b", "a", "c"}) live.cast(teamId);
        live.mainLoop();
    }
    const std::vector<RecordedCast>& casts = live.getReplayData();
    ASSERT_GT(casts.size(), 3u);
    EXPECT_THAT(std::vector(casts.begin(), casts.begin() + 3),
                ElementsAre(FieldsAre("c", 0, false), FieldsAre("b", 120, false), FieldsAre("a", 120, true)));

    // The casts go through JSON on their way into the replay, so a loss in writing or reading them
    // would show up as a different battle.
    const Setting replay = replayOf(threeAgainstThree(), writeJson(live.statistics().getData()["replay"]));
    TestBattle unseen(replay), watched(replay), uncast(threeAgainstThree());
    // One replay runs without a listener and the other is shown step by step; both have to end in
    // the state of the live battle.
    unseen.setListener(nullptr);
    unseen.runToEnd();
    std::size_t leadIns = 0;
    while (!watched.checkEnd()) {
        // The watcher's own cast is refused and autoBattle has no effect, or the replay would
        // drift from the record.
        EXPECT_EQ(watched.cast("a").refusal, InReplay);
        watched.autoBattle();
        // While replayCast shows a cast, mainLoop is not called, so the battle stands still.
        // Asking again before each frame lets several casts of one frame follow each other.
        if (watched.replayCast())
            ++leadIns;
        else
            watched.mainLoop();
    }
    uncast.runToEnd();

    for (const TestBattle* again : {&unseen, &watched}) {
        EXPECT_EQ(again->stateHash(), live.stateHash());
        EXPECT_EQ(again->statistics(), live.statistics());
        EXPECT_THAT(again->skippedCasts(), IsEmpty());
    }
    EXPECT_EQ(leadIns, casts.size() - 1);
    EXPECT_EQ(watched.events.size(), live.events.size());
    // Without the casts the battle ends differently; otherwise the equal hashes above would prove
    // nothing.
    EXPECT_NE(uncast.stateHash(), live.stateHash());
}

TEST(BattleCasts, AReplaySkipsImpossibleCastsAndNamesThem) {
    // The casts are deliberately out of order: the first in the list is for the last frame and the
    // last one for a frame before the start.
    TestBattle battle(replayOf(threeAgainstThree(), R"([
        {"teamId": "a", "frameIndex": 9999}, {"teamId": "a", "frameIndex": 5}, {"teamId": "a", "frameIndex": 6},
        {"teamId": "x", "frameIndex": 7}, {"teamId": "a", "frameIndex": 8, "auto": 1},
        {"teamId": "b", "frameIndex": -1}])"));
    battle.runToEnd();
    EXPECT_THAT(battle.getReplayData(), ElementsAre(FieldsAre("a", 5, false)));
    std::vector<std::pair<int, CastRefusal>> skipped;
    for (const auto& [cast, why] : battle.skippedCasts()) skipped.emplace_back(cast.frameIndex, why);
    // Skipped casts come in order of frames. Team a spent its anger in frame 5 and so isn't ready
    // in 6 or 8, x belongs to the other camp, and the battle is over before frame 9999.
    EXPECT_EQ(
        skipped,
        (decltype(skipped){
            {-1, OutsideBattle}, {6, NotReady}, {7, UnknownTeam}, {8, NotReady}, {9999, OutsideBattle}}));
}

TEST(BattleCasts, DebugOperationsWorkOnlyWhileDebuggingIsOpen) {
    for (const bool open : {false, true}) {
        TestBattle battle(
            {{alone(1, "Knight"), mage(2, "a", 1), mage(3, "b", 1)},
             {mage(1, "x", 1)},
             ultimateOn("all",
                        R"(, "skill_buff": {"B_1": {"buff_id": "B", "d_time": 9, "stack_limit": 1}})")});
        battle.setSwitches({.open = open});
        battle.debugBuff("B");
        battle.debugEnemyUltimate();
        battle.debugActiveSkill(false, "Mage", 3);
        // No hero has this name, so the call has no effect even with debugging open.
        battle.debugActiveSkill(false, "Nobody", 3);
        battle.run(20);
        EXPECT_EQ(battle.heard<event::BuffAdded>(&battle.camp1(1)).size(), open ? 1u : 0u);
        // The ultimate of x aims at all three teams of camp 1, hence three flights; b has just x
        // to aim at, hence one.
        EXPECT_EQ(battle.heard<event::SkillFlies>(&battle.camp2(1)).size(), open ? 3u : 0u);
        EXPECT_EQ(battle.heard<event::SkillFlies>(&battle.camp1(3)).size(), open ? 1u : 0u);
    }
}
