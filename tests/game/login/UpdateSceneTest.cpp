/*
 * Runs the update scene against a test server and looks at the files it leaves and at whether the
 * game's own scene has come up. The constructor serves both manifests and the new file, a test
 * writes the installed manifests where needed, and only then does start() show the scene, which
 * compares the two.
 */
#include "game/login/UpdateScene.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Json.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/TestGame.h"
#include "game/core/BaseScene.h"
#include "game/core/SceneMgr.h"
#include "game/login/Updater.h"

#include <gtest/gtest.h>

namespace {

/// The installed files are of version "1"; the server has "2", with one file more.
struct UpdateSceneTest : testing::Test {
    UpdateSceneTest() {
        game.server.serve("update/version.manifest",
                          R"({"engineVersion": "1.13", "verlist": ["0|5", "1|10240", "2|10240"]})");
        // The digest and the size belong to the body served below: "new" has 3 bytes. Whoever
        // changes that text must change both.
        const Data file = Data::map({{"origin", "res/new.txt"}, {"md5", md5("new")}, {"size", 3}});
        game.server.serve("update/project.manifest",
                          writeJson(Data::map({{"files", Data::list({file})}})));
        game.server.serve("res/new.txt", "new");
    }
    void start() {
        engine().resources().rebuild();
        engine().show(std::make_unique<UpdateScene>());
        game.pass(3s);
    }
    // The pointer is tested first, so a scene manager that isn't there yet counts as not over.
    bool isOver() { return gSceneMgr && gSceneMgr->hasScene(); }
    std::string update() const { return gUpdater->folders().update; }

    TestGame game;
};

}  // namespace

TEST_F(UpdateSceneTest, FetchesWhatTheManifestNamesAndStartsTheGame) {
    files::write(update() + "/res/version.manifest", R"({"version": "1"})");
    files::write(update() + "/res/project.manifest", "{}");
    start();
    EXPECT_EQ(files::read(update() + "/res/new.txt"), "new");
    EXPECT_TRUE(isOver());
    // The second start finds version "2" in place, so the count of requests for the file stays at
    // one.
    start();
    EXPECT_EQ(game.server.received("res/new.txt").size(), 1u);
}

TEST_F(UpdateSceneTest, AsksWhoPaysForTheWayAndThenUpdates) {
    files::write(update() + "/res/version.manifest", R"({"version": "1"})");
    files::write(update() + "/res/project.manifest", "{}");
    game.phone.network = "3g";
    start();
    // The two entries of 10240 in the list make 20480, which is 20 times 1024.
    EXPECT_NE(game.text("msgTf").find("20.00K"), std::string::npos);
    game.tap("confirmBtn");
    game.pass(1s);
    EXPECT_EQ(files::read(update() + "/res/new.txt"), "new");
    EXPECT_TRUE(isOver());
}

TEST_F(UpdateSceneTest, WithoutManifestsTheGameStarts) {
    start();
    EXPECT_TRUE(isOver());
    EXPECT_TRUE(game.server.received("res/new.txt").empty());
}
