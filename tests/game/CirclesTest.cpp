#include "battle/BattleBase.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/TestGame.h"
#include "game/campaign/views/FightStage.h"
#include "game/hero/HeroViewMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "localserver/arena/ArenaOffer.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

using Way = std::vector<std::string>;

/// Screens lead to each other in circles, and whoever goes round finds the wanted one on top every time. A
/// tap that has changed nothing makes the next one fail, since its part is missing or lies under another
/// screen.
class Circles : public testing::Test {
protected:
    Circles() { game.login("veteran"); }

    void go(const Way& way) {
        for (const std::string& part : way) {
            waitFor([&] { return game.has(part); });
            game.tap(part);
            game.pass(1.5s);
        }
    }
    void goRoundTwice(const std::vector<Way>& circles) {
        for (int round = 1; round <= 2; ++round)
            for (const Way& circle : circles) go(circle);
    }
    void waitFor(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 100 && !isThere(); ++tries) game.pass(0.1s);
        if (!isThere()) throw std::runtime_error("waited in vain:\n" + game.tree());
    }
    void waitForScene(SceneId id) {
        waitFor([id] { return gSceneMgr->getScene().getSceneId() == id; });
        game.pass(2s);
    }
    /// The result's tip leads to the heroes, and one of them to where his soul stones can be had.
    void loseABattleAndSeekSoulStones() {
        offerArenaPlaces(game.server, {1});
        gBattleMgr->startBattleToServer({.battle_type = battle::BATTLE_TYPE::PVP_ARENA, .b_id = "1"});
        waitFor([] { return gBattleMgr->runningBattle() != nullptr; });
        gBattleMgr->runningBattle()->runToEnd();
        waitFor([this] { return game.has("LT_HEROSTAR"); });
        game.pass(1s);  // the result opens
        go({"LT_HEROSTAR"});
        game.drag("heroH1", {0, 200}, 1s);
        game.drag("heroH7", {0, 330}, 1s);
        go({"heroH12.btnSources"});
    }

    /// From the soul stones' store to a hero whom the heroes' shop has, too, and back by either of his
    /// sources.
    const std::vector<Way> stores{{"card_H10.btnHero", "btnSoul", "way22", "tabSTONESTORE"},
                                  {"card_H10.btnHero", "btnSoul", "way14"}};
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

TEST_F(Circles, StoresAndHeroesInTheCity) {
    go({"reduceMore", "SHOP", "tabSTONESTORE"});
    goRoundTwice(stores);
}

TEST_F(Circles, GuildsAndTheirMembersOnTheWorldMap) {
    gSceneMgr->enterWorld();
    waitForScene(SceneId::WorldScene);
    go({"UNION", "btnClose", "guild_2.btnJoin"});
    goRoundTwice({{"rank", "Button_1", "btnGuild"}});
}

TEST_F(Circles, AStoreAfterADefeatLeadsOutOfTheBattle) {
    loseABattleAndSeekSoulStones();
    go({"way14"});
    waitForScene(SceneId::CityScene);
    goRoundTwice(stores);
}

TEST_F(Circles, AStageAfterADefeatIsFoughtOnAFreeFieldAndLeadsHomeToTheHeroes) {
    loseABattleAndSeekSoulStones();
    const float rowHeight = game.box("way7").height;
    engine().touches().tap(game.box("way7").centre() - Vec2{0, rowHeight});  // the stage below it
    game.pass(1.5s);
    go({"btnBattle", "btnChallenge", "btn1", "btnPause", "btnQuit"});
    waitForScene(SceneId::CityScene);
    EXPECT_TRUE(gSceneMgr->getScene().getView<HeroBrowse>());
}

TEST_F(Circles, AHeroicStageWithShardsLeadsBackToTheMounts) {
    const Way shards{"bar_bg_2", "listView_mount.MT2_504", "btnAdd"};
    go({"LORD", "HeroMainView_icon_title_"});
    go(shards);
    engine().touches().tap(game.box("ways").centre() + Vec2{0, 150});  // the first stage
    game.pass(1.5s);
    fightStage(game, "listView_mount");
    go(shards);
}

}  // namespace
