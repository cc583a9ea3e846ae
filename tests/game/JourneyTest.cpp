// One player sees the whole game, from the first tap on.

#include "game/Journey.h"

#include "game/Holdings.h"

#include <gtest/gtest.h>

#include <map>
#include <span>

namespace {

/// What the server knew, to which it can go back.
class KeptState {
public:
    // Copying an account copies just a reference to its state. Without the clones the kept state
    // would change along with the world.
    explicit KeptState(TestGame& game) {
        game.server.with([this](localserver::World& world) {
            accounts_ = world.accounts;
            for (auto& [token, account] : accounts_) account.state = account.state.clone();
            shared_ = world.shared.clone();
        });
    }
    // Hands over the kept data without cloning them again, so the server writes into them from
    // then on. One `KeptState` therefore serves for one return.
    void restore(TestGame& game) const {
        game.server.with([this](localserver::World& world) {
            world.accounts = accounts_;
            world.shared = shared_;
        });
    }

private:
    std::map<std::string, localserver::Account> accounts_;
    Data shared_;
};

struct JourneyTest : testing::Test {
    void comeBack() {
        // Disturbances that are still set are lifted first, so that they do not meet the new
        // login.
        game.server.calm();
        game.restart();
        journey.comeBack();
    }

    std::size_t requestsOf(const Journey::Step& step) { return game.server.received(step.request).size(); }
    void take(const Journey::Step& step) {
        // Earlier steps may have made the same request, so the step has to add to this number.
        const std::size_t before = requestsOf(step);
        (journey.*step.take)();
        EXPECT_GT(requestsOf(step), before) << step.request;
        expectClientEqualsServer(game);
    }

    TestDisplay display{960, 640, pixelsForPictures()};
    TestGame game{TestDevice{.developerTools = false}};
    // Keeps a reference to `game`, which must therefore be declared before it.
    Journey journey{game};
};

}  // namespace

TEST_F(JourneyTest, ABeginnerReachesEveryPartOfTheGameAndFindsAllAgain) {
    for (const Journey::Step& step : Journey::steps) {
        SCOPED_TRACE(step.name);
        ASSERT_NO_FATAL_FAILURE(take(step));
    }
    ASSERT_NO_FATAL_FAILURE(journey.finishMainTasks());
    const Holdings before = holdingsOfClient();
    comeBack();
    EXPECT_EQ(differenceOf(before, holdingsOfClient()), "") << "before | after a new login";
}

TEST_F(JourneyTest, GoesOnWhenAnswersAreLostAndTheGateIsCut) {
    for (const Journey::Step& step : Journey::steps) {
        SCOPED_TRACE(step.name);
        game.server.upset(step.request, {.cut = true});
        // Looks after each tap whether the request has arrived, and drops the connections once per
        // step, at the first such tap.
        journey.afterTap = [&, asked = requestsOf(step), isCut = false]() mutable {
            if (!isCut && requestsOf(step) > asked) game.server.dropConnections(), isCut = true;
        };
        ASSERT_NO_FATAL_FAILURE(take(step));
        // The next step must not begin without a connection. It waits up to 60 s for one.
        for (int seconds = 0; seconds < 60 && game.server.clientsAtGate() == 0; ++seconds) game.pass(1s);
    }
}

/// The server has done what was asked, and the program ends before it hears of it.
TEST_F(JourneyTest, FindsWhatWasPaidForWhenTheProgramWasKilledAtAStep) {
    struct Killed {};
    // Taken undisturbed, because `comeBack()` needs a player who already has his city.
    ASSERT_NO_FATAL_FAILURE(take(Journey::steps.front()));
    for (const Journey::Step& step : std::span(Journey::steps).subspan(1)) {
        SCOPED_TRACE(step.name);
        // Kept before the step, so that it can be taken once more in the ordinary way.
        const KeptState before(game);
        // The server does the work at once but answers far later than the next tap ends.
        game.server.upset(step.request, {.late = 60});
        journey.afterTap = [&, asked = requestsOf(step)] {
            if (requestsOf(step) > asked) throw Killed{};
        };
        EXPECT_THROW((journey.*step.take)(), Killed);
        // Must be cleared, or the same hook would end the second try as well.
        journey.afterTap = {};
        const Holdings paid = holdingsOfServer(game);
        comeBack();
        EXPECT_EQ(differenceOf(paid, holdingsOfClient()), "") << "when killed | after the login";

        // The client logs in after the server has gone back, so both start the second try from the
        // same state.
        before.restore(game);
        comeBack();
        ASSERT_NO_FATAL_FAILURE(take(step));
    }
}
