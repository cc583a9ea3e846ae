/*
 * Plays the fight against the world boss in a running test game: choosing a boss, walking on the
 * map shared with other lords, striking in the battle scene and coming back. The fixture logs the
 * player in; enter and attack lead him through the scenes, while weaken changes the server's world
 * behind the client's back. Results are read from the screen, from gWorldBossMgr and its fight,
 * and from the messages the server received. Some tests skip the server and hand messages to
 * fight.take themselves.
 */
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Pictures.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/arena/boss/WorldBossMessages.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/arena/boss/views/ActorMoveSceneBase.h"
#include "game/chat/ChatMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ShopMessages.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

class WorldBossTest : public testing::Test {
protected:
    WorldBossTest() { game.login(); }

    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    // Throws std::bad_cast while another scene is shown, so it may be called only on the boss map.
    static ActorMoveSceneBase& map() { return dynamic_cast<ActorMoveSceneBase&>(gSceneMgr->getScene()); }
    // The boss must belong to the current fight, as the result of find is used at once.
    static std::int64_t health(const char* boss) { return gWorldBossMgr->fight.find(boss)->BossHp; }

    void enter() {
        gWorldBossMgr->enterScene();
        game.pass(4s);
        // A failed ASSERT leaves this helper, not the test that called it.
        ASSERT_EQ(scene(), SceneId::WorldBossScene);
    }
    /// Until the player is back from the battle.
    void attack(const std::string& boss) {
        gWorldBossMgr->attackBoss(boss);
        game.pass(2s);
        ASSERT_EQ(scene(), SceneId::BattleScene) << boss;
        // The length of a battle is not known beforehand, so it is watched second by second; the
        // limit of 200 keeps a battle that hangs from holding up the test for good.
        for (int seconds = 0; scene() != SceneId::WorldBossScene && seconds < 200; ++seconds) game.pass(1s);
        game.pass(2s);
    }
    // One strike takes more than 1000, as the first test shows, so a boss left with 200 falls at
    // the next one. With 0 he has fallen already.
    void weaken(const char* boss, int health = 200) {
        game.server.with([&](localserver::World& world) {
            world.shared["bossFights"]["running"]["bosses"][boss].set("hp", health);
        });
    }
    // The layer holds other nodes too, hence the cast. The player's own figure is counted with the
    // rest.
    std::size_t avatars() {
        const auto& all = map().getActorLayer().children();
        return std::size_t(std::ranges::count_if(
            all, [](const auto& node) { return dynamic_cast<const MapActor*>(node.get()); }));
    }

    TestGame game;
};

}  // namespace

TEST_F(WorldBossTest, FromTheSelectionHeWalksToABossStrikesHimAndComesBack) {
    gSceneMgr->getScene().openView(BossSelect{});
    game.pass(1s);
    game.tap("boss2");
    EXPECT_EQ(game.text("best3"), "Maren") << "who struck last when he was here";
    expectSoundScreen(game);
    for (const char* more : {"btnRewards", "btnRecord", "btnRules"}) {
        // A view may be hung into the scene or into its UI layer, so the children of both are
        // counted.
        const auto views = [&scene = gSceneMgr->getScene()] {
            return scene.children().size() + scene.getUILayer().children().size();
        };
        const std::size_t before = views();
        game.tap(more);
        game.pass(1s);
        EXPECT_GT(views(), before) << more;
        game.tap("btnClose");
        game.pass(0.5s);
    }
    game.tap("boss1");
    game.tap("btnBattle");
    game.pass(4s);
    ASSERT_EQ(scene(), SceneId::WorldBossScene);
    expectSoundScreen(game);
    EXPECT_EQ(game.text("lords.own.name"), lordInfo()["name"].text()) << "the last, before he has struck";

    const double left = gWorldBossMgr->getLeftTime();
    const GridPoint before = map().mActor()->getGirdPos();
    game.tap("mark_WB1_1");
    game.pass(8s);
    EXPECT_NE(map().mActor()->getGirdPos(), before);
    // The whole walk goes out as one message, not one for each cell.
    EXPECT_EQ(game.server.received("WBOSS_MOVE").size(), 1u);

    // The local name hides the fixture's function, hence this-> here and below.
    const std::int64_t health = this->health("WB1_1");
    attack("WB1_1");
    EXPECT_LT(this->health("WB1_1"), health - 1000);
    EXPECT_LT(gWorldBossMgr->getLeftTime(), left - 20) << "the clock has not gone back";
    EXPECT_NE(map().mActor()->getGirdPos(), before) << "he stands where he has been";

    // After a strike he has to recover. Once btn1 has confirmed the revival, a tap on the same
    // boss leads into battle again without waiting.
    ASSERT_TRUE(game.has("revive"));
    game.tap("btnRevive");
    game.pass(0.5s);
    game.tap("btn1");
    game.pass(1s);
    EXPECT_FALSE(game.has("revive"));
    game.tap("boss_WB1_1");
    game.pass(2s);
    EXPECT_EQ(scene(), SceneId::BattleScene);
}

TEST_F(WorldBossTest, AFullyInspiredPlayerIsNotAskedForDiamonds) {
    gSceneMgr->getScene().openView(BossSelect{});
    game.pass(1s);
    game.server.with([](localserver::World& world) {
        // The inspirations are stored together with the end of the fight they were bought for, so
        // the end of the running one is copied.
        const Data end = world.shared["bossFights"]["running"]["end"];
        for (auto& [token, account] : world.accounts)
            account.state["more"].set("worldBoss", Data::map({{"against", end}, {"inspired", 19}}));
    });
    // The accounts were changed on the server alone; the client learns of the 19 by loading the
    // view again. The purchase below makes it 20, after which the button answers with a prompt and
    // no question.
    gWorldBossMgr->loadView();
    game.pass(0.5s);
    game.tap("btnInspire");
    game.pass(0.5s);
    game.tap("btn1");
    game.pass(0.5s);
    game.tap("btnInspire");
    game.pass(0.5s);
    EXPECT_FALSE(game.has("btn1"));
    EXPECT_EQ(game.text("prompt"), _T("WB_fullyInspired").text);
}

TEST_F(WorldBossTest, HeWalksUnderATreeAndRoundThePond) {
    enter();
    const GridMap& ground = gWorldBossMgr->ground();
    // Looks at his cell every tenth of a second, for 20 seconds at most, so that a path through
    // the pond is noticed and not just a wrong end. It returns nothing, as ASSERT demands of the
    // function it stands in.
    const auto walk = [&](const GridPoint& to) {
        map().playerRunTo(to);
        for (int tenth = 0; tenth < 200 && map().mActor()->getState() != avatar::STATE_STAND; ++tenth) {
            game.pass(0.1s);
            const GridPoint cell = map().mActor()->getGirdPos();
            ASSERT_TRUE(ground.isFree(cell)) << cell.x << ", " << cell.y;
        }
        ASSERT_EQ(map().mActor()->getGirdPos(), to);
    };
    // Reads the drawn figure deep inside the actor and finds it anew at each call.
    const auto opacity = [] {
        return map().mActor()->child("figure")->children().front()->children().front()->opacity();
    };
    const float inTheOpen = opacity();
    walk({29, 31});
    EXPECT_LT(opacity(), inTheOpen) << "the tree hides him";
    walk({31, 19});
    EXPECT_EQ(opacity(), inTheOpen);
}

TEST_F(WorldBossTest, TheBigBossStandsUpAfterHisGuardsAndTheFightEndsWithHim) {
    enter();
    const WorldBossFight& fight = gWorldBossMgr->fight;
    // All three are left with so little that one strike each is enough, and the order of their
    // falling is up to the test.
    for (const char* boss : {"WB1_1", "WB1_2", "WB1"}) weaken(boss);
    gWorldBossMgr->attackBoss("WB1");
    game.pass(0.5s);
    EXPECT_EQ(scene(), SceneId::WorldBossScene) << "he is hidden";
    EXPECT_FALSE(game.has("boss_WB1"));

    attack("WB1_1");
    gWorldBossMgr->attackBoss("WB1_2");
    game.pass(0.5s);
    EXPECT_EQ(scene(), SceneId::WorldBossScene) << "he still recovers";
    // Half a minute is enough to recover without paying, and the panel goes away by itself.
    game.pass(30s);
    EXPECT_FALSE(game.has("revive"));
    attack("WB1_2");
    EXPECT_FALSE(fight.isHidden(*fight.bigBoss()));
    EXPECT_TRUE(game.has("boss_WB1"));
    // His 200 are untouched: the attempt made while he was hidden cost him nothing.
    EXPECT_GT(health("WB1"), 0);
    game.pass(30s);
    attack("WB1");
    EXPECT_TRUE(fight.bigBoss()->isFallen());
    expectSoundScreen(game);
    game.tap("btnOk");
    game.pass(1s);
    EXPECT_TRUE(game.has("bosses")) << "the selection lies over the map";

    const std::size_t asked = game.server.received("WorldBossAction.view").size();
    // Jumps to the end of the fight. In the ten seconds that follow the view may be asked for
    // once, not again and again while the answer is on its way.
    game.clock.pass(gWorldBossMgr->getLeftTime());
    game.pass(10s);
    EXPECT_EQ(game.server.received("WorldBossAction.view").size(), asked + 1);
    const auto& bosses = gWorldBossMgr->view().boss_list;
    EXPECT_FALSE(bosses.at(1).isRunning());
    EXPECT_TRUE(bosses.at(2).isRunning());
    // The beaten boss comes back one level higher, and entry 3 of last_data names the player, who
    // struck last.
    EXPECT_EQ(bosses.at(1).lv, 2);
    EXPECT_EQ(bosses.at(1).last_data[3]["name"].text(), gLordMgr->getLordName());
}

TEST_F(WorldBossTest, WithTooFewDiamondsTheTopUpOpensOverThePanel) {
    enter();
    // Without diamonds and with a time to recover set by hand, the panel opens though no battle
    // was fought. The top-up must come before any request to revive is sent.
    gUser->setItem("D", 0);
    gWorldBossMgr->fight.setReviveTime(60);
    game.pass(0.5s);
    game.tap("btnRevive");
    game.pass(0.5s);
    game.tap("btn1");
    game.pass(0.5s);
    game.tap("btnOk");
    game.pass(1s);
    EXPECT_NE(gSceneMgr->getScene().getView<ChargeMain>(), nullptr);
    EXPECT_TRUE(game.has("revive"));
    EXPECT_TRUE(game.server.received("WorldBossAction.revive").empty());
    gSceneMgr->getScene().closeAllOpenView();
    gSceneMgr->getScene().openView(Chat{});
    game.pass(1s);
    expectSoundScreen(game);
}

TEST_F(WorldBossTest, EverybodyStandsThereOnceAlsoAfterABreak) {
    // Noted before the restart, since afterwards both calls would answer for the second account.
    const std::string token = gNetwork->getToken(), uid = gLordMgr->getLordUid();
    game.restart();
    game.login("second");
    enter();
    const std::size_t lords = avatars();
    EXPECT_EQ(lords, 7u) << "six of the server, and the player";

    // The first account comes too, by a connection of its own.
    SocketBase other;
    Scope scope;
    // Speaks as the other client would: the number of the message is looked up by its name, and
    // half a second is left for it to reach the map.
    const auto say = [&](const char* record, Data message) {
        message.set("stp", gProtocolNames->valueOf(SOCKET_STP{record}));
        other.sendMsg(message);
        game.pass(0.5s);
    };
    other.init(gWorldBossMgr->view().host, gWorldBossMgr->view().port, true);
    other.connect();
    game.pass(0.5s);
    // The uid of the second account with the token of the first: the two do not match, so nobody
    // may appear.
    say("WBOSS_ENTER", Data::map({{"u", gLordMgr->getLordUid()}, {"access_token", token}}));
    EXPECT_EQ(avatars(), lords) << "the token is another lord's";
    say("WBOSS_ENTER", Data::map({{"u", uid}, {"access_token", token}}));
    ASSERT_NE(map().getActor(uid), nullptr);
    const auto walk = [&](int x, int y) {
        say("WBOSS_MOVE", Data::map({{"pt", Data::list({Data::map({{"x", x}, {"y", y}})})}}));
        game.pass(2s);
        return map().getActor(uid)->getGirdPos();
    };
    EXPECT_EQ(walk(36, 45), (GridPoint{36, 45}));
    // Row 4500 lies outside the map; the lord stays where he was.
    EXPECT_EQ(walk(36, 4500), (GridPoint{36, 45})) << "that is no place of the map";

    // Held weakly, so that it shows later whether the same figure is still there or was replaced
    // by a new one.
    Weak<MapActor> own = map().mActor();
    say("WBOSS_MOVE", Data::map({{"pt", Data::list({Data::map({{"x", 5}, {"y", 46}})})}}));
    EXPECT_EQ(map().getActor(uid)->getState(), avatar::STATE_RUN);
    // The game is left while the other lord is still running and the guards are still up. On the
    // return he must stand at the end of his path, nobody may be doubled, and the big boss must
    // have appeared.
    game.phone.raise(Phone::toBackground);
    weaken("WB1_1", 0);
    weaken("WB1_2", 0);
    game.pass(1s);
    game.phone.raise(Phone::toForeground);
    game.pass(1s);
    EXPECT_EQ(avatars(), lords + 1);
    EXPECT_EQ(map().getActor(uid)->getGirdPos(), (GridPoint{5, 46}));
    EXPECT_EQ(map().getActor(uid)->getState(), avatar::STATE_STAND);
    EXPECT_TRUE(game.has("boss_WB1")) << "his guards have fallen in between";
    EXPECT_EQ(own.get(), map().mActor()) << "only the others are looked through";
    other.close();
    game.pass(0.5s);
    EXPECT_EQ(map().getActor(uid), nullptr);
    // Twelve seconds are enough to connect again, and the lords who are then reported anew must
    // not stand beside their old figures.
    game.server.dropConnections();
    game.pass(12s);
    EXPECT_EQ(avatars(), lords);
}

TEST_F(WorldBossTest, WhatTheServerSaysWronglyDoesNoHarm) {
    enter();
    WorldBossFight& fight = gWorldBossMgr->fight;
    const std::size_t lords = avatars();
    const auto boss = [](const char* id, std::int64_t hp, std::int64_t max, int place) {
        return MapBoss{.BossId = id, .BossLv = 1, .BossHp = hp, .BossHpMax = max, .BossPos = place};
    };
    MapPlayer self{.x = 5, .y = 5, .u = gLordMgr->getLordUid(), .n = "Myself"};
    MapPlayer far{.x = 9000, .y = 9000, .u = "far", .c = 1001, .n = "Far"};
    // Wrong in many ways at once: a lord named twice, places far outside, health below zero and
    // above the maximum, a maximum of zero and a boss at place 77.
    fight.take(BossMapEntry{.actorList = {self, far, far},
                            .bossList = {boss("WB1_1", -5, 100, 1), boss("WB1_2", 500, 100, 2),
                                         boss("WB1", 10, 0, 3), boss("WB2", 10, 10, 77)},
                            .x = 9000,
                            .y = 3});
    // The player and one "far", for a second entry with the same uid adds no figure. The lords of
    // the earlier entry are gone.
    EXPECT_EQ(avatars(), 2u);
    EXPECT_LT(avatars(), lords);
    // Places are drawn to the edge, so 9000 becomes column 63 and row 47.
    EXPECT_EQ(map().getActor("far")->getGirdPos(), (GridPoint{63, 47}));
    // The entry's own x and y count for the player, not the 5, 5 in his record.
    EXPECT_EQ(map().mActor()->getGirdPos(), (GridPoint{63, 3}));
    // WB2 is left out because of its place; the other three stay in spite of their odd health.
    EXPECT_EQ(fight.bosses().size(), 3u);
    EXPECT_TRUE(fight.find("WB1_1")->isFallen());
    EXPECT_EQ(fight.find("WB1_2")->share(), 1);
    // With a maximum of 0 the share is 0 and not the result of a division by zero.
    EXPECT_EQ(fight.find("WB1")->share(), 0);
    // Messages about somebody unknown must pass without effect, whether he is the boss, the walker
    // or the one struck.
    fight.take(BossHealth{"nobody", 0});
    fight.take(CamelotMove{"nobody", {{1, 1}}});
    fight.take(BossHit{"far", "nobody", 5});
    fight.take(BossHit{"far", "WB1_2", 5});
    game.pass(2s);
    EXPECT_EQ(scene(), SceneId::WorldBossScene);
}

TEST_F(WorldBossTest, ABattleThatCannotBeShownKeepsNobodyFromStrikingAgain) {
    enter();
    const auto strikes = [this] { return game.server.received("WBOSS_ATTACK").size(); };
    game.expectError("a battle is refused");
    // The server's own answer is held back so that the record pushed below is the only one to
    // arrive. The second strike is answered as usual.
    game.server.upset("WBOSS_ATTACK", {.silent = true});
    gWorldBossMgr->attackBoss("WB1_1");
    game.pass(0.5s);
    game.server.pushSide(
        "WBOSS_ATTACK",
        Data::map({{"langid", 0},
                   {"win", 1},
                   {"attackinfo", R"({"campList": [[{"team_pos": 12}], [{"team_pos": 1}]]})"}}));
    game.pass(0.5s);
    EXPECT_EQ(game.text("prompt"), _T("battle_badRecord").text);
    gWorldBossMgr->attackBoss("WB1_1");
    game.pass(2s);
    // The refused battle must not leave the client waiting for its end, or the second strike would
    // never be sent.
    EXPECT_EQ(strikes(), 2u);
    EXPECT_EQ(scene(), SceneId::BattleScene);
}

TEST_F(WorldBossTest, RoundsOfMapAndBattleLeaveNothingBehind) {
    enter();
    const auto textures = [] {
        // What nobody uses any more is freed first, so the sum shows only pictures that are still
        // held.
        engine().pictures().freeUnused();
        std::size_t bytes = 0;
        for (const auto& entry : engine().pictures().describe()) bytes += entry.bytes;
        return bytes;
    };
    std::size_t after = 0;
    for (int round = 1; round <= 4; ++round) {
        // Sets the same guard back to 200 in each round, also after he has fallen.
        weaken("WB1_1");
        attack("WB1_1");
        // Lets the time to recover go by, otherwise the next strike would be refused.
        game.clock.pass(30);
        game.pass(1s);
        // Pictures loaded once and kept are there after two rounds; the third and fourth may add
        // nothing to them.
        if (round == 2) after = textures();
    }
    EXPECT_LE(textures(), after);
    EXPECT_EQ(avatars(), 7u);
}

TEST_F(WorldBossTest, LordsWhoAreNotSeenCostNoDrawing) {
    enter();
    WorldBossFight& fight = gWorldBossMgr->fight;
    // With the connection closed no other lord can join in, and the empty entry leaves the player
    // alone at (32, 45), so the calls can be compared.
    gWorldBossMgr->closeSocket();
    fight.take(BossMapEntry{.x = 32, .y = 45});
    const auto callsWith = [&](const char* name, int x) {
        // Thirty lords in five rows of six, from column x and row 42 on. Name and number together
        // make each uid new.
        for (int number = 0; number < 30; ++number)
            fight.take(CamelotPlayer{{.x = x + number % 6,
                                      .y = 42 + number / 6,
                                      .u = text::of(name, number),
                                      .c = 1001,
                                      .n = text::of(name, number)}});
        game.pass(2s);
        return TestGame::window().painter().figures().calls;
    };
    const int one = callsWith("far", 1);
    // Columns 1 to 6 and 0 to 5 are both far from the player in column 32, so thirty more lords
    // there must not add a single call.
    EXPECT_EQ(callsWith("further", 0), one);
    gSystemSetting->set(setting::camelotHidePlayer, true);
    // These stand in columns 30 to 35, right around the player, and only the setting keeps them
    // from being drawn. Once it is off, they cost more than one call each.
    EXPECT_EQ(callsWith("hidden", 30), one);
    gSystemSetting->set(setting::camelotHidePlayer, false);
    game.pass(1s);
    EXPECT_GT(TestGame::window().painter().figures().calls, one + 30);
}

TEST_F(WorldBossTest, WhoCannotComeBackFromABattleFindsHimselfInTheCity) {
    enter();
    game.tap("btnBack");
    game.pass(0.5s);
    EXPECT_EQ(scene(), SceneId::WorldBossScene) << "he is asked first";
    game.tap("btnClose");
    gWorldBossMgr->attackBoss("WB1_1");
    game.pass(2s);
    ASSERT_EQ(scene(), SceneId::BattleScene);
    // The fight runs out during the battle and the server refuses the view, so there is no map to
    // return to when the battle ends.
    game.clock.pass(gWorldBossMgr->getLeftTime());
    game.server.upset("WorldBossAction.view", {.refusal = "no_fight"});
    for (int seconds = 0; scene() == SceneId::BattleScene && seconds < 200; ++seconds) game.pass(1s);
    game.pass(3s);
    EXPECT_EQ(scene(), SceneId::CityScene);
}
