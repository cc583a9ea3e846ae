/*
 * Works through the developers' login screen: the account panel, the test panel and its buttons,
 * the register form, the taps on the version and the log viewer. The first test makes sure that a
 * player's build has none of these. Fields and buttons are reached by name, and the outcome is
 * read from the login requests, from gLoginMgr, from the log or from written files. Where a
 * setting shapes the screen itself, a test changes it first and then has the login built again.
 */
#include "base/LogFile.h"
#include "base/TemporaryFolder.h"
#include "core/DebugSwitches.h"
#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/MyApp.h"
#include "engine/Resources.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/login/LoginMgr.h"
#include "game/login/TestDeveloper.h"
#include "game/platform/Platform.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/sound/FakeKit.h"

#include <gmock/gmock.h>

#include <filesystem>

using testing::HasSubstr;
using testing::MatchesRegex;
using testing::Not;

namespace {

const TestDevice phone{.edition = "Russia", .system = "android"};

/// The register form writes into the folder that the game was started in: that must not be the project's.
struct StartedElsewhere {
    StartedElsewhere() {
        // Assets are found relative to the current folder, so the link must stand before the
        // folder is changed.
        std::filesystem::create_directory_symlink(project / "assets", folder / "assets");
        std::filesystem::current_path(folder.path());
    }
    // The body runs before the members are destroyed, so the temporary folder is no longer the
    // current one when it goes.
    ~StartedElsewhere() { std::filesystem::current_path(project); }

    // Initialised before the constructor's body, so it still holds the folder that the test was
    // started in.
    const std::filesystem::path project = std::filesystem::current_path();
    const TemporaryFolder folder;
};

// The screen on show was built with the old settings; going back to the login makes one with the
// new.
void showLoginAnew(TestGame& game) {
    gApp->returnToLogin();
    game.pass(1s);
}

}  // namespace

TEST(PlayersBuild, HasNoToolsOnItsLoginScreens) {
    for (const TestDevice& device :
         {TestDevice{"local", "windows", false}, TestDevice{"ZintGooglePlay", "android", false}}) {
        SCOPED_TRACE(device.edition);
        TestDeveloper game(device);
        // A panel code and a stored user give the tools every occasion to appear, so only the kind
        // of build can keep them away.
        gEdition->debugPanelCode = "123";
        game.store.set("lastUserId", "4711");
        showLoginAnew(game);
        if (game.has("btnClose")) game.tap("btnClose");              // of the server's news
        engine().touches().tap({engine().screen().width - 10, 10});  // clears a developer's screen
        EXPECT_EQ(game.text("gameName"), "Lorwick");
        EXPECT_TRUE(game.has("btnTryGame"));
        for (const char* tool :
             {"btnSearch", "hint", "account", "server", "switch", "btnRegister", "test payment"})
            EXPECT_FALSE(game.has(tool)) << tool;

        // In a developer's build the fifth tap shows ids and later ones change the channel. Here
        // seven taps must leave the whole tree and the channel as they were.
        const std::string screen = game.tree(), channel = gPlatform->getRomSetting().channelType;
        game.tapVersion(7);
        EXPECT_EQ(game.tree(), screen);
        EXPECT_EQ(gPlatform->getRomSetting().channelType, channel);
    }
}

TEST(DeveloperLogin, ATypedAccountLogsInAndIsThereAtTheNextStart) {
    TestDeveloper game;
    gEdition->debugPassword = "654321";
    showLoginAnew(game);
    EXPECT_EQ(game.typed("password"), "") << "without an account";
    game.fill("account", "ana");
    game.tap("btnLogin");
    EXPECT_TRUE(game.logins().empty()) << "without a password";

    gLocal->set(isQQSpace, 1);
    game.fill("password", "secret");
    // text() gives what the field shows, one star for each letter, while typed() gives what was
    // entered.
    EXPECT_EQ(game.text("password"), "******");
    game.tap("btnLogin");
    const auto sent = game.logins();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["uid"].text(), "ana");
    EXPECT_EQ(sent[0]["pw"].text(), "secret");
    // Only the register form sends this field.
    EXPECT_FALSE(sent[0].has("reg"));

    game.restart();
    EXPECT_EQ(game.typed("account"), "ana");
    EXPECT_EQ(game.typed("password"), "secret");
}

TEST(DeveloperLogin, TheServerFieldTakesTheNumberOfAMachineAndNothingElse) {
    TestDeveloper game;
    // The typed number is put behind this prefix to make the address of a machine.
    gEdition->localNetwork = "127.0.0.";
    game.fill("account", "ana");
    game.fill("password", "secret");
    game.tap("btnSearch");
    const auto logInAt = [&](const std::string& machine) {
        game.fill("server", machine);
        game.tap("btnLogin");
        game.pass(1s);
    };
    // None of these is a whole number from 0 to 255. In the one with the @, a URL would take the 7
    // for a user name and the rest for the host.
    for (const char* refused : {"256", "-1", "1.5", "7/x", "7@other.example", "x"}) logInAt(refused);
    gEdition->allowsPlainHttp = false;
    game.expectError("no address of a game server");
    // The number is valid, but the machine's address is plain http, which is switched off here, so
    // the login must end in the error.
    logInAt("7");
    // One look at the log covers all seven tries: nothing was asked, and no account was remembered
    // either.
    EXPECT_THAT(game.logged(), Not(HasSubstr("IndexAction.index")));
    EXPECT_EQ(gLoginMgr->getDefaultData().account, "");

    gEdition->allowsPlainHttp = true;
    logInAt("255");
    EXPECT_THAT(game.logged(), HasSubstr("http://127.0.0.255/index.php"));
    EXPECT_EQ(gLoginMgr->getDefaultData().server, "255");
    // An empty field means the usual server. This is the only login that reaches it, as the one
    // before went to machine 255.
    logInAt("");
    EXPECT_EQ(game.logins().size(), 1u) << "at the usual server";
}

TEST(DeveloperLogin, ASwitchIsTurnedOnByItsName) {
    TestDeveloper game;
    game.tap("btnSearch");
    game.fill("switch", "k4170");
    EXPECT_TRUE((*gDebug)["k4170"]);
    // Only the whole name counts; its first letter alone must not have turned on a switch.
    EXPECT_FALSE((*gDebug)["k"]);
}

TEST(DeveloperLogin, TheRegisterFormChecksWhatIsTypedAndNotesTheAccount) {
    const StartedElsewhere elsewhere;
    TestDeveloper game;
    game.tap("btnSearch");
    game.tap("btnRegister");
    game.fill("account", "ana");
    const auto submit = [&](const char* name, const char* password, const char* again) {
        game.fill("name", name);
        game.fill("password", password);
        game.fill("again", again);
        game.tap("btnSubmit");
    };
    // A missing name, a missing password and a repeat that differs in one capital are each refused
    // without a prompt.
    submit("", "secret", "secret");
    submit("Ana", "", "");
    submit("Ana", "secret", "secreT");
    EXPECT_FALSE(game.has("prompt"));
    // größe has five letters but takes seven bytes in UTF-8. It is refused, so letters are
    // counted; secret, with six, passes below.
    submit("Ana", "größe", "größe");
    EXPECT_EQ(game.text("prompt"), "the length of the password must be more than 6");
    EXPECT_TRUE(game.logins().empty());

    submit("Ana", "secret", "secret");
    const auto sent = game.logins();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["uid"].text(), "ana");
    EXPECT_EQ(sent[0]["name"].text(), "Ana");
    EXPECT_EQ(sent[0]["reg"].whole(), 1);
    EXPECT_EQ(gLoginMgr->getDefaultData().password, "secret");
    // The name is relative, so the file lands in the current folder, which this test has moved.
    EXPECT_EQ(files::read("userName.txt"), "\nana\n\n");
}

TEST(DeveloperLogin, TheWayBackFromTheRegisterFormLeadsToANewPanel) {
    TestDeveloper game;
    gEdition->debugPassword = "654321";
    gLoginMgr->setDefaultData({"ana", "secret", ""});
    // Never stored, so it must be gone when the panel is built anew and shows the stored ana
    // instead.
    game.fill("account", "half typed");
    game.tap("btnSearch");
    game.tap("btnRegister");
    engine().touches().tap({engine().screen().width - 10, 10});  // the corner that shows the panel
    game.tap("btnRandom");
    EXPECT_FALSE(game.has("accountPanel"));
    EXPECT_THAT(game.typed("account"), MatchesRegex("[a-z]{8}"));
    EXPECT_EQ(game.typed("name"), game.typed("account"));
    // Joined, the two fields are checked at once: each must hold the debug password.
    EXPECT_EQ(game.typed("password") + game.typed("again"), "654321654321");

    game.tap("btnBack");
    EXPECT_EQ(game.typed("account"), "ana");
    EXPECT_FALSE(game.has("testPanel"));
    game.tap("btnSearch");
    EXPECT_FALSE(game.has("btnTryGame"));
    // The stored account and password have filled the new panel, so one tap is enough to log in.
    game.tap("btnLogin");
    EXPECT_EQ(game.logins().size(), 1u);
}

TEST(DeveloperLogin, ButtonsTryThePhonesServicesAndNoTokenGetsIntoTheLog) {
    TestDeveloper game(phone);
    game.tap("btnSearch");
    const std::pair<const char*, const char*> tries[] = {
        {"Google signIn", "signIn"}, {"Google signOut", "signOut"}, {"test payment", "launchPurchaseFlow"}};
    for (const auto& [button, method] : tries) {
        // The empty answer is set before the tap, because the call is made during it.
        game.phone.answers[method] = {};
        game.tap(button);
        EXPECT_EQ(game.phone.calls.back().method, method);
    }
    // The payment comes last in the list, so this is what it was launched with.
    EXPECT_EQ(game.phone.calls.back().arguments[0].text(), "pku1");

    const std::string account = R"({"id": "f1", "displayName": "Ana", "userToken": "signed4711"})";
    game.phone.answers["loginFacebook"] = {};
    gEdition->localNetwork = "127.0.0.";
    game.fill("server", "7");  // doesn't count for this way in
    // Both buttons ask for the account, but only one request is expected after the two, so just
    // one of them logs in.
    for (const char* button : {"facebook access_token", "facebook sign in"}) {
        game.tap(button);
        // The first argument of the call is the number to report back under, so the answer finds
        // the callback that waits for it.
        game.phone.callBack(int(game.phone.calls.back().arguments[0].whole()), account);
        game.pass(0.2s);
    }
    const auto sent = game.logins();
    ASSERT_EQ(sent.size(), 1u);
    // The server gets the whole account text, token included, while the log may show only the id
    // and the name.
    EXPECT_EQ(sent[0]["uid"].text(), account);
    EXPECT_THAT(game.logged(), HasSubstr("f1, Ana"));
    EXPECT_THAT(game.logged(), Not(HasSubstr("signed4711")));
}

TEST(DeveloperLogin, WithAVoiceKitOneButtonEntersAndLeavesARoom) {
    TestDeveloper game;
    game.tap("btnSearch");
    EXPECT_FALSE(game.has("VOICE ENGINE"));

    gEdition->voiceKey = "key";
    auto kit = std::make_unique<FakeKit>();
    // Taken before the kit is moved away. The move only changes the owner, so the reference stays
    // good as long as the kit lives.
    const auto& rooms = kit->rooms;
    Services withVoice;
    withVoice.make<voiceEngine>(std::move(kit));
    // The screen is built again because the one on show was made without the key and the kit.
    gSceneMgr->loginGame();
    game.pass(1s);
    game.tap("btnSearch");
    // Each tap turns the state over: in, out and in again.
    for (const bool isInside : {true, false, true}) {
        game.tap("VOICE ENGINE");
        EXPECT_EQ(rooms.contains("morvath"), isInside);
    }
}

TEST(DeveloperLogin, TheFifthTapOnTheVersionShowsIdsToCopy) {
    TestDeveloper game(phone);
    game.tapVersion(5);
    EXPECT_FALSE(game.has("lordId")) << "no lord has played here";

    game.store.set("lastUserId", "4711");
    // The new screen counts from zero, so four taps must show nothing and one more brings the ids.
    showLoginAnew(game);
    game.tapVersion(4);
    EXPECT_FALSE(game.has("btnLog") || game.has("lordId") || game.has("deviceId"));
    game.tapVersion(1);
    EXPECT_NEAR(game.box("lordId").centre().x, engine().screen().width / 2, 1);
    game.phone.answers["copy2Clipboard"] = {};
    game.tap("lordId.btnCopy");
    EXPECT_EQ(game.phone.calls.back().arguments[0].text(), "4711");
    // This button copies the device's id; the one inside lordId copies the lord's.
    game.tap("btnCopy");
    EXPECT_EQ(game.phone.calls.back().arguments[0].text(), game.phone.id);
}

TEST(DeveloperLogin, FurtherTapsGoThroughTheChannelsAndTheLoginFollows) {
    TestDeveloper game;
    game.tap("btnSearch");
    game.tapVersion(5);
    EXPECT_TRUE(isChannel("Win32") && game.has("btnTryGame"));
    // The channels form a ring of three. After QQ comes the empty one again, so five taps cover
    // the ring and the way round.
    for (const char* channel : {"", "ZintGooglePlay", "QQ", "", "ZintGooglePlay"}) {
        game.tapVersion(1);
        EXPECT_EQ(gPlatform->getRomSetting().channelType, channel);
    }
    // The channel of the build is kept apart and doesn't move with the taps.
    EXPECT_EQ(gPlatform->getRomSetting().StaticChannelType, "Win32");
    EXPECT_FALSE(game.has("btnTryGame"));

    game.fill("password", "secret");
    game.tap("btnLogin");  // without an account: refused
    // at(0) throws if no request went out, so this checks the sending as well as the field.
    EXPECT_EQ(game.logins().at(0)["testserver"].whole(), 1);
    EXPECT_TRUE(game.has("btnGoogle"));

    showLoginAnew(game);
    EXPECT_TRUE(game.has("account")) << "the screen is still that of the build";
}

TEST(DeveloperLogin, TheLogViewerShowsTheEndOfTodaysLog) {
    TestDeveloper game;
    game.tapVersion(5);
    // Closed and flushed first, so that the log doesn't write into the file which is removed here
    // and filled by hand below.
    log::closeFile();
    log::flush();
    const std::string today = todaysLogFile(engine().writableFolder());
    files::remove(today);
    // With today's log gone, this file in the same folder must not be shown in its place.
    files::write(engine().writableFolder() + "/debug/network.txt", "another file");
    game.tap("btnLog");
    EXPECT_FALSE(game.has("logViewer"));

    std::string lines;
    for (int line = 1; line <= 5000; ++line) lines += text::of("line ", line, "\n");
    files::write(today, lines);
    game.tap("btnLog");
    const auto& shown = dynamic_cast<ScrollView&>(game.part("logLines")).content().children();
    ASSERT_EQ(shown.size(), 1001u);
    EXPECT_EQ(dynamic_cast<Label&>(*shown.back()).text(), "line 4000");
    EXPECT_EQ(dynamic_cast<Label&>(*shown.front()).text(), "line 5000");
    // The view opens at its end, with the newest line close to y = 0; the drag further down
    // carries it out of sight.
    EXPECT_NEAR(shown.front()->screenPosition().y, 9, 1);
    EXPECT_THROW(game.tap("btnLogin"), std::runtime_error) << "covered";
    game.drag("logLines", {0, -200});
    EXPECT_LT(shown.front()->screenPosition().y, -100);
    game.tap("btnLog");
    EXPECT_FALSE(game.has("logViewer"));
}

TEST(DeveloperLogin, TheTickedBoxGivesTheNextStartTheFilesOfTheHouse) {
    TestDeveloper game;
    const auto restartAndChoose = [&] {
        game.restart();
        game.tapVersion(5);
        game.tap("btnServer");
        game.pass(1s);
        game.tap("localFiles");
    };
    // Builds an edition folder with the project's local.json and the given private settings, and
    // returns the update server that readEdition settles on.
    const auto nextUpdateServer = [&](const char* settings) {
        const std::string app = engine().writableFolder() + "/app";
        files::write(app + "/editions/local.json", *files::read("assets/editions/local.json"));
        files::write(app + "/editions/private.json", settings);
        return readEdition(app, "local", "http://usual/", true).RES_SERVER_URL;
    };
    constexpr const char* house = R"({"localResServer": "http://house/"})";
    restartAndChoose();
    // The tick is an empty file that counts by being there. Without the file the read would give
    // no value, which isn't equal to empty text.
    EXPECT_EQ(files::read(engine().writableFolder() + "/__useLocalResURL"), "");
    EXPECT_EQ(nextUpdateServer(house), "http://house/");
    // The box is ticked, but the settings name no server of the house, so the usual one stays.
    EXPECT_EQ(nextUpdateServer("{}"), "http://usual/");
    restartAndChoose();  // finds it ticked
    // The second tap has taken the tick away, so the same settings now lead to the usual server.
    EXPECT_EQ(nextUpdateServer(house), "http://usual/");
}
