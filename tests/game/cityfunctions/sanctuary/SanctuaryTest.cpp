/*
 * Sends the lord and the soldiers into hiding and checks that they are away until they are called
 * back or their time ends. Both tests remember atHome() first, hide everybody through the screens,
 * and compare with the remembered text at the end. The first goes through a restart, a refusal and
 * a recall; the second just lets the clock run.
 */
#include "game/army/TestArmy.h"
#include "game/world/orders/ArmyDraft.h"

#include <gtest/gtest.h>

namespace {

constexpr int sanctuary = 9;  ///< its slot

/// Who could march: soldiers, and "+" with the lord.
std::string atHome() {
    const ArmyDraft draft({});
    int soldiers = 0;
    for (const ArmyDraft::Kind& kind : draft.soldiers()) soldiers += kind.usable;
    // With 400 soldiers and the lord this gives "400+". A plain "0" therefore means that both the
    // soldiers and the lord are away.
    return text::of(soldiers, draft.canTakeLord() ? "+" : "");
}

void hideEverybody(TestArmy& game, const std::string& duration) {
    game.tapBuilding(sanctuary);
    game.click(duration + ".CheckBox1");
    game.click("confirmBtn");
    game.click("btnQuick");
    game.click("company.lord");
    game.click("btnMarch");
}

}  // namespace

TEST(Sanctuary, HidesLordAndSoldiersUntilTheyAreCalled) {
    TestArmy game;
    const std::string before = atHome();
    game.tapBuilding(sanctuary);
    expectSoundScreen(game);
    game.click("duration4.CheckBox1");
    game.click("confirmBtn");
    EXPECT_TRUE(game.has("confirmBtn")) << "no time is chosen";
    game.click("btnClose");

    hideEverybody(game, "duration3");
    EXPECT_EQ(atHome(), "0");
    // After a restart the client has to learn from the server who is hidden.
    game.restart();
    game.login();
    EXPECT_EQ(atHome(), "0");
    game.click("INCREASE");
    EXPECT_EQ(game.text("HIDE_CAVE.desc"), "400 soldiers are hidden.");
    game.click("HIDE_CAVE.btnUse");
    expectSoundScreen(game);
    game.click("btnGetInfo");
    expectSoundScreen(game);
    game.click("frame.btnClose");
    // The refusal meets one request: the first recall fails and leaves the button, the second goes
    // through.
    game.server.upset("Shelter_Soldiers_GoBack", {.refusal = "word_notAllowed"});
    game.click("btnRecall");
    EXPECT_TRUE(game.has("btnRecall"));
    game.click("btnRecall");
    EXPECT_FALSE(game.has("btnRecall"));
    EXPECT_EQ(atHome(), before);
}

TEST(Sanctuary, LetsThemGoAtTheEnd) {
    TestArmy game;
    const std::string before = atHome();
    hideEverybody(game, "duration1");
    game.tapBuilding(sanctuary);
    EXPECT_TRUE(game.has("btnRecall"));
    // One second more than half an hour, which is past the end of duration1.
    game.clock.pass(1801);
    game.pass(2s);
    EXPECT_EQ(atHome(), before);
    EXPECT_FALSE(game.has("btnRecall"));
    game.tapBuilding(sanctuary);
    EXPECT_TRUE(game.has("duration1")) << "they can hide again";
}
