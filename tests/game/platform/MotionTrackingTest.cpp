// What reaches the tracking services, by edition.

#include "base/Json.h"
#include "core/Edition.h"
#include "core/SystemSetting.h"
#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/platform/PlatformMessages.h"

#include <gtest/gtest.h>

namespace {

class MotionTrackingTest : public testing::Test {
protected:
    // Tells the operation on the given system and channel and returns the phone calls it caused,
    // one a line: object, method, arguments. An argument that is a map is shortened to its
    // eventName.
    template <class Operation>
    std::string report(const char* system, const char* channel, const Operation& operation) {
        game.phone.kind = system;
        gEdition->GAME_CHANNEL = channel;
        // Drops what the start of the game or an earlier report has called, so that the result
        // belongs to this operation alone.
        game.phone.calls.clear();
        tell(operation);
        std::string calls;
        for (const PhoneCall& call : game.phone.calls) {
            calls += call.object + "." + call.method;
            for (const Data& argument : call.arguments)
                calls += " " + (argument.isMap() ? argument["eventName"].text() : argument.text());
            calls += "\n";
        }
        return calls;
    }

    TestGame game;
};

}  // namespace

TEST_F(MotionTrackingTest, LevelsCountFromFifteenExceptInRussia) {
    EXPECT_EQ(report("android", "ZintGooglePlay", SetLevel{14}), "");
    // The first level that counts here; 14 gives nothing. The same event goes to another object
    // and method on iOS, so both spellings are checked.
    EXPECT_EQ(report("android", "ZintGooglePlay", SetLevel{15}), "pluginFaceBook.logFacebookEvent 15\n");
    EXPECT_EQ(report("ios", "IOS", SetLevel{15}), "pluginFacebook.onEvent 15\n");
    EXPECT_EQ(report("windows", "Win32", SetLevel{15}), "");
    // The channel alone is not enough: the phone must be one that has the plugin as well.
    EXPECT_EQ(report("windows", "ZintGooglePlay", SetLevel{15}), "");
    // Level 2 is already told here, and to three services, each with the same name and label.
    EXPECT_EQ(report("android", "Russia", SetLevel{2}),
              "pluginGoogleAnalytics.googleAnalyticsEvent ET_Level LVL2 {\"level\":\"2\"}\n"
              "pluginFaceBook.facebookEvent ET_Level LVL2 {\"level\":\"2\"}\n"
              "pluginAdjust.adjustEvent ET_Level LVL2 {\"level\":\"2\"}\n");
}

TEST_F(MotionTrackingTest, OnlyTheFirstLoginsAreNumbered) {
    const auto numbered = [this](const auto& operation) {
        return report("android", "Russia", operation).find("LoginIndex") != std::string::npos;
    };
    EXPECT_TRUE(numbered(ClickLoginButton{}));
    // Clicks and accounts share one count: these two use it up, so the third report below has no
    // number, although its kind was numbered before.
    EXPECT_TRUE(numbered(SetAccount{.uid = "1", .level = 3}));
    EXPECT_FALSE(numbered(ClickLoginButton{}));
    game.restart();
    // Read after a restart, so the count has been saved with the settings. A new start of the game
    // does not number logins from the beginning.
    EXPECT_EQ(gSystemSetting->get(setting::loginIndex), 2);
}

TEST_F(MotionTrackingTest, ACrashIsReportedWithoutSecrets) {
    game.phone.kind = "android";
    // The kind of phone is set before this, so that the game starts up as on Android and listens
    // for its crashes.
    game.restart();
    game.phone.raise("ANDROID_CRASH", "at login?access_token=4711&uid=1");
    game.pass(1s);
    const auto reports = game.server.received("ClientAction.setClientData");
    // Stops the test if no report came, since the next line reads the first one.
    ASSERT_EQ(reports.size(), 1u);
    // Searches the whole message as JSON, so the token may not turn up in any of its fields.
    EXPECT_EQ(writeJson(reports[0]).find("4711"), std::string::npos);
}
