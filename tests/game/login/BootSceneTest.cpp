/*
 * Boots the game against an update server whose offer each test can change, and checks whether the
 * boot scene ends and which texts are then in use. The word under "word_ok" tells the source:
 * "Fine" comes from the update, "OK" from the installed files. Changes to the server have to come
 * before the boot that is to see them, so the tests make them before time passes or before a
 * restart.
 */
#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"
#include "game/TestGame.h"
#include "game/login/Updater.h"
#include "game/ui/LangManager.h"
#include "localserver/UpdateFiles.h"

#include <gtest/gtest.h>

namespace {

/// The update server has one changed file: the English texts, in which "OK" reads "Fine".
struct BootSceneTest : testing::Test {
    BootSceneTest() { offer({}); }

    // Writes the version file anew from the defaults, with the given fields laid over them, and
    // serves the result. As the changed texts and the lists made from them are written too, a call
    // also repairs what a test has spoiled on the server.
    void offer(const Data& changes) {
        Data version = Data::map({{"engineVersion", 1.13}, {"preDownload", Data::list()}});
        changes.each([&](std::string_view field, const Data& value) { version.set(field, value); });
        files::write(update / "version.json", writeJson(version));
        Data texts = readJson(*files::read("assets/lang/langConfig_en.json")).data;
        texts.set("word_ok", "Fine");
        files::write(update / "main/res/lang/langConfig_en.json", writeJson(texts));
        for (const auto& [path, content] :
             localserver::makeUpdateFiles(update.path(), "assets/protocol/update.json"))
            game.server.serve(path, content);
    }
    // The emblem belongs to the boot scene, so it is there as long as the boot has not ended.
    bool isBooting() { return game.has("emblem"); }

    const TemporaryFolder update;
    // Stands at the beginning of the boot, which leaves the constructor time to fill the server.
    TestGame game{TestGame::Begin::AtBoot};
    const std::string textFile = "res/lang/langConfig_en.json";
};

}  // namespace

TEST_F(BootSceneTest, WhatHasChangedIsFetchedOnceAndFoundFirst) {
    game.server.upset(textFile, {.pieces = 5});
    game.pass(1.5s);
    // One of the five pieces has arrived, and as this is the one file to fetch, the total stands
    // at a fifth.
    EXPECT_EQ(game.text("totalLabel"), "20.00%");
    EXPECT_EQ(game.text("processLabel"), "Loading " + textFile);
    EXPECT_NE(game.text("singleLabel"), "0.00%");
    game.pass(1s);
    EXPECT_FALSE(isBooting());
    EXPECT_EQ(_T("word_ok").text, "Fine");

    game.restart();
    game.pass(2s);
    EXPECT_FALSE(isBooting());
    EXPECT_EQ(_T("word_ok").text, "Fine");
    // The second start uses the stored file and does not ask for it again.
    EXPECT_EQ(game.server.received(textFile).size(), 1u);
}

TEST_F(BootSceneTest, WithoutTheUpdateServerTheGameStarts) {
    game.server.goAway();
    game.pass(2s);
    EXPECT_FALSE(isBooting());
    EXPECT_EQ(_T("word_ok").text, "OK");
}

TEST_F(BootSceneTest, AnUnreadableVersionFileIsToldAndTheGameStarts) {
    // Valid JSON, but without the fields of a version. The message is shown for a while and the
    // start goes on without a tap.
    game.server.serve("version.json", "{}");
    game.pass(2s);
    EXPECT_EQ(game.text("msgTf"), _T("MB_tips7").text);
    game.pass(3s);
    EXPECT_FALSE(isBooting());
}

TEST_F(BootSceneTest, ADamagedFileIsNotKeptAndComesWithTheNextStart) {
    game.server.serve(textFile, "something else");
    game.pass(2s);
    EXPECT_EQ(game.text("msgTf"), _T("MB_tips4").text);
    // Unlike an unreadable version file, a damaged one stops the boot until the player confirms.
    EXPECT_TRUE(isBooting());

    // The proper file is served again before the tap, which starts the update over. "Fine" then
    // shows that the damaged content was not taken for the update.
    offer({});
    game.tap("confirmBtn");
    game.pass(2s);
    EXPECT_FALSE(isBooting());
    EXPECT_EQ(_T("word_ok").text, "Fine");
}

TEST_F(BootSceneTest, AnOlderAppIsSentToTheStore) {
    // The server asks for version 2, above the 1.13 of the usual offer. With the renewal
    // compulsory, btnClose opens the store and the boot goes no further.
    offer(Data::map({{"engineVersion", 2}, {"CompulsoryRenewal", 1}}));
    game.pass(2s);
    game.tap("btnClose");
    EXPECT_EQ(game.phone.opened.size(), 1u);
    game.pass(5s);
    EXPECT_TRUE(isBooting());

    // Without that field the same button lets the start go on, and the update is still applied.
    offer(Data::map({{"engineVersion", 2}}));
    game.restart();
    game.pass(2s);
    game.tap("btnClose");
    game.pass(1s);
    EXPECT_FALSE(isBooting());
    EXPECT_EQ(_T("word_ok").text, "Fine");
}

TEST_F(BootSceneTest, ANewerAppHasAPlaceOfItsOwn) {
    // The server is behind the app now, which sends the game to the folder HighVersion for its
    // version file.
    offer(Data::map({{"engineVersion", 1}}));
    game.server.serve("HighVersion/version.json", "{}");
    game.pass(2s);
    EXPECT_EQ(game.server.received("HighVersion/version.json").size(), 1u);

    game.server.serve("HighVersion/version.json",
                      R"({"engineVersion": 1, "hashString": "h", "BigPackHash": "b",
                                                     "BigPackSize": 0, "preDownload": []})");
    game.restart();
    game.pass(2s);
    EXPECT_FALSE(isBooting());
}

// Uses what the local server itself offers instead of the fixture's update. The start without a
// server gives the installed text and picture size to compare with.
TEST(BootScene, TheUpdateOfTheLocalServerIsSeenInTheGame) {
    TestGame game{TestGame::Begin::AtBoot};
    game.server.goAway();
    game.pass(3s);
    EXPECT_EQ(_T("Artword_tips1").text, "The kingdom needs you");
    const float installed = game.box("version").height;

    game.server.comeBack();
    // The update is looked for during the boot, so the returned server has no effect before this.
    game.restart();
    game.pass(3s);
    EXPECT_EQ(_T("Artword_tips1").text, "The kingdom has changed");
    EXPECT_GT(game.box("version").height, installed);
}
