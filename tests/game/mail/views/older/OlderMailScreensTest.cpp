// The older mailbox and the drafts of another one, which only their structs open.

#include "base/Json.h"
#include "engine/widgets/ListView.h"
#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/mail/older/MailMgr.h"
#include "game/mail/older/OlderMailMessages.h"
#include "game/mail/views/older/SampleReports.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

class OlderMailScreens : public testing::Test {
protected:
    // Opens the view straight in the current scene by its arguments, since no button of the game
    // leads to it.
    void open(const ViewArguments& view) {
        gSceneMgr->getScene().openView(view);
        game.pass(1s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    // Hands the client a message as if the server had sent it unasked. It is not yet worked off
    // when this returns, so a test has to let time pass before it looks.
    void push(const char* message) { game.server.pushSide("MAIL_RECV", readJson(message).data); }

    LordGame game;
};

}  // namespace

TEST_F(OlderMailScreens, OneKindIsUnfoldedAndItsMailsAreReadAnsweredAndDeleted) {
    open(OlderMailMain{});
    expectSoundScreen(game);
    tap("system");
    expectSoundScreen(game);
    const double speedUps = inBag("SPD1"), wood = gUser->getItem("W");
    tap("mail_o1");
    expectSoundScreen(game);
    tap("readOnly.btnTake");
    game.pass(3s);
    EXPECT_EQ(inBag("SPD1"), speedUps + 2);
    EXPECT_EQ(gUser->getItem("W"), wood + 400);
    // Taking the reward of o1 moves the selection on to o2. The deletion that follows therefore
    // concerns o2, whose reward is not yet taken, and both mails stay.
    EXPECT_EQ(gMailMgr->selectedKey, "o2") << "the next mail whose reward waits";
    tap("readOnly.btnDelete");
    tap("btn1");
    EXPECT_EQ(gMailMgr->inOrder(0).size(), 2u) << "its reward waits";

    // A second tap folds the kind again and hides its rows. The selected mail stays open beside
    // it, so the reward of o2 can still be taken and the mail deleted.
    tap("system");
    EXPECT_FALSE(game.has("mail_o1"));
    tap("readOnly.btnTake");
    game.pass(3s);
    tap("readOnly.btnDelete");
    tap("btn1");
    EXPECT_EQ(gMailMgr->selectedKey, "o1") << "the newest that is left, though its kind is folded";
    tap("kinds.message");
    tap("mail_u3");
    tap("reply.input");
    game.type("On my way <b>");
    tap("reply.btnSend");
    // The preview shows the answer just sent, with its "<b>" as plain letters.
    EXPECT_EQ(game.text("mail_u3.preview"), "On my way <b>");
    expectSoundScreen(game);

    tap("writeMail");
    tap("search");
    // A part of the name is enough: "solde" finds Ysolde, who is u2.
    game.type("solde");
    tap("btnSearch");
    expectSoundScreen(game);
    tap("friend_u2");
    tap("reply.input");
    game.type("Greetings!");
    tap("reply.btnSend");
    tap("kinds.message");
    // The greeting has opened a new thread, filed under the one it was written to.
    EXPECT_TRUE(game.has("mail_u2"));

    tap("btnSelect");
    tap("selectAll");
    tap("kinds.message.btnDelete");
    tap("btn1");
    EXPECT_TRUE(gMailMgr->inOrder(1).empty());
}

TEST_F(OlderMailScreens, ThreadsWithTheStaffStayWhenTheyAreDeleted) {
    open(OlderMailMain{});
    tap("gm_message");
    tap("mail_GM1");
    tap("reply.input");
    game.type("The gate is stuck.");
    tap("reply.btnSend");
    EXPECT_TRUE(game.has("reply.message"));
    tap("reply.btnDelete");
    tap("btn1");
    EXPECT_FALSE(game.has("reply.message"));
    EXPECT_EQ(gMailMgr->list(OlderMailKind::GM)->count, 4);
    // Deleting empties a thread with the staff but keeps its row: the preview is gone, while the
    // count is still 4.
    EXPECT_EQ(gMailMgr->inOrder(OlderMailKind::GM)[0].preview, "");
    EXPECT_EQ(gMailMgr->hasRead(), (std::set<int>{0, 1, 3}));
    EXPECT_EQ(gMailMgr->hasAttachment(), (std::set<int>{0}));
}

TEST_F(OlderMailScreens, AnAnswerMayFindThemClosed) {
    open(OlderMailMain{});
    tap("kinds.message");
    tap("mail_u3");
    tap("reply.input");
    game.type("Farewell!");
    // Calls the game's own tap, which does not wait, so that the view is removed while the answer
    // to the letter is still under way.
    game.tap("reply.btnSend");
    gSceneMgr->getScene().removeView<OlderMailMain>();
    game.pass(1s);
    // The sent letter is kept by the manager and not by the view, so it is there although no
    // screen was left to show it.
    EXPECT_EQ(gMailMgr->opened("u3")->con.back().content, "Farewell!");
}

TEST_F(OlderMailScreens, APushedMailComesIntoItsList) {
    open(OlderMailMain{});
    tap("kinds.message");
    push(
        R"({"time": 1500000100, "info": {"type": 2, "uid": "u2", "name": "Ysolde", "preview": "To arms!"}})");
    push(
        R"({"time": 1500000200, "info": {"type": 1, "uid": "u3", "name": "Corwin", "preview": "Where are you?"}})");
    game.pass(0.5s);
    // One push adds the thread of u2. The other concerns u3, which is already in the list, so it
    // changes the preview there and adds no row.
    EXPECT_EQ(gMailMgr->list(OlderMailKind::Mail)->count, 2);
    EXPECT_EQ(game.text("mail_u3.preview"), "Where are you?");
    EXPECT_TRUE(game.has("mail_u2"));
}

TEST_F(OlderMailScreens, TheDraftsOpenOneAnother) {
    open(MailNewMain{});
    expectSoundScreen(game);
    tap("btnWrite");
    expectSoundScreen(game);
    tap("content");
    game.type("a");
    // After a single letter the placeholder is still shown; with the second one the whole text
    // "ab" takes its place.
    EXPECT_EQ(game.text("shown"), "Your text");
    game.type("b");
    EXPECT_EQ(game.text("shown"), "ab");
    tap("btnClose");
    for (const int variant : {1, 2, 3, 4, 5, 6}) {
        SCOPED_TRACE(variant);
        open(SampleMail{variant});
        expectSoundScreen(game);
        tap("btnClose");
    }
    for (const auto kind :
         {SampleReportKind::Gathering, SampleReportKind::Fight, SampleReportKind::Transport}) {
        open(SampleReport{});
        auto& list = dynamic_cast<ListView&>(game.part("root.ListView"));
        // The view opens with rows of its own. They have to go first, or each kind would be
        // checked below a report that is already there.
        list.removeRows();
        addSampleReport(list, kind);
        // A few frames for the list to lay out its new rows before the screen is examined.
        game.pass(0.2s);
        expectSoundScreen(game);
        tap("btnClose");
    }
}
