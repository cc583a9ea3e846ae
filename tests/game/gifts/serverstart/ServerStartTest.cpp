// The rewards of a new server's first days. The local server has opened six days ago.

#include "game/gifts/serverstart/ServerStartMgr.h"

#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/items/UserItemMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

// Every test starts logged in. The scope, to which a test binds its listener, is declared after
// the game and is therefore destroyed before it.
class ServerStart : public testing::Test {
protected:
    ServerStart() { game.login(); }
    void look(const char* name) { expectSoundScreen(game, name); }
    // Checks the screen as well, so every opening in a test must show the same picture of the
    // activity.
    void open() {
        gSceneMgr->getScene().openView(ActivitySets{"SERVER_START"});
        game.pass(2s);
        look("serverStart");
    }
    // The cast to a reference throws if the part is no QVButton, so a changed widget can't pass
    // for a disabled button.
    bool isEnabled(const char* button) { return dynamic_cast<QVButton&>(game.part(button)).isEnabled(); }

    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(ServerStart, ARewardWaitsOnItsDayAndComesOnce) {
    const double diamonds = gUser->getItem("D"), stamina = gItemMgr->getItemById("PW2");
    EXPECT_EQ(gServerStartMgr->waiting.get(), 1);
    open();
    EXPECT_EQ(game.text("serverDay"), "Day 7 of this server");
    EXPECT_FALSE(isEnabled("reward2.button"));
    game.tap("reward1.button");
    game.pass(5s);
    // Compares with the amounts read before the claim. Run again after the restart, it shows that
    // the reward was kept and not given twice.
    const auto expectReward = [&] {
        EXPECT_EQ(gUser->getItem("D"), diamonds + 50);
        EXPECT_EQ(gItemMgr->getItemById("PW2"), stamina + 2);
        EXPECT_EQ(gServerStartMgr->info().list->at(1), ServerStartState::Taken);
        EXPECT_EQ(gServerStartMgr->waiting.get(), 0);
    };
    expectReward();
    game.restart();
    game.login();
    expectReward();

    // A week after day 7 is day 14, when the second reward can be claimed; a further week makes it
    // day 21, past its end.
    constexpr double week = 7 * 86400;
    game.clock.pass(week);
    game.pass(1s);
    EXPECT_EQ(gServerStartMgr->waiting.get(), 1) << "the next one, before anybody has told it";
    open();
    EXPECT_TRUE(game.has("reward1.taken"));
    EXPECT_TRUE(isEnabled("reward2.button"));
    game.clock.pass(week);
    gServerStartMgr->getUserData();
    game.pass(1s);
    EXPECT_TRUE(game.has("reward2.expired"));
}

TEST_F(ServerStart, AClaimThatFailsBringsTheButtonBack) {
    open();
    std::vector<ServerStartState> states;
    // Notes the state at every change, so that the test sees the way there and back and not just
    // the final state.
    gServerStartMgr->changed.connect(scope, [&] { states.push_back(gServerStartMgr->info().list->at(1)); });
    // The status 500 is set for three requests, so up to two repeats by the client would fail as
    // well.
    for (const auto& [trouble, times] :
         {std::pair{localserver::Trouble{.refusal = "word_notAllowed"}, 1}, {{.status = 500}, 3}}) {
        game.server.upset("FeedAction.getNewServerReward", trouble, times);
        game.tap("reward1.button");
        game.pass(1s);
        // The exchange empties the list for the next round. The reward counts as taken at once and
        // turns claimable again when the claim has failed.
        EXPECT_THAT(std::exchange(states, {}),
                    ElementsAre(ServerStartState::Taken, ServerStartState::Claimable));
        EXPECT_TRUE(isEnabled("reward1.button"));
        EXPECT_TRUE(game.has("reward1.timeLeft"));
    }
}
