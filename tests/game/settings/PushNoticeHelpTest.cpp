/*
 * Checks which notices reach the phone when a kind of push notice is switched, announced or
 * cancelled. Questions about running queues and trainings are answered by the fixture in place of
 * the game, and the phone records the calls. taken() turns these calls into short lines with times
 * relative to the start of the test.
 */
#include "game/settings/PushNoticeHelp.h"

#include "base/Json.h"
#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/CityMessages.h"
#include "game/settings/SettingsMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

class PushNoticeHelpTest : public testing::Test {
protected:
    PushNoticeHelpTest() {
        game.login();
        game.phone.kind = "android";
        gPushNotices->isOpen = true;
        // Queues 1 and 2 end in the future and queue 3 ended a second ago, so a correct schedule
        // has two notices.
        gQuestions->answer<BuildQueueEnds>(scope, [this](const auto&) {
            return std::map<int, double>{{1, now + 60}, {2, now + 90}, {3, now - 1}};
        });
    }

    /// "method tag seconds-from-now", one a line.
    std::string taken() {
        // Exchanging the list for an empty one makes a check see just the calls since the previous
        // taken().
        std::string all;
        for (const PhoneCall& call : std::exchange(game.phone.calls, {})) {
            const Data notice = readJson(call.arguments[0].text()).data;
            all += call.method + " " + notice["tag"].text();
            // A cancellation carries no time, so its line ends after the tag, as in "cancelNotice
            // -1".
            if (notice.has("tip_time"))
                all += " " + std::to_string(notice["tip_time"].whole() - std::llround(now));
            all += "\n";
        }
        return all;
    }

    TestGame game;
    // Declared after game, so it is destroyed before it.
    Scope scope;
    double now = getServerTime();
};

}  // namespace

TEST_F(PushNoticeHelpTest, ASwitchSchedulesAndCancelsItsKind) {
    gSceneMgr->getScene().openView(Settings{"notices"});
    game.pass(0.5s);
    expectSoundScreen(game);
    game.tap("notice_2.knob");
    // A notice comes five seconds after its queue ends: 60 gives 65 and 90 gives 95. The game time
    // that has passed doesn't matter, since now stays as it was at construction.
    EXPECT_EQ(taken(), "pushNotice 1 65\npushNotice 2 95\n") << "the third queue has ended";
    tell(PushNotice{PN_ID::BUILD_FREE, 2});
    EXPECT_EQ(taken(), "pushNotice 2 95\n");
    game.pass(1s);
    game.tap("notice_2.knob");
    EXPECT_EQ(taken(), "cancelNotice -1\n");
    tell(PushNotice{PN_ID::BUILD_FREE});
    EXPECT_EQ(taken(), "");
}

TEST_F(PushNoticeHelpTest, TrainingsNameTheirSoldiers) {
    gQuestions->answer<TrainingSoldiers>(scope, [](const auto&) {
        return TrainingSoldiers::Answer{{"S3", 120}};
    });
    gSystemSetting->setPnStateById(PN_ID::SOLDIER_RECRUIT, true);
    // Stops here if there is no call, because the next line reads the first one.
    ASSERT_EQ(game.phone.calls.size(), 1u);
    const Data notice = readJson(game.phone.calls[0].arguments[0].text()).data;
    EXPECT_EQ(notice["tag"].whole(), 3);
    EXPECT_NE(notice["tips"].text().find("training is over"), std::string::npos);
}

TEST_F(PushNoticeHelpTest, WithoutTheFunctionNothingReachesThePhone) {
    // With isOpen false, neither the switch nor the wish to cancel leads to a call.
    gPushNotices->isOpen = false;
    gSystemSetting->setPnStateById(PN_ID::BUILD_FREE, true);
    tell(CancelAllNotices{});
    EXPECT_EQ(taken(), "");
}
