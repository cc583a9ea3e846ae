/*
 * Takes the older update scene through its two manifests: the version manifest tells whether there
 * is something newer, and the project manifest names the files with size and digest, of which
 * those not yet here are fetched into the update folder. The fixture keeps version "1" on the
 * device and serves "2". Showing a new scene stands for another start of the game, while the
 * server's counts and the files on disk carry over, so a test can check what a second start no
 * longer asks for.
 */
#include "game/update/views/older/UpdateScene.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/TestGame.h"
#include "game/update/Updater.h"
#include "localserver/UpdateFiles.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

/// The installed files are of version "1"; the server has "2", with two files more.
struct UpdateSceneTest : testing::Test {
    UpdateSceneTest() {
        offer(versions);
        game.server.serve("update/project.manifest", project);
        game.server.serve("res/a.txt", "a");
        game.server.serve("res/b.txt", "b");
        keep("version.manifest", R"({"version": "1"})");
        keep("project.manifest", "{}");
    }
    void offer(const std::string& manifest) { game.server.serve("update/version.manifest", manifest); }
    // The temporary folder is only the source: the files made from it are handed to the server
    // before it goes out of scope.
    void offerPackage(const std::string& content) {
        const TemporaryFolder update;
        files::write(update / "version.json", R"({"engineVersion": 1.13, "preDownload": []})");
        files::write(update / "full/big.txt", content);
        for (const auto& [path, file] :
             localserver::makeUpdateFiles(update.path(), "assets/protocol/update.json"))
            game.server.serve(path, file);
    }
    void keep(const std::string& name, const std::string& content) { files::write(res + name, content); }
    void start() {
        // Tests change files on disk between two starts, so the resources have to look at the
        // folders afresh.
        engine().resources().rebuild();
        engine().show(std::make_unique<UpdateScene>());
        game.pass(2s);
    }
    bool isOver() { return gSceneMgr && gSceneMgr->hasScene(); }
    std::size_t requests(const std::string& path) { return game.server.received(path).size(); }

    const std::string versions = R"({"engineVersion": "1.13", "verlist": ["0|5", "1|10240", "2|10240"]})";
    const std::string project = R"({"files": [{"origin": "res/a.txt", "size": 1, "md5": ")" + md5("a") +
                                R"("}, {"origin": "res/b.txt", "size": 1, "md5": ")" + md5("b") + R"("}]})";
    TestGame game{TestGame::Begin::AtBoot};
    // The folder is asked of gUpdater, so game has to be declared, and thereby built, before it.
    const std::string res = gUpdater->folders().update + "/res/";
};

}  // namespace

TEST_F(UpdateSceneTest, FetchesWhatTheManifestNamesOnceAndStartsTheGame) {
    // b.txt is still on its way when the 2s of start() are over: one byte of two is here, hence
    // 50%.
    game.server.upset("res/b.txt", {.late = 2});
    start();
    EXPECT_EQ(game.text("totalLabel"), "50%");
    game.pass(2s);
    EXPECT_EQ(files::read(res + "b.txt"), "b");
    EXPECT_TRUE(isOver());
    start();
    EXPECT_EQ(requests("update/project.manifest"), 1u);
}

TEST_F(UpdateSceneTest, AVersionWhoseFilesAreAllHereCountsAsInstalled) {
    // With both digests matching, the first start needs the project manifest but no file, and then
    // counts as version "2"; the second start sees nothing newer and does not ask again.
    keep("a.txt", "a");
    keep("b.txt", "b");
    start();
    start();
    EXPECT_EQ(requests("update/project.manifest"), 1u);
}

TEST_F(UpdateSceneTest, AfterABrokenFileTheGameStartsAndTheNextStartFetchesOnlyThatOne) {
    // The content does not match the digest in the manifest, so it may not stay on disk, or the
    // next start could take it for the real file.
    game.server.serve("res/b.txt", "not b");
    start();
    EXPECT_TRUE(isOver());
    EXPECT_FALSE(files::exists(res + "b.txt"));
    game.server.serve("res/b.txt", "b");
    start();
    EXPECT_EQ(files::read(res + "b.txt"), "b");
    EXPECT_EQ(requests("res/a.txt"), 1u);
}

TEST_F(UpdateSceneTest, WhenThereIsNothingToTakeTheGameStartsAsItIs) {
    const struct {
        const char* why;
        std::string served, installed, project;
    } cases[] = {
        {"the newest", versions, R"({"version": "2"})", "{}"},
        {"not listed", versions, R"({"version": "7"})", "{}"},
        {"no version here", versions, "", "{}"},
        {"unreadable project here", versions, R"({"version": "1"})", "{"},
        {"unreadable answer", "<html>", R"({"version": "1"})", "{}"},
        {"for an older app", R"({"engineVersion": "1.1", "verlist": ["1|5", "2|5"]})", R"({"version": "1"})",
         "{}"},
    };
    for (const auto& each : cases) {
        offer(each.served);
        keep("version.manifest", each.installed);
        keep("project.manifest", each.project);
        start();
        EXPECT_TRUE(isOver()) << each.why;
    }
    offer(versions);
    game.server.upset("update/version.manifest", {.status = 404}, 3);
    start();
    EXPECT_TRUE(isOver());
    // The count covers the cases above as well: none of them got as far as the project manifest.
    EXPECT_EQ(requests("update/project.manifest"), 0u);
}

TEST_F(UpdateSceneTest, OverMobileDataFilesComeOnlyWithConsent) {
    game.phone.network = "3g";
    start();
    // The sizes listed for versions 1 and 2 are 10240 bytes each, and 20480 bytes read 20.00K.
    EXPECT_NE(game.text("msgTf").find("20.00K"), std::string::npos);
    game.tap("btnClose");
    game.pass(1s);
    EXPECT_TRUE(isOver());

    offer(R"({"engineVersion": "1.14", "verlist": ["1|5", "2|5"]})");
    start();
    game.tap("btnClose");  // of the offer of a new app, which is no consent
    game.pass(1s);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(requests("res/a.txt"), 0u);

    offer(versions);
    start();
    game.tap("confirmBtn");
    game.pass(1s);
    EXPECT_EQ(files::read(res + "b.txt"), "b");
    EXPECT_TRUE(isOver());
}

TEST_F(UpdateSceneTest, AnAppThatIsTooOldIsOfferedTheStoreAndMayGoOnWithNewFiles) {
    offer(R"({"engineVersion": "1.14"})");
    start();
    game.tap("confirmBtn");
    EXPECT_EQ(game.phone.opened, std::vector{gEdition->PACKAGE_DOWNLOAD_URL});
    EXPECT_TRUE(game.text("msgTf").starts_with("V1.14"));
    // Going to the store leaves the box open, so it can still be closed, and closing goes on with
    // the files.
    game.tap("btnClose");
    game.pass(1s);
    EXPECT_EQ(files::read(res + "b.txt"), "b");
    EXPECT_TRUE(isOver());
}

TEST_F(UpdateSceneTest, PackagesThatAreMissingOrHaveChangedComeBeforeTheGame) {
    gEdition->IS_SMALL_PKG = true;
    // The first round has no package yet, the second an outdated one. The file is 2s late, so the
    // game may not have begun when start() returns, and has after 3s more.
    for (const char* content : {"first", "second"}) {
        offerPackage(content);
        game.server.upset("res/BigPackage/big.txt", {.late = 2});
        start();
        EXPECT_FALSE(isOver());
        game.pass(3s);
        EXPECT_TRUE(isOver());
        EXPECT_EQ(engine().resources().read("big.txt"), content);
    }
}

TEST_F(UpdateSceneTest, ADeveloperTriesTheTestManifestsOnTheirOwnServer) {
    if (!isDeveloperBuild) GTEST_SKIP();
    game.store.set("debug_res_url", "on");
    const std::string server = game.server.address() + "trial/";
    // ResUrl in the kept manifest sends the requests below trial/ on the test server.
    keep("version_fortest.manifest", writeJson(Data::map({{"version", "1"}, {"ResUrl", server}})));
    keep("project_fortest.manifest", "{}");
    game.server.serve("trial/update/version_fortest.manifest", versions);
    game.server.serve("trial/update/project_fortest.manifest", project);
    game.server.serve("trial/res/a.txt", "a");
    game.server.serve("trial/res/b.txt", "b");
    start();
    // The served manifest has no ResUrl, so it must be carried over from the kept one, or the next
    // start would lose the developer's server.
    EXPECT_EQ(readJson(*files::read(res + "version_fortest.manifest")).data,
              Data::map({{"version", "2"}, {"ResUrl", server}}));
    EXPECT_EQ(requests("update/version.manifest"), 0u);
}
