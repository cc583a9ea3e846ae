/*
 * Checks the timing of the wheel by numbers and then plays draws on its page. The won item is
 * counted as soon as the server answers, while the light is still turning, so the amount owned is
 * compared before and after the stop, and again after a restart. Draws are collected from the
 * drawn signal, which tells the test the winning place and the items.
 */
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/hunt/TreasureHunt.h"
#include "game/guild/hunt/views/GuildDailyActivityView.h"
#include "game/items/UserItemMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/rewards/RewardMessages.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

/// Stands in for the store, whose page it is.
class Frame : public QVCommonFrame {
public:
    Frame() : QVCommonFrame({.style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override { content().make<GuildDailyActivityView>(); }
};

// Looks at the first item of the draw only, which is enough to see when it is counted.
double ownedOf(const Lottery::Answer& draw) { return gUser->getItem(draw.item_list.front().first); }

}  // namespace

TEST(TreasureHunt, TheLightTurnsSevenTimesAndSlowsDownToTheWonPlace) {
    // There is one wait for each step of the light: seven turns of 12 places and 5 more to the won
    // one, 7 * 12 + 5 = 89. The waits shrink to 0.05 s in the middle, grow again near the end, and
    // the last takes a full second.
    const std::vector<float> waits = TreasureHunt::waits(12, 5);
    ASSERT_EQ(waits.size(), 89u);
    EXPECT_NEAR(waits.front(), 0.667, 0.001);
    EXPECT_NEAR(waits[40], 0.05, 0.001);
    EXPECT_NEAR(waits[81], 0.075, 0.001);
    EXPECT_EQ(waits.back(), 1);
}

TEST(TreasureHunt, AMemberWinsWhatTheWheelStopsAtAndKeepsItWhenHeLeavesBefore) {
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    game.login();
    joinGuild(game);
    auto& store = showDialog(std::make_unique<Frame>());
    game.pass(1s);
    EXPECT_EQ(game.text("draws"), "0/5");

    Scope scope;
    std::vector<Lottery::Answer> draws;
    gTreasureHunt->drawn.connect(scope, [&](const Lottery::Answer& draw) { draws.push_back(draw); });
    game.tap("btnDraw");
    game.pass(0.5s);
    game.tap("btnDraw");  // does nothing now
    game.pass(2s);
    ASSERT_EQ(draws.size(), 1u);
    EXPECT_EQ(game.text("honor"), "80");
    const double owned = ownedOf(draws[0]);
    game.pass(8s);
    EXPECT_TRUE(game.has(text::of("place", draws[0].index, ".won")));
    EXPECT_TRUE(gSceneMgr->getScene().getView<GainReward>());
    EXPECT_EQ(ownedOf(draws[0]), owned) << "counted with the answer";
    game.pass(4s);
    expectSoundScreen(game, "hunt");

    game.tap("btnDraw");
    game.pass(1s);
    // The page closes one second into the turning, so the prize can't depend on the light reaching
    // its place.
    store.onClose();
    game.pass(1s);
    ASSERT_EQ(draws.size(), 2u);
    const double kept = ownedOf(draws[1]);
    // After the restart the amount comes from the server again, which shows that the item was kept
    // there too.
    game.restart();
    game.login();
    EXPECT_EQ(ownedOf(draws[1]), kept);

    game.server.with([](localserver::World& world) {
        // Five draws of five are used up, so the next one is refused.
        for (auto& [token, account] : world.accounts) account.state["more"]["guild"]["hunt"].set("num", 5);
    });
    gTreasureHunt->view();
    game.pass(0.5s);
    gTreasureHunt->draw();
    game.pass(0.1s);
    EXPECT_EQ(game.text("prompt"), "You have no draws left today.");
}
