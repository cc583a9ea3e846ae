/*
 * Runs the start of the game against a test server and checks whether the player ends up with the
 * installed texts or the updated ones. The start asks for version.json, then for the list named by
 * the hash in it, then for the files of that list, and only then gives way to the game. What
 * arrives stays in the update folder across a restart, which is why several tests start more than
 * once and count requests. Faults are set before the clock moves, because the requests go out as
 * time passes.
 */
#include "base/Inflate.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/platform/ShieldMgr.h"
#include "game/update/TestUpdate.h"
#include "game/update/Updater.h"
#include "game/update/views/BootScene.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

const std::string textFile = "res/lang/en/common.json";

/// The update server has one changed file: the common English texts, in which "OK" reads "Fine".
struct Boot {
    explicit Boot(TestDevice device = {}) : game(TestGame::Begin::AtBoot, std::move(device)) {
        update.put("main/" + textFile, changedTexts());
        update.offer();
    }
    // Copies the installed texts and changes one, so a single text tells which copy is in use
    // while the others read the same.
    static std::string changedTexts() {
        Data texts = readJson(*files::read("assets/lang/en/common.json")).data;
        texts.set("word_ok", "Fine");
        return writeJson(texts);
    }

    bool isBooting() { return dynamic_cast<BootScene*>(engine().scene()); }
    // Both answers need the boot scene to be gone, so a start that still waits or shows a notice
    // counts as neither.
    bool playsWithUpdate() { return !isBooting() && _T("word_ok").text == "Fine"; }
    bool playsAsInstalled() { return !isBooting() && _T("word_ok").text == "OK"; }
    int notices() {
        int count = 0;
        for (const std::string& line : text::split(game.tree(), '\n'))
            count += line.find("msgTf") != line.npos;
        return count;
    }

    TestGame game;
    TestUpdate update{game};
};

struct BootSceneTest : testing::Test, Boot {};

}  // namespace

TEST_F(BootSceneTest, WhatHasChangedIsFetchedOnceAndFoundFirst) {
    game.server.upset(textFile, {.status = 500}, 2);
    game.server.upset(textFile, {.pieces = 5});
    game.pass(1.6s);
    EXPECT_EQ(game.text("totalLabel"), "20.00%");
    EXPECT_EQ(game.text("processLabel"), "Loading " + textFile);
    EXPECT_NE(game.text("singleLabel"), "0.00%");
    game.pass(1s);
    EXPECT_TRUE(playsWithUpdate());

    game.restart();
    game.pass(2s);
    EXPECT_TRUE(playsWithUpdate());
    EXPECT_EQ(update.requests(textFile), 3u);
    // The list's name comes from the hash in version.json. The second start meets the same hash
    // and does not ask for the list again.
    EXPECT_EQ(update.requests(update.list(update.version()["hashString"])), 1u);
}

TEST_F(BootSceneTest, EmptyFilesSpoilNoShareAndOddNamesNoAddress) {
    game.pass(2s);
    // Left as they are, # and ? would cut the path short in an address, and a blank does not
    // belong in one; the file must still land under its own name.
    update.put("main/res/a b#c?.txt", "");
    update.put("main/res/lost.txt", "");
    update.offer();
    game.server.upset("res/lost.txt", {.status = 404}, 3);
    game.restart();
    game.pass(2s);
    EXPECT_EQ(game.text("totalLabel"), "20.00%");
    // Both new files are empty, so zero bytes of zero must come out as 0.00% and not as the result
    // of a division by zero.
    EXPECT_EQ(game.text("singleLabel"), "0.00%");
    EXPECT_TRUE(files::exists(gUpdater->folders().update + "/res/a b#c?.txt"));
}

TEST(BootScene, SomeStartsGoWithoutAnUpdateAndNoneOfThemIsAReview) {
    const struct {
        const char* why;
        void (*prepare)(Boot&);
        // How often version.json is asked for: a refusal is tried three times, a silence once, and
        // with updates switched off in the edition the server is not asked.
        std::size_t asked;
    } starts[] = {
        {"no server", [](Boot& boot) { boot.game.server.upset("version.json", {.status = 503}, 9); }, 3},
        {"a silent server", [](Boot& boot) { boot.game.server.upset("version.json", {.silent = true}); }, 1},
        {"held back by the server", [](Boot& boot) { boot.update.offer(R"({"isShield": 0.5})"); }, 1},
        {"an edition without updates", [](Boot&) { gEdition->UPDATE_FROMSERVER = false; }, 0},
    };
    for (const auto& [why, prepare, asked] : starts) {
        SCOPED_TRACE(why);
        Boot boot({.edition = "IOS", .system = "ios"});
        prepare(boot);
        boot.game.pass(7s);
        ASSERT_TRUE(boot.playsAsInstalled());
        EXPECT_EQ(boot.update.requests("version.json"), asked);
        EXPECT_FALSE(gShieldMgr->isIOSReviewe());
    }
}

TEST_F(BootSceneTest, ALateVersionFileBringsItsUpdateWithTheNextStartWhichWaitsForIt) {
    // The file comes after 8s. The first start does not wait and plays as installed at 7s; the 4s
    // at the end of the round bring the file in. The second start waits for it and has the update
    // at 11s. The third need not wait: the files are here, so 7s are enough.
    for (const auto& [seconds, hasUpdate] : {std::pair{7s, false}, {11s, true}, {7s, true}}) {
        game.server.upset("version.json", {.late = 8});
        game.restart();
        game.pass(seconds);
        EXPECT_TRUE(hasUpdate ? playsWithUpdate() : playsAsInstalled());
        game.pass(4s);
    }
}

TEST_F(BootSceneTest, AfterALateNoticeOfAnAppThatHeNeedsTheNextStartWaitsForIt) {
    constexpr const char* needed = R"({"engineVersion": 2, "CompulsoryRenewal": 1})";
    // Round one plays before the notice arrives at 8s, but the notice is remembered, so round two
    // waits and tells it. In round three isShield lets the game start and ends the remembering, so
    // round four does not wait either and plays like round one.
    const struct {
        const char* version;
        bool isTold;
    } starts[] = {{needed, false},
                  {needed, true},
                  {R"({"engineVersion": 2, "CompulsoryRenewal": 1, "isShield": 1})", false},
                  {needed, false}};
    for (const auto& [version, isTold] : starts) {
        update.offer(version);
        game.server.upset("version.json", {.late = 8});
        game.restart();
        game.pass(11s);
        EXPECT_EQ(isBooting(), isTold) << version;
        EXPECT_EQ(notices(), int(isTold)) << version;
    }
}

TEST_F(BootSceneTest, AnUnreadableVersionFileIsToldAndTheGameStarts) {
    // Valid JSON without a version in it counts as unreadable. The notice needs no tap: 3s later
    // the game runs.
    game.server.serve("version.json", "{}");
    game.pass(2s);
    EXPECT_EQ(game.text("msgTf"), _T("MB_tips7").text);
    game.pass(3s);
    EXPECT_TRUE(playsAsInstalled());
}

TEST(BootScene, FilesThatFailAreToldOnceAndTheyAloneComeWithTheNextStart) {
    using Path = const std::string&;
    // For the wrong digest the content unpacks but does not match the list. For no room, a plain
    // file takes the place of the folder res/new, so nothing can be written below it.
    const struct {
        const char* why;
        void (*spoil)(localserver::LocalServer&, Path);
        const char* message;
    } failures[] = {
        {"refused", [](auto& server, Path file) { server.upset(file, {.status = 404}, 3); }, "MB_tips3"},
        {"wrong digest", [](auto& server, Path file) { server.serve(file, deflated("other")); }, "MB_tips3"},
        {"broken stream", [](auto& server, Path file) { server.upset(file, {.garbled = true}); }, "MB_tips4"},
        {"no room", [](auto&, Path) { files::write(gUpdater->folders().update + "/res/new", ""); },
         "MB_tips5"},
    };
    for (const auto& [why, spoil, message] : failures) {
        SCOPED_TRACE(why);
        Boot boot;
        const std::string spoilt[] = {"res/new/a.json", "res/new/b.json"};
        const std::string folder = gUpdater->folders().update + "/";
        for (Path file : spoilt) boot.update.put("main/" + file, "[]");
        boot.update.offer();
        for (Path file : spoilt) spoil(boot.game.server, file);
        boot.game.pass(6s);
        ASSERT_EQ(boot.notices(), 1);
        EXPECT_EQ(boot.game.text("msgTf"), _T(message).text);
        for (Path file : spoilt) EXPECT_FALSE(files::exists(folder + file));

        // Clears the plain file of the last case, while the new offer puts back the content
        // replaced for the wrong digest. The refusals are used up after three tries per file.
        files::remove(folder + "res/new");
        boot.update.offer();
        boot.game.tap("confirmBtn");
        boot.game.pass(2s);
        EXPECT_TRUE(boot.playsWithUpdate());
        for (Path file : spoilt) EXPECT_EQ(files::read(folder + file), "[]");
        EXPECT_EQ(boot.update.requests(textFile), 1u);
    }
}

TEST_F(BootSceneTest, WhereAnOldCopyIsGoneAndTheNewOneFailsTheInstalledOneIsFound) {
    // This copy does not match the digest in the list, so it is dropped, and with three refusals
    // no new copy takes its place; the search then ends at the installed file.
    files::write(gUpdater->folders().update + "/" + textFile, "{}");
    game.server.upset(textFile, {.status = 404}, 3);
    game.restart();
    game.pass(2s);
    EXPECT_EQ(notices(), 1);
    EXPECT_TRUE(engine().resources().read("lang/en/common.json") ==
                files::read("assets/lang/en/common.json"));
}

TEST_F(BootSceneTest, OnlyTheMainListCanStopAStart) {
    const std::string packages = gUpdater->folders().packages;
    for (const char* name : {"camelot", "maps", "full"}) update.put(text::of(name, "/", name, ".txt"), name);
    for (const char* name : {"camelot", "maps", "bigFileCache"})
        files::write(text::of(packages, "/", name, ".dat"), "an older hash");
    update.offer(R"({"preDownload": [{"name": "camelot"}, {"name": "maps"}]})");
    const Data version = update.version();
    const std::string list = update.list(version["hashString"]);
    game.server.upset(list, {.status = 404}, 3);
    // The two entries of preDownload are reached with 1 and 2.
    game.server.upset(update.list(version["preDownload"][1]["hash"]), {.status = 404}, 3);
    game.server.upset(update.list(version["preDownload"][2]["hash"]), {.garbled = true});
    game.server.serve(update.list(version["BigPackHash"]), deflated("{}"));
    game.pass(6s);
    // Four lists fail, but one notice appears: it is the main list's, and without that list no
    // file is fetched.
    EXPECT_EQ(notices(), 1);
    EXPECT_EQ(game.text("msgTf"), _T("MB_tips3").text);
    EXPECT_EQ(update.requests(textFile), 0u);

    game.server.upset(list, {.silent = true}, 3);
    game.tap("btnClose");
    game.pass(33s);
    EXPECT_EQ(notices(), 1) << "one silence is long enough";
    game.tap("btnClose");
    game.pass(2s);
    EXPECT_TRUE(playsWithUpdate());
}

TEST_F(BootSceneTest, NoUpdateKeepsTheNextOneOut) {
    // An update may replace even the boot scene's layout and the protocol with empty objects. The
    // next start must not depend on these copies, or next.txt could not arrive.
    update.put("main/res/layout/update/bootScene.layout", "{}");
    update.put("main/res/protocol/update.json", "{}");
    update.offer();
    game.pass(2s);
    ASSERT_TRUE(playsWithUpdate());
    const std::string folder = gUpdater->folders().update;
    update.put("main/res/next.txt", "next");
    update.offer();
    game.restart();
    game.pass(2s);
    EXPECT_TRUE(playsWithUpdate());
    EXPECT_TRUE(files::exists(folder + "/res/next.txt"));

    // The app is 1.13, so the stored 1.12 marks the fetched files as belonging to another app:
    // they are no longer used, although the refused version.json offers nothing in their place.
    files::write(folder + "/app.dat", "1.12");  // as if a newer app had been installed since
    game.server.upset("version.json", {.status = 503}, 3);
    game.restart();
    game.pass(2s);
    EXPECT_TRUE(playsAsInstalled());
}

TEST_F(BootSceneTest, AnOlderAppIsSentToTheStore) {
    update.offer(R"({"engineVersion": 2, "CompulsoryRenewal": 1})");
    game.pass(2s);
    // With CompulsoryRenewal even closing the notice opens the store, and the boot scene stays.
    game.tap("btnClose");
    game.pass(5s);
    EXPECT_EQ(game.phone.opened, std::vector{gEdition->PACKAGE_DOWNLOAD_URL});
    EXPECT_TRUE(isBooting());

    update.offer(R"({"engineVersion": 2})");
    game.restart();
    game.pass(2s);
    game.tap("confirmBtn");
    game.pass(5s);
    EXPECT_EQ(game.phone.opened.size(), 2u);
    EXPECT_TRUE(isBooting());
    EXPECT_EQ(update.requests(textFile), 0u);
}

TEST_F(BootSceneTest, AnOlderAppMayTakeTheUpdateAndStaysAnOlderApp) {
    // The update carries edition files that claim 1.14. The notice for 1.14 must still come after
    // the restart, so the app's own version may not be read from them.
    update.put("main/res/editions/local.json",
               text::replaced(*files::read("assets/editions/local.json"), "1.13", "1.14"));
    update.put("main/res/editions/private.json", R"({"PKG_VERSION": "1.14"})");
    update.offer(R"({"engineVersion": 1.14})");
    game.pass(2s);
    game.tap("btnClose");
    game.pass(1s);
    EXPECT_TRUE(playsWithUpdate());

    game.restart();
    game.pass(2s);
    EXPECT_EQ(game.text("msgTf"), "V1.14 " + _T("toUpdate_tips2").text);
}

TEST_F(BootSceneTest, ANewerAppHasAPlaceOfItsOwnAndLooksNoFurther) {
    // The app is 1.13 and so newer than the offered 1, which sends it to HighVersion/. It finds
    // 1.12 there, older again, but looks no deeper and stays as installed.
    update.put("HighVersion/version.json", R"({"engineVersion": 1.12, "preDownload": []})");
    update.offer(R"({"engineVersion": 1})");
    game.pass(2s);
    EXPECT_TRUE(playsAsInstalled());
    EXPECT_EQ(update.requests("HighVersion/HighVersion/version.json"), 0u);

    update.put("HighVersion/version.json",
               R"({"engineVersion": 1.13, "resVersion": "r7", "preDownload": []})");
    update.put("HighVersion/main/" + textFile, changedTexts());
    update.offer(R"({"engineVersion": 1})");
    game.restart();
    game.pass(2s);
    EXPECT_TRUE(playsWithUpdate());
    EXPECT_EQ(update.requests(textFile), 0u);
    EXPECT_EQ(gUpdater->getVersionHash(), "r7");
}

TEST_F(BootSceneTest, NoFilesAreTakenOverPlainHttpUnlessTheEditionAllowsIt) {
    EXPECT_TRUE(readEdition("assets", "local").UPDATE_FROMSERVER);
    Data strict = readJson(*files::read("assets/editions/local.json")).data;
    strict.set("allowsPlainHttp", false);
    const std::string app = engine().writableFolder() + "/app";
    files::write(app + "/editions/strict.json", writeJson(strict));
    game.expectError("no updates");
    EXPECT_FALSE(readEdition(app, "strict").UPDATE_FROMSERVER);
}

TEST(BootScene, TheStatisticsHearOfAnUpdateThatBroughtFiles) {
    Boot boot({.edition = "Russia", .system = "android"});
    const auto reports = [&] {
        boot.game.pass(20s);
        std::string names;
        // Taking the calls out and leaving an empty list keeps the first start's reports out of
        // the second, which fetches nothing and so reports nothing.
        for (const PhoneCall& call : std::exchange(boot.game.phone.calls, {}))
            if (call.method == "facebookEvent" && call.arguments[0] == "ET_LoadRes")
                names += call.arguments[1].text() + " ";
        return names;
    };
    EXPECT_EQ(reports(), "EN_LoadResBegin1 EN_LoadResEnd1 ");
    boot.game.restart();
    EXPECT_EQ(reports(), "");
}

TEST(BootScene, TheUpdateOfTheLocalServerIsSeenUntilItsFolderIsEmptied) {
    TestGame game{TestGame::Begin::AtBoot};
    const Image installedSplash = game.picture();
    game.pass(3s);
    game.restart();
    EXPECT_TRUE(game.picture().pixels == installedSplash.pixels) << "the boot scene is always the app's own";
    game.pass(3s);
    EXPECT_EQ(_T("Artword_tips1").text, "The kingdom awaits you");
    const float updatedLabel = game.box("version").height;

    // The server goes first, or the next start could fetch the update into the emptied folder
    // again.
    game.server.goAway();
    std::filesystem::remove_all(gUpdater->folders().update);
    game.restart();
    EXPECT_TRUE(game.picture().pixels == installedSplash.pixels);
    game.pass(3s);
    EXPECT_EQ(_T("Artword_tips1").text, "The kingdom needs you");
    EXPECT_LT(game.box("version").height, updatedLabel);
}
