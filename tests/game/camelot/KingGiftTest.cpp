// The king's boxes, against the local server. The veteran has an open window and one ahead.

#include "core/ServerClock.h"
#include "game/SoundScreen.h"
#include "game/camelot/KingGiftMessages.h"
#include "game/camelot/KingGiftMgr.h"
#include "game/chat/SChatCommand.h"
#include "game/chat/older/ChatMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/hud/views/older/CommunicateUIView.h"
#include "game/lord/LordGame.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

namespace {

// GoogleTest builds the fixture anew for each test, so what one test grabs or changes on the
// server doesn't reach the next.
class KingGifts : public testing::Test {
protected:
    // One grab fills the large box to 3/3, so it can be received at once. The royal one stays
    // short of its number and has to wait for its time.
    static constexpr std::int64_t large = 102, royal = 103;

    // Grabs by message alone, without a view. The wait lets the server's answer arrive before the
    // test reads the box.
    void grab(std::int64_t bid) {
        gKingGiftMgr->picnUpBoxMsg(bid);
        game.wait();
    }
    void open(std::int64_t bid) {
        gSceneMgr->getScene().openView(KingGift{bid});
        game.pass(1s);
    }
    // The cast is to a reference, so a part that is no QVButton throws std::bad_cast instead of
    // passing for a disabled button.
    bool isEnabled(const char* button) { return dynamic_cast<QVButton&>(game.part(button)).isEnabled(); }

    LordGame game{"veteran"};
};

}  // namespace

TEST_F(KingGifts, ABoxIsGrabbedSharedAndReceivedOnce) {
    EXPECT_EQ(game.server.received("FeedAction.kingBoxView").size(), 3u) << "twice for the open window";
    CommunicateUIView::getInstance();
    game.pass(0.5s);
    EXPECT_EQ(game.text("boxCount") + ", " + game.text("pickedUp"), "Boxes left: 4, Picked up: 0/12");
    gCommunicateUIMgr->clearUIView();

    // Taken before the first grab, to be compared after the new login further down.
    const double stones = inBag("MT2"), gold = gUser->getItem("G");
    grab(large);
    grab(large);
    game.pass(3s);  // until the login's prompt has gone
    open(large);
    EXPECT_EQ(game.text("count"), "3/3") << "who grabs twice counts once";
    expectSoundScreen(game);
    game.press("shareWorld.share");
    EXPECT_EQ(game.text("prompt"), "Sent");
    game.press("btnReceive");
    EXPECT_FALSE(gSceneMgr->getScene().getView<KingGift>());
    EXPECT_EQ(gKingGiftMgr->getBoxesData().size(), 3u);
    const auto* notice =
        std::get_if<std::shared_ptr<const AddSystemMessage>>(&_GPSC<SChatCommand>()->messages(1).back());
    // get_if gives null when the newest message is of another kind, so this has to stop the test
    // before the dereference.
    ASSERT_TRUE(notice);
    EXPECT_THAT((*notice)->markup, HasSubstr("a gift of the king")) << "in the other chat";

    // The login replaces the client's numbers with the server's, so the gains below are the stored
    // ones: 50 MT2, 10000 G and one box counted in king_box_get.
    game.loginAgain();
    EXPECT_EQ(inBag("MT2"), stones + 50);
    EXPECT_EQ(gUser->getItem("G"), gold + 10000);
    EXPECT_EQ(gUser->getModuleData("actorInfo")["king_box_get"].whole(), 1);
    gJumpEntryMgr->goTo("chat");
    game.pass(1.5s);
    // The number of lines in the history names the newest one: with 7 messages it is "line7",
    // whatever was said before.
    const std::string line = text::of("line", gChatMgr->history.lines(CHAT_CHANNEL_TYPE::WORLD).size());
    EXPECT_THAT(game.text(line + ".content"), HasSubstr("\"Large gift\": 3/3 have been taken."));
    game.press(line + ".link_goto");
    EXPECT_EQ(game.text("prompt"), "Camelot is closed.");
}

TEST_F(KingGifts, TheNextWindowBringsNewBoxesAndTwelveADayAreEnough) {
    const double now = getServerTime();
    // The first window ends in 20 s and the second starts in 30, so the 32 s below pass both
    // moments. The count of 12 uses up the day's share beforehand.
    game.onServer([&](Data state) {
        state["king_box_time"]["1"].set("end", now + 20);
        state["king_box_time"]["2"].set("start", now + 30);
        state.set("king_box_get", 12);
    });
    game.loginAgain();
    // A lambda, so that the boxes are read again at each call: the first bid goes from 101 to 105
    // and then to 109.
    const auto first = [] { return gKingGiftMgr->getBoxesData().begin()->first; };
    EXPECT_EQ(first(), 101);
    game.pass(32s);
    ASSERT_EQ(first(), 105) << "fetched when its time has come";
    EXPECT_EQ(gKingGiftMgr->getBoxesData().size(), 4u);

    grab(105);
    open(105);
    game.press("btnReceive");
    EXPECT_EQ(game.text("prompt"), "You have had your share of gifts for today.");
    EXPECT_TRUE(gSceneMgr->getScene().getView<KingGift>());

    game.onServer([&](Data state) {
        // The time in now was read at the start of the test, so both windows are already over when
        // he logs in again.
        for (Data window : state["king_box_time"].values()) window.set("end", now);
    });
    game.loginAgain();
    EXPECT_EQ(first(), 109) << "who comes after both windows finds new ones";
}

TEST_F(KingGifts, ABoxThatIsNotFullOpensWhenItsTimeIsOver) {
    open(royal);
    EXPECT_FALSE(game.has("wait") || isEnabled("btnReceive")) << "not grabbed";
    game.press("btnClose");

    grab(royal);
    open(royal);
    // The last digit is left out, so 50 to 59 remaining seconds all match, however long the steps
    // before took. The 62 s further down outlast each of them.
    EXPECT_THAT(game.text("timeLeft"), HasSubstr("Opens in: 00:00:5"));
    EXPECT_FALSE(isEnabled("btnReceive"));
    expectSoundScreen(game);
    game.pass(62s);
    EXPECT_TRUE(isEnabled("btnReceive") && !game.has("wait"));
    game.server.pushSide("KING_BOX_STATUS", Data::map({{"bid", royal}, {"num", 4}}));
    game.wait();
    EXPECT_TRUE(game.has("stage3.tick") && game.has("stage5.notYet"));
    EXPECT_FALSE(isEnabled("btnReceive")) << "a new count decides again";

    game.press("btnClose");
    EXPECT_EQ(gKingGiftMgr->getBoxData(royal)->num, 1) << "who leaves gives the box up";
    // A push with del takes the box out of the client's data, and a view asked for afterwards
    // doesn't open.
    game.server.pushSide("KING_BOX_STATUS", Data::map({{"bid", royal}, {"del", 1}}));
    game.wait();
    EXPECT_FALSE(gKingGiftMgr->getBoxData(royal));
    open(royal);
    EXPECT_FALSE(gSceneMgr->getScene().getView<KingGift>());
}
