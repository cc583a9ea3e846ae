// The windows of surprise boxes, against the local server.

#include "core/messages/GlobalEvent.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/campaign/MisteryBoxMessages.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/guild/GuildGame.h"
#include "game/items/UserItemMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

namespace {

/// The veteran, who has a box with which two lords have helped.
class SurpriseBoxes : public testing::Test {
protected:
    // The login comes before each test's body, so the list of boxes can be read from its first
    // line.
    SurpriseBoxes() { game.login("veteran"); }

    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    // The player's own box stands first in the list. The list must not be empty, and the reference
    // is good only as long as the list isn't changed.
    static const MisteryBoxRecord& own() { return gMisteryBoxMgr->getListData().front(); }
    // Builds the name of a row from the end time and the friend's id. An own box may have no id,
    // and then the name ends with the time.
    static std::string rowOf(const MisteryBoxRecord& box) {
        return text::of("box_", box.end_time, box.fid_w.value_or(""));
    }
    void openHelpList() {
        gSceneMgr->getScene().openView(MysteryboxHelp{});
        game.pass(1s);
    }

    // Declared before the game, so the display exists when the game starts and outlives it at the
    // end.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(SurpriseBoxes, AFoundBoxLeadsToItsDialogAndIsOpenedIntoTheBag) {
    // Hands over the box as if it had been found on the map; the event then starts the effect.
    gMisteryBoxMgr->setMapData(own().data());
    gEvent->dispatchTaskEvent(MisteryBoxObtained{});
    game.pass(2s);
    tap("ground");
    // One tap has to end the effect and bring the dialog in its place.
    EXPECT_FALSE(gSceneMgr->getScene().getView<MisteryBoxObtainEft>());
    EXPECT_EQ(game.text("helpers.value"), "2/6");
    EXPECT_EQ(game.text("bonus.value"), "100%");
    expectSoundScreen(game);
    tap("btnHelp");
    EXPECT_EQ(game.text("prompt"), "You have no guild to talk to.");
    joinGuild(game);
    tap("btnHelp");
    EXPECT_EQ(game.text("prompt"), "It has been sent.");
    const double books = gItemMgr->getItemById("MT2");
    tap("btnReceive");
    // The bonus of 100% doubles the 800 books of the box, which makes 1600.
    EXPECT_EQ(gItemMgr->getItemById("MT2"), books + 2 * 800);
    EXPECT_FALSE(game.has("btnReceive"));
}

TEST_F(SurpriseBoxes, AfterItsTimeABoxTakesNoHelpButStillOpens) {
    const Data box = own().data();
    gSceneMgr->getScene().openViewEx(MisteryBox{box});
    game.pass(1s);
    ASSERT_TRUE(game.has("btnHelp"));
    // Ten minutes take the box past its end; the window then drops the button for help by itself.
    game.clock.pass(600);
    game.pass(2s);
    EXPECT_FALSE(game.has("btnHelp"));
    tap("btnReceive");
    EXPECT_FALSE(game.has("btnReceive"));
}

TEST_F(SurpriseBoxes, HelpsAreCountedBoughtAndTakeTheBoxOffTheList) {
    openHelpList();
    ASSERT_EQ(gMisteryBoxMgr->getListData().size(), 2u);
    // A copy, since the help below takes this box off the list and a reference would be lost with
    // it.
    const MisteryBoxRecord friends = gMisteryBoxMgr->getListData().back();
    EXPECT_EQ(game.text("helps.value"), "5");
    EXPECT_TRUE(game.has(rowOf(own()) + ".btnAsk"));
    expectSoundScreen(game);

    tap(rowOf(friends) + ".btnHelp");
    EXPECT_EQ(game.text("helps.value"), "4");
    EXPECT_FALSE(game.has(rowOf(friends)));
    // Buys one help, from 4 back to 5. The box that was helped must not return with it.
    tap("btnAdd");
    tap("btn1");
    EXPECT_EQ(game.text("helps.value"), "5");
    EXPECT_FALSE(game.has(rowOf(friends))) << "the server doesn't offer it again";
}

TEST_F(SurpriseBoxes, AFriendsBoxLeavesTheListAtItsEndAndAnOwnOneCanBeOpened) {
    openHelpList();
    // The names are built before the time passes, while both boxes are sure to be in the list.
    const std::string friends = rowOf(gMisteryBoxMgr->getListData().back()), mine = rowOf(own());
    game.clock.pass(600);
    game.pass(3s);
    EXPECT_FALSE(game.has(friends));
    EXPECT_TRUE(game.has(mine + ".btnOpen"));
    EXPECT_FALSE(game.has(mine + ".btnAsk"));
}
