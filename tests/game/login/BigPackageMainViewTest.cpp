/*
 * Downloads the full package through its view and checks that files are fetched singly, that a
 * pause or a failure does not cost the finished ones again, and that the reward is paid once. The
 * fixture serves a small package before the game boots and logs in when the boot is over. The
 * requests counted at the server show what was really fetched.
 */
#include "game/login/BigPackageMainView.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "game/TestGame.h"
#include "game/core/BaseScene.h"
#include "game/core/SceneMgr.h"
#include "game/core/User.h"
#include "game/login/Updater.h"
#include "game/platform/PlatformMessages.h"
#include "game/ui/LangManager.h"
#include "localserver/UpdateFiles.h"

#include <gtest/gtest.h>

namespace {

/// The full package has three files, each of 100 KB.
struct BigPackageTest : testing::Test {
    BigPackageTest() {
        // Needed only while the constructor runs, since the contents are handed to the server
        // below.
        const TemporaryFolder update;
        files::write(update / "version.json", R"({"engineVersion": 1.13, "preDownload": []})");
        for (const char* name : {"a.png", "b.png", "c.png"})
            files::write(update / std::string("full/") + name, std::string(100 * 1024, name[0]));
        for (const auto& [path, content] :
             localserver::makeUpdateFiles(update.path(), "assets/protocol/update.json"))
            game.server.serve(path, content);
        game.pass(3s);
        while (!gSceneMgr || !gSceneMgr->hasScene()) game.pass(0.1s);
        game.login();
    }
    void open() {
        gSceneMgr->getScene().openView(BigPackageMain{});
        game.pass(1s);
    }
    std::size_t requests(const std::string& file) { return game.server.received("res/BigPackage/" + file).size(); }

    TestGame game{TestGame::Begin::AtBoot, {.edition = "ZintGooglePlay", .system = "android"}};
};

}  // namespace

TEST_F(BigPackageTest, IsFetchedFileByFileAndPaysOnce) {
    EXPECT_TRUE(gUpdater->isNeedDownloadPackage());
    // Sent in ten pieces, b.png takes long enough to be caught halfway by the pause.
    game.server.upset("res/BigPackage/b.png", {.pieces = 10});
    open();
    game.tap("btnDownload");
    game.pass(0.5s);
    EXPECT_EQ(game.text("labelFile"), _T("download_tips7", "b.png").text);
    game.tap("btnPause");
    game.pass(5s);
    // The pause holds back the next file for as long as it lasts.
    EXPECT_EQ(requests("c.png"), 0u);

    game.tap("btnDownload");
    game.pass(1s);
    // After the pause b.png is completed by the request already made, not by a second one.
    EXPECT_EQ(requests("b.png"), 1u);
    EXPECT_FALSE(gUpdater->isNeedDownloadPackage());
    const double before = gUser->getModuleData("bagItemList")["EXPH3"].number();
    // The answer is two seconds late, so the view is removed while the reward is under way. It is
    // still booked, once and with 5 items.
    game.server.upset("FeedAction.getDownloadReward", {.late = 2});
    game.tap("btnDownload");
    game.pass(0.5s);
    gSceneMgr->getScene().removeView(*gSceneMgr->getScene().getView<BigPackageMain>());
    game.pass(4s);
    EXPECT_EQ(game.server.received("FeedAction.getDownloadReward").size(), 1u);
    EXPECT_EQ(gUser->getModuleData("bagItemList")["EXPH3"].number(), before + 5);
    EXPECT_EQ(gSceneMgr->getScene().getView<BigPackageMain>(), nullptr);
    open();
    EXPECT_FALSE(game.has("btnDownload"));
}

TEST_F(BigPackageTest, AfterAFailureOnlyWhatIsMissingComesAnew) {
    const std::string list = "res/BigPackage/b.png";
    // Three failures in a row are enough to make the download give up for the time being.
    game.server.upset(list, {.status = 500}, 3);
    open();
    game.tap("btnDownload");
    game.pass(5s);
    EXPECT_EQ(requests("a.png"), 1u);
    EXPECT_TRUE(gUpdater->isNeedDownloadPackage());
    // Nothing is tapped here: the download takes itself up again within this time and fetches what
    // is missing.
    game.pass(31s);
    EXPECT_FALSE(gUpdater->isNeedDownloadPackage());
    EXPECT_EQ(requests("a.png"), 1u);
}
