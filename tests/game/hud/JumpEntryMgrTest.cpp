/*
 * Sends the player to other parts of the game by key, by numbered route or with an action that
 * needs the city, and checks which view, text or callback results. Each test starts with a login
 * already done. Views open over time, so the game is passed on before one is looked for, and views
 * are removed between jumps so that one left over cannot answer for the next.
 */
#include "game/hud/JumpEntryMgr.h"

#include "core/messages/PlotEvents.h"
#include "game/TestGame.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/vip/VipMgr.h"
#include "game/world/views/WorldScene.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

class JumpEntryMgrTest : public testing::Test {
protected:
    JumpEntryMgrTest() { game.login(); }

    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(JumpEntryMgrTest, WhatStandsInTheCityWaitsForIt) {
    std::string opened;
    gSceneMgr->replaceScene(std::make_unique<WorldScene>());
    game.pass(0.1s);
    gJumpEntryMgr->inCity("trap", [&] { opened += "old "; });
    // The same key comes twice before the city is there: the later action replaces the earlier
    // one, so "old " never appears.
    gJumpEntryMgr->inCity("trap", [&] { opened += "trap "; });
    EXPECT_EQ(opened, "");
    game.pass(5s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
    EXPECT_EQ(opened, "trap ");
    gJumpEntryMgr->inCity("trap", [&] { opened += "at once"; });
    EXPECT_EQ(opened, "trap at once");
}

TEST_F(JumpEntryMgrTest, TablesNameWaysByKeyOrByEntry) {
    constexpr const char *ofFirstPage = "good_H14S", *ofSecondPage = "good_EQ7_1";
    BaseScene& scene = gSceneMgr->getScene();
    // Removing the shop makes each jump open it anew; the good that is found tells which page came
    // up.
    const auto offers = [&](const char* good) {
        game.pass(1s);
        const bool isThere = game.has(good);
        scene.removeView<ArenaShop>();
        return isThere;
    };
    gJumpEntryMgr->goTo("specialShop", Data::map({{"tab_index", "2"}}));
    EXPECT_TRUE(offers(ofSecondPage));
    gJumpEntryMgr->accessRoute(29);
    EXPECT_TRUE(offers(ofSecondPage));
    EXPECT_FALSE(scene.getView<ArenaMain>());
    gJumpEntryMgr->goTo("view_arenaShop");
    EXPECT_TRUE(offers(ofFirstPage));
    EXPECT_TRUE(scene.getView<ArenaMain>());
    gJumpEntryMgr->accessRoute(11);
    game.pass(1s);
    EXPECT_TRUE(game.has("DQ_5.btnClaim"));
    // An unknown key and route 10 have no expectation after them; both calls only need to return.
    gJumpEntryMgr->goTo("nowhere");
    gJumpEntryMgr->accessRoute(10);
}

TEST_F(JumpEntryMgrTest, WithoutAGuildItsBossLeadsToTheGuildsOnceTheyAreOpen) {
    // Returns whether GuildScroll came up; an earlier one is removed first, so it cannot count.
    const auto says = [&](const std::string& text) {
        gSceneMgr->getScene().removeView<GuildScroll>();
        gJumpEntryMgr->goTo("guildBoss");
        game.pass(0.5s);
        EXPECT_EQ(game.text("prompt"), text);
        EXPECT_FALSE(gSceneMgr->getScene().getView<GuildBossActivity>());
        return bool(gSceneMgr->getScene().getView<GuildScroll>());
    };
    EXPECT_FALSE(says("Guilds open at lord level 11."));
    gLordMgr->setLordLv(11);
    EXPECT_TRUE(says("You need a guild for this. Choose one!"));
}

TEST_F(JumpEntryMgrTest, LimitedItemsAreSoldUpToTheVipLevel) {
    std::string offers;
    const BuyLimitedItem potion{.item = "PW2",
                                .callback = [&](bool vip) { offers += vip ? "vip " : "plain "; }};
    gJumpEntryMgr->accessRoute(7, potion);  // VIP 2, not running
    gVipMgr->refreshVipTime(100);
    // With seven bought there is still one to sell while VIP runs. The eighth, counted below, ends
    // the sale and adds nothing to the record.
    gLordMgr->stamina.countBoughtPotions("PW2", 7);
    gJumpEntryMgr->accessRoute(7, potion);
    EXPECT_EQ(offers, "plain vip ");
    gLordMgr->stamina.countBoughtPotions("PW2", 1);
    gJumpEntryMgr->accessRoute(7, potion);
    EXPECT_EQ(offers, "plain vip ");
    EXPECT_NE(game.tree().find("A higher VIP level"), std::string::npos);
}
