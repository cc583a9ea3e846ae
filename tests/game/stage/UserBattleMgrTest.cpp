/*
 * Takes whole battles through the battle manager against a local server and checks what is sent,
 * stored, announced and shown. The fixture stands in for the battle stage: it keeps the latest
 * battle handed over by message, and the tests drive that battle by hand. Most tests follow one
 * path: ask for a battle, catch it with enter(), run it with finish(), then compare requests,
 * results and scene. Time passes only through the game object, so answers, scene changes and
 * reports need a pass before they can be checked.
 */
#include "game/guild/boss/BossGame.h"
#include "game/stage/UserBattleMgr.h"

#include "battle/BattleBase.h"
#include "battle/RecordedBattles.h"
#include "core/DebugSwitches.h"
#include "core/MyApp.h"
#include "core/messages/PlotEvents.h"
#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/arena/ArenaBattleMessages.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/hero/ConfigManager.h"
#include "game/hero/HeroAttributes.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordMessages.h"
#include "game/task/ChallengeMessages.h"
#include "game/task/TaskMessages.h"
#include "localserver/arena/ArenaOffer.h"
#include "net/http/GameNetwork.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using battle::BattleBase;
using enum battle::BATTLE_TYPE;

namespace {

/// A type without rules of its own, in which the player meets a fixed lord.
constexpr BATTLE_TYPE plainBattle{13};
/// A preset that was never saved, in whose place all three heroes fight.
constexpr int allHeroes = 5;

// The first is asked before a battle that the client fights; the second carries its report, and
// also asks for a battle that the server fights itself.
constexpr auto preInfo = "AttackAction.attackPreInfo", attack = "AttackAction.attack";

/// Plays the stage's part.
class BattleMgrTest : public testing::Test {
protected:
    BattleMgrTest() {
        game.login();
        gDebug->set("keepsHash");
        // The message is copied whole, so the battle and its start data stay at hand after the
        // handler returns.
        gQuestions->obey<EnterBattleStage>(scope, [this](const EnterBattleStage& given) { stage = given; });
        // Replays add to this list too, so its length tells how often a battle ended on a result.
        gEvent->addTaskListener<BattleEnd>(scope,
                                           [this](const BattleEnd& end) { results.push_back(end.result); });
    }

    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    void waitForScene(SceneId id) {
        // Gives up after 100 passes of 0.1 s, that is 10 s of game time. A failed ASSERT leaves
        // only this helper, and the calling test goes on.
        for (int tries = 0; tries < 100 && scene() != id; ++tries) game.pass(0.1s);
        ASSERT_EQ(scene(), id);
        game.pass(0.1s);
    }
    /// In one without the players and the story that usually fill it.
    void standIn(SceneId id) {
        gSceneMgr->replaceScene(std::make_unique<BaseScene>(id));
        game.pass(0.1s);
    }
    /// The battle that has just been asked for.
    BattleBase& enter() {
        // Forgetting the previous battle first makes the loop wait for a new one. For that reason
        // no time may pass between asking for a battle and this call, or a battle that has already
        // arrived is dropped and waited for in vain.
        stage = {};
        for (int tries = 0; tries < 100 && !stage.battle; ++tries) game.pass(0.1s);
        // An ASSERT can't be used in a function that returns a value, so an exception ends the
        // test here.
        if (!stage.battle) throw std::runtime_error("no battle has begun");
        return *stage.battle;
    }
    /// The answer is the battle's hash.
    std::uint64_t finish() {
        // The battle runs through at once, without game time. The second that follows covers the
        // delay before the report goes out and the server's answer to it, so callers can check
        // results and requests right away.
        stage.battle->runToEnd();
        game.pass(1s);
        return stage.battle->stateHash();
    }
    void leave() {
        gBattleMgr->quitBattleScene();
        waitForScene(SceneId::CityScene);
    }
    std::vector<std::string> readyTeams() const {
        std::vector<std::string> ready;
        for (const battle::TeamInfo& team : stage.battle->teams())
            if (!team.enemy && team.readyToCast) ready.emplace_back(team.teamId);
        return ready;
    }
    // A battle that ends first also ends the loop, so fewer teams than asked for, even none, may
    // come back. Callers have to check the size or use at().
    std::vector<std::string> runUntilReady(std::size_t teams) {
        while (readyTeams().size() < teams && !stage.battle->checkEnd()) stage.battle->mainLoop();
        return readyTeams();
    }
    /// Without what the network and every battle add, as "name=value" in the order of the names.
    std::string lastFieldsOf(const char* action) {
        // The set sorts the fields, which keeps the text independent of the order in which the
        // request holds them.
        std::set<std::string> fields;
        // Takes the newest request of this action, so one must have been received. Tests that
        // fight several battles rely on seeing the latest one.
        for (const auto& [name, value] : game.server.received(action).back().entries())
            for (const char* own :
                 {"battle_type", "dungeon_type", "b_id", "map_id", "form", "dc_lv", "section", "index",
                  "rank", "type", "times", "pk_type", "get_c", "pk_key", "lv"})
                if (name == own) fields.insert(name + "=" + value.text());
        std::string joined;
        for (const std::string& field : fields) joined += (joined.empty() ? "" : " ") + field;
        return joined;
    }

    // Declared before the game, so it exists when the game is built and outlives it.
    TestDisplay display{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope scope;
    EnterBattleStage stage;
    std::vector<int> results;
};

}  // namespace

TEST_F(BattleMgrTest, ANewPlayerWinsAndFindsTheDropsInHisBagAtTheNextLoginToo) {
    // Amounts are compared with these, so the test doesn't depend on what a new account owns.
    const double potions = gItemMgr->getItemById("EXPH1"), gold = gUser->getItem("G");
    std::optional<SceneId> acceptedIn;
    // The callback notes the scene at the moment of acceptance: the player is still in the city
    // then, and the change to the battle comes afterwards.
    gBattleMgr->startBattleToServer({.battle_type = plainBattle, .form = allHeroes},
                                    {scope, [&](bool) { acceptedIn = scene(); }});
    BattleBase& battle = enter();
    EXPECT_EQ(acceptedIn, SceneId::CityScene);
    EXPECT_EQ(scene(), SceneId::BattleScene);
    ASSERT_TRUE(battle.cast(runUntilReady(1).at(0)));
    // Not finish(), because the delay itself is checked: 0.4 s after the end nothing has been
    // sent, and at 1 s the report is there.
    battle.runToEnd();
    game.pass(0.4s);
    EXPECT_TRUE(game.server.received(attack).empty());
    game.pass(0.6s);
    EXPECT_EQ(results, std::vector{1});
    // The report travels as JSON text inside one field of the request, so it has to be parsed once
    // more.
    const Data report = readJson(game.server.received(attack).at(0)["attack_json"].text()).data;
    EXPECT_EQ(report["replay"]["is_mb"], 1);
    EXPECT_FALSE(report.has("1") || report.has("2"));

    leave();
    EXPECT_FALSE(gBattleMgr->runningBattle());
    // The first round checks the amounts the client holds after the battle, the second those that
    // the server gives back at a new login. The break keeps the second round from logging in
    // again.
    for (int login = 1; login <= 2; ++login) {
        EXPECT_EQ(gItemMgr->getItemById("EXPH1"), potions + 1);
        EXPECT_EQ(gUser->getItem("G"), gold + 300);
        if (login == 2) break;
        gApp->returnToLogin();
        game.pass(0.1s);
        game.login();
    }
    // The new login has also cleared the record of the last battle.
    EXPECT_FALSE(gBattleMgr->getLastBattleData().data);
}

TEST_F(BattleMgrTest, HeroesFightWithTheValuesThatTheirScreenShows) {
    // The changes are made in the server's world, behind the client's back; only the new login
    // below brings them to the hero's screen. `hero` refers to the stored data, so setting its
    // values changes the account itself.
    game.server.with([](localserver::World& world) {
        Data hero = world.accounts.begin()->second.state["heroView"]["had"]["H1"];
        hero.set("military_lv", 3);
        hero.set("quality", 2);
        hero["military"]["pos_1"].set("state", 4);
    });
    gApp->returnToLogin();
    game.pass(0.1s);
    game.login();
    gBattleMgr->startBattleToServer({.battle_type = plainBattle, .form = allHeroes});
    game.pass(0.2s);
    // Data lists count from 1, so this is the first team of the first camp. The parsed record's
    // campList is an ordinary vector and counts from 0.
    const Data team = gBattleMgr->getLastBattleData().data.value().given.info["campList"][1][1];
    ASSERT_EQ(team["heroid"], "H1");
    int compared = 0;
    for (const HeroAttribute& line : hero::initProperties(*gHeroMgr->store.find("H1")).arb) {
        // Attributes that the record doesn't carry are skipped. The count checked after the loop
        // keeps the test from passing when hardly anything was compared.
        if (!team["property"].has(line.id)) continue;
        EXPECT_EQ(team["property"][line.id].number(), line.value + line.add) << line.id;
        ++compared;
    }
    EXPECT_EQ(compared, 13);
}

TEST_F(BattleMgrTest, HastyCastsAreAcceptedAndEveryReplayEndsWithTheSameHash) {
    gBattleMgr->startBattleToServer({.battle_type = plainBattle, .form = allHeroes, .index = 5});
    BattleBase& battle = enter();
    // Waits for two teams, so that two casts can be given in the same frame.
    const auto ready = runUntilReady(2);
    ASSERT_GE(ready.size(), 2u);
    // Both casts come before the next mainLoop, and in the reverse of the order in which the teams
    // are listed.
    ASSERT_TRUE(battle.cast(ready[1]) && battle.cast(ready[0]));
    battle.mainLoop();
    // Lets a team become ready again, so that autoBattle() has something to cast; the last replay
    // entry must then be marked as automatic.
    runUntilReady(1);
    battle.autoBattle();
    ASSERT_TRUE(battle.getReplayData().back().automatic);
    const std::uint64_t hash = finish();
    ASSERT_EQ(results.size(), 1u);
    // Read now, while the result of the fought battle is at hand; the server's copy is asked for
    // by this key further down.
    const std::string key = gBattleMgr->getLastBattleData().resultData->info["pk_key"].text();

    // One result is there already, so the two replays bring the count to 2 and then 3.
    for (const std::size_t shown : {2, 3}) {
        gBattleMgr->replayLastBattle();
        EXPECT_TRUE(enter().isReplay());
        EXPECT_EQ(finish(), hash);
        EXPECT_EQ(results.size(), shown) << "it ends on the result again";
    }
    leave();

    // This time the record comes from the server. The level is given but not sent for this type,
    // whereas a PVE_DNF battle does send it.
    gBattleMgr->pkPlayBack({.battle_type = plainBattle, .pk_key = key, .lv = 4});
    enter();
    EXPECT_EQ(lastFieldsOf("AttackAction.playBack"), "pk_key=pk1 type=13");
    EXPECT_EQ(finish(), hash);
    EXPECT_EQ(results.size(), 3u) << "it ends on the analysis";
    // Three replays were watched, yet the only report is that of the battle that was really
    // fought.
    EXPECT_EQ(game.server.received(attack).size(), 1u);
}

TEST_F(BattleMgrTest, EachTypeHasItsFieldsAndItsSteps) {
    // For each type: the fields asked with at the start, those reported at the end, and the
    // messages in the order they are heard, each followed by a space.
    const struct {
        BATTLE_TYPE type;
        const char *request, *report, *steps;
    } cases[] = {
        {PVP_ARENA, "pk_type=3 rank=60", "get_c=1 pk_type=3 rank=60", "result arena "},
        {PVP_CROSS_ARENA, "pk_type=15 rank=60", "get_c=1 pk_type=15 rank=60", "result "},
        {PVE_DUNGEON, "dc_lv=2 form=1 index=BR1_1 pk_type=4 type=1",
         "get_c=1 index=BR1_1 pk_type=4 times=1 type=1", "asked received stage result "},
        {PVE_DNF, "dc_lv=2 form=1 pk_type=2", "b_id=60 dc_lv=2 get_c=1 pk_type=2", "floor result tower "},
        {PVP_WORLD_CHALLANGE, "pk_type=12", "get_c=1 pk_type=12", "result "},
        {PVE_ANCIENT_EP, "b_id=60 battle_type=14 dc_lv=2 dungeon_type=1 form=1 map_id=BR3 pk_type=14",
         "get_c=1 pk_type=14", "result "},
    };
    // The arena types below challenge place 60, which has to be on offer first.
    offerArenaPlaces(game.server, {60});
    game.server.with([](localserver::World& world) {
        for (auto& [token, account] : world.accounts)
            account.state["more"]["tower"].set("run", Data::map({{"type", "DG1"}}));
    });
    std::string steps;
    // Makes a handler that adds its name to the steps. The name is captured by value because the
    // handler outlives this call; the text itself is a literal and stays valid.
    const auto step = [&](const char* name) {
        return [&steps, name](const auto&) { (steps += name) += ' '; };
    };
    gQuestions->obey<RequestBattleEndData>(scope, step("asked"));
    gQuestions->obey<RecvBattleEnd>(scope, step("received"));
    gQuestions->obey<AttackDungeonCallback>(scope, step("stage"));
    gQuestions->obey<AttackDnfEndCallback>(scope, step("floor"));
    gEvent->addTaskListener<BattleEnd>(scope, step("result"));
    gEvent->addTaskListener<CHALLENGE_ARENA>(scope, step("arena"));
    gEvent->addTaskListener<CHALLENGE_DUNGEON>(scope, step("tower"));
    // `actor` follows the live counters while the clone keeps their values from before the
    // battles.
    const Data actor = gUser->getModuleData("actorInfo"), before = actor.clone();

    for (const auto& [type, request, report, expected] : cases) {
        steps.clear();
        // The same b_id ends up in different fields: "60" is sent as rank=60 by the arenas and as
        // b_id=60 by PVE_ANCIENT_EP, while "BR1_1" becomes the index of the dungeon.
        gBattleMgr->startBattleToServer({.battle_type = type,
                                         .b_id = type == PVE_DUNGEON ? "BR1_1" : "60",
                                         .map_id = "BR3",
                                         .form = 1,
                                         .dc_lv = 2});
        // The loop doesn't call leave(), so each later case is started from where the one before
        // it ended.
        enter();
        EXPECT_EQ(stage.start.mapId, "BR3");
        finish();
        EXPECT_EQ(lastFieldsOf(preInfo), request);
        EXPECT_EQ(lastFieldsOf(attack), report);
        EXPECT_EQ(steps, expected);
    }
    // Six battles were fought, two of them in arenas, yet attacks and wins rise by just 1 and
    // defeats by 0.
    for (const auto& [counter, gain] :
         {std::pair{"arena_attack", 1}, {"arena_attack_win", 1}, {"arena_attack_failure", 0}})
        EXPECT_EQ(actor[counter].whole() - before[counter].whole(), gain) << counter;
}

TEST_F(BattleMgrTest, ARefusalOrABadRecordLeavesThePlayerWhereHeIs) {
    gBattleMgr->startBattleToServer({.battle_type = plainBattle});
    // Kept to show at the end that the failed attempts did not replace the last battle.
    const std::int64_t seed = enter().record().seed;
    // Set only once the battle is under way, so that the start succeeds and the report is what
    // gets refused.
    game.server.upset(attack, {.refusal = "battle_checkFailed"});
    finish();
    EXPECT_EQ(game.text("prompt"), _T("battle_checkFailed").text);
    EXPECT_EQ(scene(), SceneId::BattleScene);
    EXPECT_TRUE(results.empty());
    // Without an accepted report no result appears, but the player can still quit to the city.
    leave();

    std::vector<bool> accepted;
    int reloads = 0;
    gEvent->addTaskListener<msg_code_817>(scope, [&](const auto&) { ++reloads; });
    const auto start = [&] {
        gBattleMgr->startBattleToServer({.battle_type = plainBattle},
                                        {scope, [&](bool is) { accepted.push_back(is); }});
        game.pass(0.5s);
    };
    // This refusal is also announced as an event of the same name, which is counted apart from the
    // callback's answer.
    game.server.upset(preInfo, {.refusal = "msg_code_817"});
    start();
    EXPECT_EQ(reloads, 1);

    // Spoils the opponent's record in the server's world. The request itself succeeds, and it is
    // reading the record that fails.
    game.server.with(
        [](localserver::World& world) { world.shared["camps"]["u5"]["teams"][1].set("team_pos", 12); });
    // Has to be announced before the start that causes it. The message names the exact spot in the
    // record: the second camp, its first team, the field.
    game.expectError("camp 2, team 1, team_pos");
    start();
    EXPECT_EQ(game.text("prompt"), _T("battle_badRecord").text);

    gBattleMgr->pkPlayBack({.battle_type = PVE_DNF, .pk_key = "gone", .lv = 4},
                           {scope, [&](bool is) { accepted.push_back(is); }});
    game.pass(0.5s);
    EXPECT_EQ(lastFieldsOf("AttackAction.playBack"), "battle_type=2 lv=4 pk_key=gone type=2");
    // One false each for the refusal, the unreadable record and the unknown key: the callback is
    // told about every kind of failure.
    EXPECT_EQ(accepted, (std::vector{false, false, false}));
    EXPECT_EQ(scene(), SceneId::CityScene);
    EXPECT_EQ(gBattleMgr->getLastBattleData().data->record.seed, seed);

    // A battle leads back to the scene it was started from: the first one returned to the city,
    // this replay returns to the world.
    gSceneMgr->enterWorld();
    waitForScene(SceneId::WorldScene);
    gBattleMgr->replayLastBattle();
    enter();
    gBattleMgr->quitBattleScene();
    waitForScene(SceneId::WorldScene);
}

TEST_F(BattleMgrTest, TheServerFightsTheBossAndTheReplayDealsTheDamageThatItNames) {
    joinGuild(game);
    summonBoss(game);
    // Read before and after in the same order, so that the amounts can be compared by index.
    const auto owned = [] {
        return std::vector{gItemMgr->getItemById("RESG1"), gItemMgr->getItemById("SPD2"),
                           gItemMgr->getItemById("EXPH1")};
    };
    const auto before = owned();
    gBattleMgr->autoBattle({.form = 1});
    const BattleBase& replay = enter();
    EXPECT_EQ(lastFieldsOf(attack), "form=1 pk_type=6");
    // The rewards are there as soon as the replay begins; they don't wait for its end.
    EXPECT_EQ(owned(), (std::vector{before[0] + 1, before[1] + 1, before[2] + 1}));
    finish();
    // The server's damage for the first camp, by the place of each team. The client computes its
    // own while replaying, and the two must agree but for rounding.
    const auto& named = gBattleMgr->getLastBattleData().resultData->output.at(1);
    ASSERT_EQ(named.size(), 2u);
    for (const auto& [place, damage] : named)
        EXPECT_NEAR(replay.statistics().team(1, place)->output.value(), damage, 1e-6);
    EXPECT_EQ(results.size(), 1u);
    EXPECT_EQ(game.server.received("GroupAction.groupBossOutputRank").size(), 1u);
}

TEST_F(BattleMgrTest, TheStorysBattleIsWonWithoutATapAndLeadsBackWithoutAReport) {
    // Both start at 0, which neither expected value equals, so a message that is not sent can't go
    // unnoticed.
    int step = 0, winner = 0;
    gQuestions->obey<EnterPreGuidScene>(scope, [&](const EnterPreGuidScene& order) { step = order.step; });
    // These answers replace the story's own parts, which this test doesn't run.
    gQuestions->answer<NowMQTaskId>(scope, [](const auto&) { return "MQ_1"; });
    gQuestions->answer<IsGuideTaskOver>(scope, [](const auto&) { return false; });
    gEvent->addTaskListener<PreBattleEnd>(scope, [&](const PreBattleEnd& end) { winner = end.result; });
    standIn(SceneId::LoginStoryScene);
    // The reply is handed to the manager directly, without startBattleToServer().
    gNetwork->request(scope, CAttackPreInfo{}, [](const auto& reply) { gBattleMgr->handleMsg(reply); });
    EXPECT_TRUE(enter().record().guide);
    finish();
    EXPECT_EQ(winner, 1);
    // finish() has let one second pass, which is not enough; two more bring the order to go to
    // step 5.
    EXPECT_EQ(step, 0) << "the end stays in view for a moment";
    game.pass(2s);
    EXPECT_EQ(step, 5);
    EXPECT_TRUE(game.server.received(attack).empty());
}

TEST_F(BattleMgrTest, ATestFightTakesTheLocalFormationsAndTheSwitchesAndReturnsToTheWorld) {
    // Given as place and hero, with place 7 before 3 on purpose: the record below lists the teams
    // by place.
    gBattleMgr->testFights.formation.setFormation({{7, "H2"}, {3, "H1"}});
    // The type "S4_3" appears in the record as soldier S4. H2 gets no type here and fights with
    // S1.
    gBattleMgr->testFights.formation.setSoldierType("H1", "S4_3");
    gBattleMgr->testFights.enemyFormation.setFormation({{1, "H3"}});
    // The formations set above must still be used after this stored data is forgotten.
    gUser->forgetModule("app.battle.UserBattleMgr");
    gSceneMgr->enterWorld();
    waitForScene(SceneId::WorldScene);

    gDebug->set("direct_fight");
    gDebug->set("noMove");
    // Empty data means that no server record is given; the fight is put together from the local
    // formations, with the fixed seed 10.
    ASSERT_TRUE(gBattleMgr->startBattle({}));
    BattleBase& battle = enter();
    EXPECT_EQ(battle.record().seed, 10);
    std::string teams;
    for (const battle::TeamRecord& team : battle.record().campList[0])
        teams += text::of(team.team_pos, " ", team.heroid, " ", team.soldier.id, " ", team.soldier.num, ", ");
    EXPECT_EQ(teams, "3 H1 S4 12, 7 H2 S1 12, ");

    // The cell is copied before the 30 frames, so a step of team 1 shows as a difference.
    const auto moves = [&] {
        const battle::Cell from = battle.team(1).cell;
        for (int frame = 0; frame < 30; ++frame) battle.mainLoop();
        return battle.team(1).cell != from;
    };
    EXPECT_FALSE(moves());
    gDebug->set("noMove", false);
    // The switch is changed in the middle of the battle; a moment passes before the battle is
    // expected to follow it.
    game.pass(0.1s);
    EXPECT_TRUE(moves());
    finish();
    waitForScene(SceneId::WorldScene);
    EXPECT_TRUE(game.server.received(attack).empty());
}

TEST_F(BattleMgrTest, APushedReplayShowsThePlayerOnHisOwnSideAndLeavesByItself) {
    Data record = readJson(R"({"campList": [[], []], "lord": [{}, {}], "replay": []})").data;
    // The player's uid stands with the second lord, which is how the manager finds out that
    // self_pos is 2; the record itself doesn't say so.
    record["lord"][2].set("uid", "guest");
    gQuestions->answer<LordUid>(scope, [](const auto&) { return "guest"; });
    standIn(SceneId::WorldBossScene);
    // The pushed record carries no type, so it has to be set beforehand.
    gBattleMgr->setBattleType(PVP_WORLD_BOSS);
    int returns = 0;
    gQuestions->obey<EnterWorldBossScene>(scope, [&](const auto&) { ++returns; });
    ASSERT_TRUE(gBattleMgr->startBattle(record, true));
    EXPECT_EQ(enter().record().self_pos, 2);
    finish();
    // Nobody called quitBattleScene(): the end of the replay alone leads back, and only once.
    EXPECT_EQ(returns, 1);
}

TEST_F(BattleMgrTest, RecordedBattlesGiveTheirHashesHoweverTheyAreWatched) {
    // Reads from the battle in the middle of its events. If such a read changed anything, the hash
    // at the end would differ.
    struct Inquisitive : battle::BattleListener {
        explicit Inquisitive(BattleBase& watched) : battle(watched) { battle.setListener(this); }
        ~Inquisitive() { battle.setListener(nullptr); }
        void hear(const battle::BattleEvent& event) override {
            battle.getUIInfo();
            // Zero means that the event concerns no team; the same goes for the figure.
            if (event.team) battle.team(event.team);
            if (event.figure) battle.figure(event.figure);
        }
        BattleBase& battle;
    };
    // Up to this frame a battle is watched with pauses and queries; the rest runs in fast pass, so
    // both ways are covered by one hash.
    constexpr int watchedFrames = 600;
    *gConfig = ConfigManager({recorded::config});

    // The hashes hold for the recorded configuration, which therefore replaces the current one
    // first.
    for (const auto& [name, hash] : recorded::hashes()) {
        const Data record = readJson(recorded::text(name)).data;
        // A battle recorded from the second side needs the player's uid there, or he would not be
        // recognised on that side.
        if (record["self_pos"] == 2) record["lord"]["2"].set("uid", ask(LordUid{}));
        ASSERT_TRUE(gBattleMgr->startBattle(record, true)) << name;
        BattleBase& battle = enter();
        const Inquisitive listener(battle);
        while (battle.frameIndex() < watchedFrames && !battle.checkEnd()) {
            while (battle.replayCast()) game.pass(0.1s);
            // On odd frames the battle is paused, told to run, released and run again; on even
            // frames it runs once. At frame 7, for example, mainLoop() is called twice, at frame 8
            // once.
            battle.setPause(battle.frameIndex() % 2 == 1);
            battle.mainLoop();
            // The answers are thrown away; asking is the point, since it must not influence the
            // battle.
            battle.teams();
            battle.statistics().getData();
            if (!battle.isPaused()) continue;
            battle.setPause(false);
            battle.mainLoop();
        }
        // Fast pass is pressed during a pause and must be accepted all the same. The loop below
        // would not end if the battle stayed paused.
        battle.setPause(true);
        gBattleMgr->setPressFastPass(true);
        ASSERT_TRUE(battle.isFastPass());
        while (!battle.checkEnd()) battle.mainLoop();
        EXPECT_EQ(battle.stateHash(), hash) << name;
        leave();
    }
}

TEST_F(BattleMgrTest, AMovieGoesToTheErrorLogWithItsRecord) {
    gBattleMgr->startBattleToServer({.battle_type = plainBattle});
    enter().runToEnd();
    gBattleMgr->reportBattleMoive();
    game.pass(0.2s);
    // at(0) throws if nothing was sent, so a missing report fails the test here.
    const Data report = game.server.received("ClientAction.setClientData").at(0);
    EXPECT_EQ(report["error_level"].whole(), 10);
    EXPECT_THAT(report["error_msg"].text(),
                testing::AllOf(testing::HasSubstr("campList"), testing::HasSubstr("movie")));
}

TEST_F(BattleMgrTest, AHeroStandsInOneOfThreeSlots) {
    // The second call asks for a place that is no slot and is ignored: H1 stays at 13. H2 was
    // never placed and gets 8.
    gBattleMgr->testFights.setHeroPos("H1", 13);
    gBattleMgr->testFights.setHeroPos("H1", 5);
    EXPECT_EQ(gBattleMgr->testFights.getHeroPos("H1"), 13);
    EXPECT_EQ(gBattleMgr->testFights.getHeroPos("H2"), 8);
}
