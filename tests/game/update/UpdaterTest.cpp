/*
 * Runs the updater through whole starts of the game against the local server. Packages fills the
 * server, boots the game and collects the results of finished downloads in ends, while missing()
 * tells what is not here yet. Faults are set with upset before the requests they should hit, and
 * time moves only through pass. The disk outlasts a boot, so one test can play several starts in a
 * row and compare file contents and request counts between them.
 */
#include "game/update/Updater.h"

#include "base/Inflate.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/task/TaskRequests.h"
#include "game/update/TestUpdate.h"
#include "game/update/views/BootScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

/// A small app, and on the server four packages with one file of ten bytes each. The second needs WiFi.
struct Packages {
    // The members declared below are already initialised when this body runs, so game and update
    // can be used here.
    Packages() {
        for (const char* name : {"camelot", "predownload_2", "predownload_3", "full"})
            update.put(text::of(name, "/", name, ".png"), "0123456789");
        offer();
    }
    // The extra fields are put behind the preDownload list in the same object, so they have to
    // begin with a comma. They can also replace a default such as engineVersion.
    void offer(const std::string& moreFields = {}) {
        update.offer(R"({"preDownload": [{"name": "camelot"}, {"name": "predownload_2", "needWifi": true},
                                         {"name": "predownload_3"}])" +
                     moreFields + "}");
    }
    void boot(std::int64_t task = 0) {
        game.store.set("CurrentTaskId", task);
        game.restart();
        // Added after the restart, so ends gets what finishes from here on. It is not emptied
        // between boots and collects the results of all of them.
        gUpdater->events.listen<DOWNLOAD_EVENT_FINISH>(
            scope, [this](const DOWNLOAD_EVENT_FINISH& end) { ends.push_back(end.bSucessed); });
        game.pass(3s);
    }
    // The order is fixed, so one string describes the whole state: "camelot full" means that only
    // packages 2 and 3 are here, and an empty one that nothing is missing.
    static std::string missing() {
        return text::of(gUpdater->isNeedDownloadCamelotPackage() ? "camelot " : "",
                        gUpdater->isNeedPredownload(2) ? "2 " : "",
                        gUpdater->isNeedPredownload(3) ? "3 " : "",
                        gUpdater->isNeedDownloadPackage() ? "full" : "");
    }
    void askForAll() {
        gUpdater->startDownloadBigPack();
        game.pass(1s);
    }

    // Has to stand before update, which is built with it and keeps a reference to it.
    TestGame game{TestGame::Begin::AtBoot, {.edition = "ZintGooglePlay"}};
    TestUpdate update{game};
    std::vector<bool> ends;
    // Declared last and so destroyed first, while the ends that the listener writes to still
    // exist.
    Scope scope;
};

// Packages is a struct of its own so that the first test can make a new one for each case.
struct UpdaterTest : testing::Test, Packages {};

}  // namespace

TEST(Updater, PackagesComeByThemselvesOnceThePlayerIsPastATask) {
    // The mark has to be passed and not just reached: without needTaskId, 171 brings nothing and
    // 172 brings three packages. With a mark of 5, task 6 is enough. The full package does not
    // come by itself in any case.
    const struct {
        const char* fields;
        int task;
        const char* missing;
    } starts[] = {{"", 171, "camelot 2 3 full"}, {"", 172, "full"}, {R"(, "needTaskId": 5)", 6, "full"}};
    for (const auto& [fields, task, missing] : starts) {
        Packages packages;
        packages.offer(fields);
        packages.boot(task);
        EXPECT_EQ(packages.missing(), missing) << task;
    }
}

TEST_F(UpdaterTest, ATaskPastThatMarkStartsThemWithoutARestart) {
    // With the mark at 200, MQ_180 must change nothing, which the check before MQ_201 shows, and
    // MQ_201 brings the three packages.
    offer(R"(, "needTaskId": 200)");
    boot();
    for (const char* task : {"MQ_180", "MQ_201"}) {
        EXPECT_EQ(missing(), "camelot 2 3 full") << "before " << task;
        noteCurrentTask(task);
        game.pass(3s);
    }
    EXPECT_EQ(missing(), "full");
}

TEST_F(UpdaterTest, WithoutWifiAPackageThatNeedsItHoldsUpTheRestUntilThePlayerAsks) {
    game.phone.network = "3g";
    boot();
    EXPECT_FALSE(gUpdater->checkFileExists("camelot.png"));
    // The packages are taken in their order. camelot arrives, then predownload_2 needs WiFi and
    // stops the row, so predownload_3 stays missing although it has no such need.
    gUpdater->checkNeedPreDownload();
    game.pass(1s);
    EXPECT_EQ(missing(), "2 3 full");
    EXPECT_TRUE(gUpdater->checkFileExists("camelot.png"));
    EXPECT_EQ(gUpdater->getDownloadSize(), 10);

    // Asking sets the need for WiFi aside, and four packages of ten bytes make 40.
    askForAll();
    EXPECT_EQ(missing(), "");
    EXPECT_EQ(gUpdater->getDownloadSize(), 40);
    EXPECT_EQ(ends, std::vector{true});
}

TEST_F(UpdaterTest, WhatIsHereIsKnownWithoutTheServer) {
    boot();
    askForAll();
    const double all = gUpdater->getBigPackSize();
    game.server.goAway();
    boot();
    EXPECT_EQ(missing(), "");
    EXPECT_EQ(gUpdater->getDownloadSize(), all);

    // As an earlier version of the game has left it: records alone, and one of them emptied.
    files::remove(gUpdater->folders().update + "/version.json");
    files::write(gUpdater->folders().packages + "/camelot.dat", "");
    files::remove(gUpdater->folders().packages + "/predownload_2.dat");
    boot();
    // An emptied record still tells that its package is here, while a removed one does not, so
    // only package 2 is missing.
    EXPECT_EQ(missing(), "2 ");
    // Without this flag no package counts as missing, even though the record of package 2 is still
    // gone.
    gEdition->IS_SMALL_PKG = false;
    EXPECT_EQ(missing(), "");
}

TEST_F(UpdaterTest, AVersionFileThatComesLateStillBringsThePackages) {
    boot();
    for (const int seconds : {8, 40}) {
        // The length of the content follows the round, so reading the file tells which offer has
        // arrived. Only the first round asks for the packages; in the second the full one is
        // already here and is renewed by itself.
        update.put("full/full.png", std::string(seconds, 'x'));
        offer();
        game.server.upset("version.json", {.late = double(seconds)}, 3);
        boot();
        if (seconds == 8) askForAll();
        game.pass(5s);
        // The game has left the boot screen by now, so a late version file does not hold up the
        // start.
        EXPECT_FALSE(dynamic_cast<BootScene*>(engine().scene())) << seconds;
        game.pass(40s);
        EXPECT_EQ(missing(), "");
        EXPECT_EQ(engine().resources().read("full.png"), std::string(seconds, 'x'));
        // The count runs over the whole test: one request for the first boot and one for each
        // round make 2 and then 3. Asking while the file is still under way sends no other.
        EXPECT_EQ(update.requests("version.json"), seconds == 8 ? 2u : 3u);
        game.server.calm();
    }
}

TEST_F(UpdaterTest, ALateVersionFileThatIsNotForThisAppBringsNothing) {
    for (const char* fields : {R"(, "engineVersion": 1.14)", R"(, "isShield": 1)"}) {
        offer(fields);
        game.server.upset("version.json", {.late = 8});
        boot();
        askForAll();
        // Together with the seconds in boot and askForAll this is longer than the delay of 8, so
        // the file has come and was turned down.
        game.pass(10s);
        EXPECT_EQ(missing(), "camelot 2 3 full") << fields;
    }
}

TEST_F(UpdaterTest, WhoAsksForThePackagesAsksForTheVersionFileToo) {
    // The three failures last through the boot. Asking for the packages then sends a new request,
    // which gets the real file.
    game.server.upset("version.json", {.status = 503}, 3);
    boot();
    EXPECT_EQ(missing(), "camelot 2 3 full");
    askForAll();
    EXPECT_EQ(missing(), "");
}

TEST_F(UpdaterTest, APackageOfWhichPartsFailGoesOnAsItWasAndIsRenewedLater) {
    boot();
    askForAll();
    const std::string packages = gUpdater->folders().packages;
    const std::string grown = "res/BigPackage/new/b.png";
    update.put("camelot/camelot.png", "changed");
    update.put("camelot/new/a.png", "a");
    update.put("camelot/new/b.png", "b");
    offer();
    const std::string list = update.list(update.version()["preDownload"][1]["hash"]);
    // The three rounds break the renewal at the list, at one new file and at the disk, where a
    // file named new stands in the way of the folder. Each time the old package has to stay
    // usable.
    for (const std::string& fault : {list, grown, std::string("no room")}) {
        SCOPED_TRACE(fault);
        if (fault == "no room")
            files::write(packages + "/new", "");
        else
            game.server.upset(fault, {.status = 404}, 3);
        boot();
        EXPECT_TRUE(gSceneMgr && gSceneMgr->hasScene());
        EXPECT_EQ(missing(), "");
        EXPECT_EQ(engine().resources().read("camelot.png"), "0123456789");
        // Takes the blocking file away, so that the last boot can create the folder.
        std::filesystem::remove_all(packages + "/new");
    }
    boot();
    EXPECT_EQ(engine().resources().read("camelot.png"), "changed");
    EXPECT_TRUE(gUpdater->checkFileExists("b.png"));
    // One request for the first version and one for the changed one: the failed rounds did not
    // make the client fetch the finished file again.
    EXPECT_EQ(update.requests("res/BigPackage/camelot.png"), 2u);
    EXPECT_EQ(update.requests("res/BigPackage/full.png"), 1u);
}

TEST_F(UpdaterTest, WithoutWifiAPackageThatNeedsItStaysAsItIs) {
    boot();
    askForAll();
    for (const char* name : {"predownload_2", "predownload_3"})
        update.put(text::of(name, "/", name, ".png"), "changed");
    offer();
    const auto read = [](const char* file) { return engine().resources().read(file); };
    game.phone.network = "3g";
    boot();
    EXPECT_EQ(missing(), "");
    // Unlike at the first download, a package that waits for WiFi does not hold up the one behind
    // it: predownload_3 is renewed on 3g.
    EXPECT_EQ(read("predownload_2.png"), "0123456789");
    EXPECT_EQ(read("predownload_3.png"), "changed");
    game.phone.network = "wifi";
    boot();
    EXPECT_EQ(read("predownload_2.png"), "changed");
}

TEST_F(UpdaterTest, APackageWhoseListFailsIsLeftOutAndComesWithTheNextTry) {
    // Index 1 is the first package, camelot. Its list is garbled for one request, so packages 2
    // and 3 still come, but the full one stays out as well until the next try.
    game.server.upset(update.list(update.version()["preDownload"][1]["hash"]), {.garbled = true});
    boot();
    askForAll();
    EXPECT_EQ(missing(), "camelot full");
    askForAll();
    EXPECT_EQ(missing(), "");
    EXPECT_EQ(ends, (std::vector{false, true}));
    EXPECT_EQ(gUpdater->getDownloadSize(), gUpdater->getBigPackSize());
}

TEST_F(UpdaterTest, WhatTheServerRenewsDuringTheDownloadComesAsItIsNow) {
    const std::string oldList = update.list(update.version()["preDownload"][1]["hash"]);
    game.server.upset("res/BigPackage/predownload_2.png", {.pieces = 10});
    boot();
    for (const char* name : {"camelot", "full"}) update.put(text::of(name, "/", name, ".png"), "changed");
    // Offered after the boot, so the client still knows the old hashes. As the old list fails from
    // here on, camelot can come only by way of the new version file.
    offer();
    game.server.upset(oldList, {.status = 404}, 3);
    askForAll();
    // Long enough for the next try, which follows a failed one after half a minute.
    game.pass(35s);
    EXPECT_EQ(missing(), "");
    for (const char* name : {"camelot.png", "full.png"})
        EXPECT_EQ(engine().resources().read(name), "changed") << name;
}

TEST_F(UpdaterTest, APackageForWhichThereIsNoRoomIsNotBegun) {
    const std::string file = "res/BigPackage/camelot.png";
    // Takes the place of camelot's real list and claims a size of 1e18 bytes, more than a disk has
    // free. The md5 need not fit, because the file is not even requested.
    game.server.serve(update.list(update.version()["preDownload"][1]["hash"]),
                      deflated(R"([{"origin": ")" + file +
                               R"(", "md5": "0123456789abcdef0123456789abcdef", "size": 1e18}])"));
    boot();
    int told = 0;
    gUpdater->events.listen<WRITE_PRE_FAILED>(scope, [&](const auto&) { ++told; });
    askForAll();
    EXPECT_EQ(missing(), "camelot full");
    EXPECT_EQ(update.requests(file), 0u);
    EXPECT_EQ(told, 1);
}

TEST_F(UpdaterTest, AnotherAppFetchesWhatOnlyTheEarlierOneBrought) {
    boot();
    askForAll();
    files::remove(gUpdater->folders().packages + "/camelot.png");
    // The record now names another app, so the boot has to look at the files themselves. It finds
    // camelot.png gone despite its package record and fetches it, while full.png is here and keeps
    // its single request.
    files::write(gUpdater->folders().update + "/app.dat", "1.12");
    boot();
    EXPECT_EQ(missing(), "");
    EXPECT_TRUE(gUpdater->checkFileExists("camelot.png"));
    EXPECT_EQ(update.requests("res/BigPackage/full.png"), 1u);
}

TEST_F(UpdaterTest, AFileThatDoesNotComeIsAskedForEveryHalfMinute) {
    const std::string file = "res/BigPackage/camelot.png";
    game.server.upset(file, {.status = 500}, 3);
    game.server.upset(file, {.garbled = true});
    boot();
    askForAll();
    // The first try uses up three requests, and 29 seconds after asking there is no fourth. At 32
    // seconds the second try has received garbled content, which is not asked for again at once.
    // The third try, half a minute later, is the fifth request and succeeds.
    game.pass(28s);
    EXPECT_EQ(update.requests(file), 3u);
    game.pass(3s);
    EXPECT_EQ(missing(), "camelot 2 3 full");
    game.pass(30s);
    EXPECT_EQ(update.requests(file), 5u);
    // The failed tries in between are not reported as an end, so the one success is all that ends
    // holds.
    EXPECT_EQ(ends, std::vector{true});
}

TEST_F(UpdaterTest, FetchedFilesAreFoundInTheOrderOfTheirFolders) {
    offer();
    boot();
    const UpdateFolders folders = gUpdater->folders();
    // Goes from the weakest folder to the strongest. The earlier copies of a.txt stay in place, so
    // the one written last has to win each time.
    for (const std::string& folder : {folders.packages, folders.packages2, folders.update + "/res"}) {
        files::write(folder + "/a.txt", folder);
        engine().resources().rebuild();
        EXPECT_EQ(engine().resources().read("a.txt"), folder);
    }
}

TEST_F(UpdaterTest, TheSuspendMarkOutlastsTheRun) {
    gUpdater->setSuspendInfo();
    game.restart();
    EXPECT_TRUE(gUpdater->checkSuspend());
    gUpdater->clearSuspendInfo();
    EXPECT_FALSE(gUpdater->checkSuspend());
}
