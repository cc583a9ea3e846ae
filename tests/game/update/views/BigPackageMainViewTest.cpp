/*
 * Plays the big package's download view inside a whole simulated game: a test server holds the
 * files, game.pass moves the clock, and taps and label texts stand in for the player. The fixture
 * brings the game past boot and login; a test then upsets single paths on the server and works the
 * download button, which fetches, resumes or collects the reward depending on what is already
 * here. Request counts are checked beside the labels, since a file fetched twice could look the
 * same on the screen.
 */
#include "game/update/views/BigPackageMainView.h"

#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/SoundScreen.h"
#include "game/activity/ActivityMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/platform/ShieldMgr.h"
#include "game/update/TestUpdate.h"
#include "game/update/Updater.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// The full package has three files, each of 100 KB; the last is served packed.
struct BigPackageTest : testing::Test {
    // The files are offered before any time passes, because the start already asks for
    // version.json. gSceneMgr can still be null during boot, hence the pointer test before
    // hasScene.
    BigPackageTest() {
        for (const std::string name : {"a.png", "b.png", "c.json"})
            update.put("full/" + name, std::string(100 * 1024, name[0]));
        update.offer();
        game.pass(3s);
        while (!gSceneMgr || !gSceneMgr->hasScene()) game.pass(0.1s);
        game.login();
    }
    void open() {
        gSceneMgr->getScene().openView(BigPackageMain{});
        game.pass(1s);
    }
    void press() {
        game.tap("btnDownload");
        game.pass(0.5s);
    }
    std::size_t requests(const std::string& file) { return update.requests("res/BigPackage/" + file); }

    TestGame game{TestGame::Begin::AtBoot, {.edition = "ZintGooglePlay", .system = "android"}};
    TestUpdate update{game};
};

}  // namespace

TEST_F(BigPackageTest, IsStartedByHandPausedAndResumedOnAnotherVisit) {
    // Ten pieces keep b.png under way when the pause is tapped half a second after the start.
    game.server.upset("res/BigPackage/b.png", {.pieces = 10});
    game.tap("DOWNLOAD_REWARD");
    game.pass(1s);
    press();
    EXPECT_EQ(game.text("labelFile"), _T("download_tips7", "b.png").text);
    game.tap("btnPause");
    game.pass(0.5s);
    EXPECT_FALSE(game.has("btnPause")) << "although the file goes on arriving";
    game.tap("btnClose");
    EXPECT_EQ(game.text("prompt"), _T("download_tips8").text);
    // Pausing lets the file under way finish but begins no other: after 5s c.json is still
    // unasked, and the single request for b.png further down shows that its first delivery was
    // kept.
    game.pass(5s);
    EXPECT_EQ(requests("c.json"), 0u);

    open();
    press();
    EXPECT_EQ(requests("b.png"), 1u);
    EXPECT_EQ(game.text("btnDownload"), _T("word_GETNOW").text);
    game.tap("btnClose");
    EXPECT_FALSE(game.has("prompt"));
}

TEST_F(BigPackageTest, AfterABrokenFileTheButtonReturnsAndFetchesOnlyWhatIsMissing) {
    // The fault lasts for one request, so the next visit gets c.json whole: two requests for it in
    // all, and one for a.png, which was kept.
    game.server.upset("res/BigPackage/c.json", {.garbled = true});
    open();
    press();
    EXPECT_EQ(game.text("btnDownload"), _T("download_tips4").text);
    game.tap("btnClose");
    EXPECT_FALSE(game.has("prompt")) << "nothing goes on in the background";

    open();
    press();
    EXPECT_EQ(game.text("btnDownload"), _T("word_GETNOW").text);
    EXPECT_EQ(requests("a.png"), 1u);
    EXPECT_EQ(requests("c.json"), 2u);
}

TEST_F(BigPackageTest, ALateVersionFileIsEarlyEnoughAndWhoHasEverythingNeedsNone) {
    game.server.upset("version.json", {.late = 25});
    game.restart();
    game.login("veteran");
    game.tap("STRENGTHEN");
    game.pass(1s);
    press();
    EXPECT_EQ(game.text("btnDownload"), _T("download_tips4").text);
    // These 25s come on top of the time spent since the restart, so the file arrives within them
    // and the earlier press takes effect without another.
    game.pass(25s);
    EXPECT_EQ(game.text("btnDownload"), _T("word_GETNOW").text);

    game.server.upset("version.json", {.silent = true});
    game.restart();
    game.login("veteran");
    game.tap("STRENGTHEN");
    EXPECT_TRUE(gSceneMgr->getScene().getView<ActivityEnhance>());
}

TEST_F(BigPackageTest, TellsThatNothingComes) {
    const std::string list = update.list(update.version()["BigPackHash"]);
    for (const auto& [file, message] :
         {std::pair{list, "MB_tips3"}, {std::string("version.json"), "MB_tips6"}}) {
        // A refused request is made three times, so six refusals last for two rounds.
        game.server.upset(file, {.status = 503}, 6);  // by the start and by the button
        game.restart();
        game.login();
        open();
        press();
        EXPECT_EQ(game.text("prompt"), _T(message).text);
        game.server.calm();
    }
}

TEST_F(BigPackageTest, TellsWhyTheVersionFileBringsNothing) {
    const struct {
        const char* version;
        std::string told;
    } cases[] = {{R"({"isShield": 1})", _T("MB_tips8").text},
                 {R"({"resVersion": 1})", _T("MB_tips8").text},  // which makes it unreadable
                 {R"({"engineVersion": 1.14})", "V1.14 " + _T("toUpdate_tips2").text}};
    for (const auto& [version, told] : cases) {
        SCOPED_TRACE(version);
        update.offer(version);
        // Being 8s late, the file can miss the boot but not the 10s below, so the button meets its
        // content.
        game.server.upset("version.json", {.late = 8});
        game.restart();
        game.login();
        game.pass(10s);
        open();
        press();
        EXPECT_EQ(game.text("prompt"), told);
        expectSoundScreen(game);
    }
    game.server.upset("version.json", {.silent = true});
    press();
    game.pass(15s);
    EXPECT_EQ(game.text("prompt"), _T("MB_tips6").text);
}

TEST_F(BigPackageTest, TheStatisticsHearOnceThatEverythingIsHereAlsoWhenItIsRenewed) {
    open();
    press();
    update.put("full/a.png", "new");
    update.offer();
    // The delay of 20s leaves room to restart, log in and switch the channel before the renewal
    // ends. Nothing is pressed: a package that was complete renews itself.
    game.server.upset("res/BigPackage/a.png", {.late = 20});
    game.restart();
    game.login();
    gEdition->GAME_CHANNEL = "Russia";  // the only one that counts them
    open();
    game.pass(25s);
    EXPECT_EQ(engine().resources().read("a.png"), "new");
    EXPECT_EQ(std::ranges::count_if(game.phone.calls,
                                    [](const PhoneCall& call) {
                                        return call.method == "facebookEvent" &&
                                               call.arguments[1] == "EN_LoadResEnd2";
                                    }),
              1);
}

TEST_F(BigPackageTest, PaysOnceAlsoWhenTheScreenIsGoneBeforeTheAnswer) {
    const auto inBag = [] { return gUser->getModuleData("bagItemList")["EXPH3"].number(); };
    const double before = inBag();
    open();
    press();
    game.server.upset("FeedAction.getDownloadReward", {.refusal = "update_rewardTaken"});
    press();
    EXPECT_EQ(game.text("prompt"), _T("update_rewardTaken").text);

    // The answer takes 2s and the press lets only 0.5s pass, so the view is removed while the
    // request is open. The bag must still grow by exactly 5.
    game.server.upset("FeedAction.getDownloadReward", {.late = 2});
    press();
    gSceneMgr->getScene().removeView(*gSceneMgr->getScene().getView<BigPackageMain>());
    game.pass(4s);
    EXPECT_EQ(inBag(), before + 5);
    EXPECT_FALSE(game.has("DOWNLOAD_REWARD"));
    open();
    EXPECT_FALSE(game.has("btnDownload"));
    EXPECT_TRUE(game.has("labelDone"));
}

TEST_F(BigPackageTest, ShowsShareSizeAndSpeed) {
    constexpr double kilobyte = 1024, megabyte = 1024 * kilobyte;
    // With a.png silent the server adds no progress of its own, so the labels show just the events
    // made up below.
    game.server.upset("res/BigPackage/a.png", {.silent = true});
    open();
    press();
    const auto arrive = [](double bytes, double all) {
        gUpdater->events.send(DOWNLOAD_EVENT_PRO{.bytesReceived = bytes,
                                                 .totalBytesReceived = megabyte,
                                                 .sizeCount = all,
                                                 .hasDownloadSize = megabyte});
    };
    arrive(64 * kilobyte, 0);  // in no time, and of nothing
    EXPECT_EQ(game.text("labelPercent"), "0%");
    EXPECT_EQ(game.text("labelSpeed"), "(0kb/s)");

    game.pass(3s);
    // The two megabytes in the event, totalBytesReceived and hasDownloadSize, add up to 2M of 3M:
    // 66.67 percent, shown as 66%.
    arrive(63 * kilobyte, 3 * megabyte);
    EXPECT_EQ(game.text("labelPercent"), "66%");
    EXPECT_EQ(game.text("labelSize"), "Downloaded: 2M/3M");
    EXPECT_EQ(game.text("labelSpeed"), "(0kb/s)");
    // 63 + 37 = 100 KB over the 3s passed give 33.33kb/s. The 64 KB of the first event are not in
    // it, as 164 / 3 would give 54.67.
    arrive(37 * kilobyte, 3 * megabyte);
    EXPECT_EQ(game.text("labelSpeed"), "(33.33kb/s)");
    game.pass(2.1s);
    EXPECT_EQ(game.text("labelSpeed"), "(0kb/s)");
}

TEST_F(BigPackageTest, OffersNothingWhileTheAppIsInReview) {
    gShieldMgr->setIOSReviewe(true);
    open();
    EXPECT_EQ(game.text("nodeContent"), _T("word_funnOpen").text);
    EXPECT_EQ(game.text("labelTitle"), "");
}
