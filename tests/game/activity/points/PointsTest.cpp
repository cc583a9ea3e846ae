/*
 * Checks the points event from the arithmetic of its progress bar to the mails that bring its
 * rewards. The game tests book slain monsters directly on the local server, let the client ask for
 * the event and then read either the screen, the client's last answer or the server's mailbox.
 * Points, thresholds and periods are those of the real tables, so the expected numbers change with
 * them.
 */
#include "base/Json.h"
#include "base/Tables.h"
#include "engine/widgets/Bar.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/points/HSingleActivityCommand.h"
#include "game/activity/points/PointsMessages.h"
#include "game/activity/points/PointsProgress.h"
#include "localserver/Actions.h"
#include "localserver/mail/MailBox.h"
#include "localserver/task/Deeds.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(PointsProgress, ASegmentShowsTheShareOfItsOwnThreshold) {
    Tables tables({"assets/config"});
    const PointsPeriodRow& period = *personal_activity_reward::getConfigByTypeId(1, 1);
    // The marks are 5000, 25000 and 120000. A segment shows scores / its own mark, but stays 0
    // until the mark before it is passed: 20000 gives 20000 / 25000 = 0.8, while exactly 5000
    // still gives 0. The points needed run to the next mark and are 0 beyond the last.
    const struct {
        double scores, needed;
        std::array<float, 3> shares;
    } cases[] = {
        {0, 5000, {0, 0, 0}},        {3000, 2000, {0.6f, 0, 0}}, {5000, 20000, {1, 0, 0}},
        {20000, 5000, {1, 0.8f, 0}}, {25000, 95000, {1, 1, 0}},  {120000, 0, {1, 1, 1}},
        {500000, 0, {1, 1, 1}},
    };
    for (const auto& [scores, needed, shares] : cases) {
        const PointsProgress progress(scores, period);
        EXPECT_EQ(progress.needed, needed) << scores;
        EXPECT_THAT(progress.shares, testing::Pointwise(testing::FloatEq(), shares)) << scores;
    }
    EXPECT_EQ(personal_activity_reward::getConfigByTypeId(9, 1), nullptr);
    // There are five periods, so the sixth has no row.
    EXPECT_EQ(personal_activity_reward::getConfigByTypeId(1, 6), nullptr);
}

namespace {

class PointsGame : public testing::Test {
protected:
    /// Points come today for monsters, at 400 for one of the first level.
    PointsGame() {
        game.login();
        // 50 monsters at 400 make the 20000 points that the tests count on. They are booked before
        // the view opens, so that its first answer holds them.
        slay(50);
        _GSN(SHOW_SINGLEACTIVITYVIEW{});
        game.pass(1s);
    }
    void slay(int monsters) {
        game.server.with([&](localserver::World& world) {
            // The last argument swallows whatever the server would send to the client, which
            // therefore learns of the points only when it asks.
            localserver::Caller caller{world, game.clock.now(), &world.accounts.begin()->second,
                                       [](auto&&...) {}};
            countDeed(caller, localserver::deed::monsterSlain, monsters, "1");
        });
    }
    // Returns what is filled into the title of each system mail with this title key, as JSON such
    // as "[1]".
    std::vector<std::string> titlesOfMails(const char* title = "points_mail_title") {
        std::vector<std::string> titles;
        game.server.with([&](localserver::World& world) {
            const localserver::Caller caller{world, game.clock.now(), &world.accounts.begin()->second};
            for (const Data& mail : localserver::mailsIn(caller, localserver::mailList::system).values())
                if (mail["preview2"]["key"].text() == title)
                    titles.push_back(writeJson(mail["preview2"]["replace"]));
        });
        return titles;
    }
    const Single_Activity::Answer& event() { return _GPHC<HSingleActivityCommand>()->getData(); }

    TestGame game;
};

}  // namespace

TEST_F(PointsGame, ThePlayerSeesHisPhasesTheirSourcesAndTheRewardsOfTheRanks) {
    EXPECT_EQ(game.text("points"), "20000");
    EXPECT_EQ(game.text("needed"), "5000");
    EXPECT_FLOAT_EQ(dynamic_cast<Bar&>(game.part("phase2")).share(), 0.8f);
    EXPECT_EQ(game.text("target3"), "120000");

    game.tap("btnRank");
    game.pass(1s);
    EXPECT_TRUE(game.has("rank1.reward_D"));
    EXPECT_EQ(game.text("rank4.range"), "4-10");
    expectSoundScreen(game);
}

TEST_F(PointsGame, WhenThePeriodEndsTheScreenAsksForTheNextOne) {
    // A copy, to be compared with the answer that replaces it.
    const auto first = event();
    // Stops one second before the end, so the period runs out during the pass and the open screen
    // has to ask by itself.
    game.clock.pass(first.endTime - game.clock.now() - 1);
    game.pass(4s);
    // The periods go round: 3 is followed by 4, and 5 by 1.
    EXPECT_EQ(event().rewardID, first.rewardID % 5 + 1);
    EXPECT_GT(event().endTime, first.endTime);
    EXPECT_EQ(event().scores, 0);
    expectSoundScreen(game);
}

TEST_F(PointsGame, EachMarkAndThePlaceAtTheEndBringTheirRewardsOnceByMail) {
    EXPECT_THAT(titlesOfMails(), testing::ElementsAre("[1]"));
    // 250 more monsters make 300 in all, and 300 * 400 reaches the last mark of 120000 exactly.
    slay(250);
    const auto look = [this] {
        _GPHP<HSingleActivityProxy>()->singleActivityMassage();
        game.pass(1s);
    };
    look();
    EXPECT_THAT(titlesOfMails(), testing::UnorderedElementsAre("[1]", "[2]", "[3]"));
    EXPECT_THAT(titlesOfMails("points_rank_mail_title"), testing::IsEmpty());
    // The first day ends the period and brings the mail for the rank; the second shows that it
    // isn't sent again.
    for (int day = 0; day < 2; ++day) {
        game.clock.pass(86400);
        look();
        EXPECT_THAT(titlesOfMails("points_rank_mail_title"), testing::ElementsAre("[4]"));
    }
}
