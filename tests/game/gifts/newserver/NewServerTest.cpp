// The events of a new server, played against the local server.

#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/newserver/NewServerActions.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/payment/ChargeMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

class NewServer : public testing::Test {
protected:
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    template <class Arguments>
    void open(const Arguments& arguments) {
        gSceneMgr->getScene().openView(arguments);
        game.pass(2s);
    }
    void look(const char* name) {
        if (const char* folder = std::getenv("NEW_SERVER_PICTURES"))
            game.savePicture(text::of(folder, "/", name, ".png"));
        expectSoundScreen(game);
    }
    template <class Action>
    Reply<Action> ask(const Action& action) {
        Reply<Action> received;
        gNetwork->request(scope, action, [&](const Reply<Action>& reply) { received = reply; });
        game.pass(1s);
        return received;
    }
    static GoalState stateOf(const char* kind, int number) {
        return gNewServerActivityMgr->getData().at(kind).list.at(number).fn.value();
    }
    bool isEnabled(const char* button) {
        return dynamic_cast<const QVButton&>(game.part(button)).isEnabled();
    }
    static double have(const char* item) { return gItemMgr->getItemById(item); }

    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(NewServer, AClaimInTheRaceLowersWhatOthersSeeAsLeft) {
    game.login("veteran");
    const auto castle = ask(ViewNewServer{}).answer.race.at(3);
    EXPECT_EQ(castle.list.at(1).fn, GoalState::Claimable);
    EXPECT_EQ(castle.list.at(2).fn, GoalState::NotReached);
    EXPECT_GT(castle.close_time, castle.last_time);
    const auto reply = ask(ClaimNewServerGoal{"3", 1});
    EXPECT_EQ(reply.answer.item_list, (Amounts<double>{{"MT4", 20}, {"MT2", 1000}}));
    EXPECT_FALSE(ask(ClaimNewServerGoal{"3", 1})) << "taken";
    EXPECT_FALSE(ask(ClaimNewServerGoal{"3", 2})) << "not reached";
    EXPECT_FALSE(ask(ClaimNewServerGoal{"6", 1})) << "the ranking still moves";

    game.restart();
    game.login();
    const auto seenByOther = ask(ViewNewServer{}).answer.race.at(3);
    EXPECT_EQ(seenByOther.list.at(1).get, castle.list.at(1).get + 1);
    EXPECT_EQ(seenByOther.list.at(1).fn, GoalState::NotReached);
}
