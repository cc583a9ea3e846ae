/*
 * Walks through the embassy's screens as a player does, entering by the building's ring and
 * answering the questions that follow. Reinforcements and a stationed lord's force have separate
 * screens but share one marker over the building, which goes only when both have left. The older
 * screens are opened directly with their arguments, so they are also tried with a slot where
 * nothing stands.
 */
#include "game/army/TestArmy.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"

#include <gtest/gtest.h>

namespace {

constexpr int embassy = 21;  ///< its slot

// Each visit starts at the building: the tap brings up its ring, and the press chooses the screen.
void enter(TestArmy& game, const char* button) {
    game.tapBuilding(embassy);
    game.press(button);
}

}  // namespace

TEST(EmbassyScreens, BothForcesAreSentHome) {
    TestArmy game("veteran");
    EXPECT_TRUE(game.isOver(embassy, "army")) << "the login tells of them";
    enter(game, "refinforce");
    expectSoundScreen(game);
    EXPECT_EQ(game.text("capacity"), "Soldiers in your embassy: 730/1000");
    game.click("btnSendHome");
    game.click("btn1");
    EXPECT_EQ(game.text("capacity"), "Soldiers in your embassy: 0/1000");
    EXPECT_FALSE(game.has("btnSendHome"));
    expectSoundScreen(game);
    game.click("btnClose");

    enter(game, "station");
    expectSoundScreen(game);
    EXPECT_EQ(game.text("lordName"), "Ysolde");
    game.click("btnSendHome");
    EXPECT_FALSE(game.has("ScrollView")) << "the screen closes before its question is answered";
    // The station screen has already closed, so this button belongs to the question. Closing it
    // sends nobody home, and the next visit has to ask again.
    game.click("btnClose");
    EXPECT_TRUE(game.isOver(embassy, "army")) << "the question was not";
    enter(game, "station");
    game.click("btnSendHome");
    game.click("btn1");
    EXPECT_FALSE(game.isOver(embassy, "army"));
    enter(game, "station");
    EXPECT_FALSE(game.has("lordName")) << "he has gone with his force";
    EXPECT_FALSE(game.has("btnSendHome"));
    expectSoundScreen(game);
}

TEST(EmbassyScreens, OnlyMembersReinforceEachOther) {
    TestArmy game("veteran");
    // Both messages are listened for, so the one heard tells which way the same button led.
    // Without a guild it is the guild list, and after joining it is the members.
    game.hear<SHOW_GUILD_MEMBER_VIEW, SHOW_GUILD_LIST_VIEW>();
    enter(game, "refinforce");
    game.click("btnReinforce");
    EXPECT_EQ(game.heard(), "SHOW_GUILD_LIST_VIEW");
    EXPECT_TRUE(gSceneMgr->getScene().getView<GuildJoinGoods>());
    gSceneMgr->enterMainCity();
    game.pass(2s);

    joinGuild(game);
    game.hear<SHOW_GUILD_MEMBER_VIEW, SHOW_GUILD_LIST_VIEW>();
    enter(game, "refinforce");
    game.click("btnReinforce");
    EXPECT_EQ(game.heard(), "SHOW_GUILD_MEMBER_VIEW");
}

TEST(EmbassyScreens, OlderScreensNeedTheirBuilding) {
    TestArmy game;
    // No building stands in this slot, and both older screens must then stay without their
    // content.
    constexpr int freeSlot = 999;
    for (const ViewArguments& screen : {ViewArguments(OlderEmbassy{{.id = "B18", .build_idu = freeSlot}}),
                                        ViewArguments(OlderWatchTower{.build_idu = freeSlot})}) {
        game.open(screen);
        EXPECT_FALSE(game.has("column")) << screen.name();
    }
}

TEST(EmbassyScreens, TheOlderOnesAlsoRaiseTheEmbassyAndDismissSoldiers) {
    TestArmy game("veteran");
    game.open(OlderEmbassy{{.id = "B18", .lv = 2, .build_idu = embassy}, OlderEmbassy::Shows::Upgrade});
    expectSoundScreen(game);
    // The level is read from the building itself and not from the arguments, so the comparison
    // shows that the building was really raised.
    const int before = TestArmy::on(embassy).build_lv();
    game.click("btnUpgradeNow");
    game.click("btn1");
    EXPECT_EQ(TestArmy::on(embassy).build_lv(), before + 1);
    EXPECT_FALSE(game.has("btnUpgradeNow"));

    game.open(ReinforceTip{FireSoldier{.id = "S1", .num = 12}});
    expectSoundScreen(game);
    game.click("btnFire");
    // The 12 given to the tip must reach the server unchanged as the number of soldiers to
    // dismiss.
    EXPECT_EQ(game.lastSent("FIRE_SOLDIER")["num_soldier"].whole(), 12);
    EXPECT_FALSE(game.has("btnFire"));
}
