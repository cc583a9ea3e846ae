// The mail window, its lists and the readers of letters, played by taps.

#include "base/Json.h"
#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailMessages.h"
#include "game/mail/ReadMail.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "ui/lists/LongList.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <tuple>

using testing::HasSubstr;

namespace {

// A game of its own for each test, logged in with the account given. The new player's is the
// default, and the derived fixture takes one with many mails.
class MailScreens : public testing::Test {
protected:
    explicit MailScreens(const char* account = "guest") : game(account) {}

    // Waits 0.7 s after the tap, so that windows have opened and answers have come. A test that
    // wants to act before that has to call game.tap itself.
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    void openMails() { tap("MAIL"); }
    static int unread() { return gRedTips->mail.totalNums.get(); }
    static std::size_t count(int list) { return _GPHC<HEmailCommand>()->mails(list).size(); }
    // Works in whichever screen for writing is open, as they share the names of input and button.
    // The input has to be tapped first, since typed text goes to the one that has the focus.
    void write(const std::string& text) {
        tap("contentInput");
        game.type(text);
        tap("btnSend");
    }

    LordGame game;
};

class VeteransMailScreens : public MailScreens {
protected:
    VeteransMailScreens() : MailScreens("veteran") {}
};

}  // namespace

TEST_F(MailScreens, ANewPlayerEmptiesHisBox) {
    // Read before the box is opened, so that the gift is checked as a gain of 20 and not as a
    // fixed sum.
    const double diamonds = gUser->getItem("D");
    openMails();
    expectSoundScreen(game);
    EXPECT_EQ(game.text("frame.labelTitle"), "Kingdom Mail");
    EXPECT_TRUE(game.has("mail_s1.iconAnnex") && game.has("mail_s1.newBg"));
    tap("mail_s1");
    expectSoundScreen(game);
    tap("btnReceive");
    game.pass(3s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 20);
    EXPECT_EQ(game.text("btnReceive"), "Received");
    tap("mailReader.btnClose");
    // Both marks must be gone: reading takes away newBg, and collecting takes away iconAnnex.
    EXPECT_FALSE(game.has("mail_s1.iconAnnex") || game.has("mail_s1.newBg"));

    tap("msgBtn");
    tap("mail_p1");
    EXPECT_EQ(game.text("correspondent"), "Ysolde");
    expectSoundScreen(game);
    tap("btnReply");
    EXPECT_EQ(game.text("recipient"), "Ysolde");
    expectSoundScreen(game);
    write("We are on our way.");
    EXPECT_TRUE(game.has("p1_2")) << "the open thread shows the answer";
    // Collecting moves the thread from the messages to the favourites, where it can be read and
    // deleted but has no button to reply.
    tap("collectBtn");
    tap("starBtn");
    tap("mail_p1");
    EXPECT_FALSE(game.has("btnReply"));
    tap("deleBtn");
    EXPECT_FALSE(game.has("mail_p1"));

    tap("gMBtn");
    expectSoundScreen(game);
    tap("topic3");
    write("The gate is stuck.");
    // The staff's answer comes some time after the question, so this waits far longer than a tap
    // does.
    game.pass(10s);
    EXPECT_EQ(unread(), 2) << "the staff has answered, and the battle's report waits";
    tap("msgBtn");
    EXPECT_TRUE(game.has("mail_w1.newBg"));
    tap("mail_w1");
    // Letters are named by their thread and their number in it: w1_1 is the player's question,
    // w1_2 the answer of the staff.
    EXPECT_THAT(game.text("w1_2.content"), HasSubstr("Thank you"));
    tap("mailReader.btnClose");
    tap("reportBtn");
    tap("CheckBox");
    tap("allReadBtn");
    // Opening the staff's thread has read the one, and allReadBtn the report that was marked by
    // its box. Without either step one would be left.
    EXPECT_EQ(unread(), 0);
}

TEST_F(VeteransMailScreens, MailsAreMarkedTogether) {
    openMails();
    tap("reportBtn");
    EXPECT_GT(count(MailType::Report), 10u);
    tap("allBtn");
    // The list is kept by reference and asked again after each drag. The cast throws std::bad_cast
    // if the part is another kind of widget.
    const auto& list = dynamic_cast<LongList&>(game.part("mailList.ListView"));
    EXPECT_EQ(list.rowCount(), 5);
    // A page comes at most once a second, so the time since the first page has to pass before the
    // drag can bring the next.
    game.pass(1s);
    const auto scroll = [&](float way) { game.drag("mailList.ListView", {0, way}); };
    scroll(200);
    EXPECT_EQ(list.rowCount(), 10);
    scroll(400);
    scroll(400);
    // These two drags come too soon after the last page and add nothing. After 1.5 s the next one
    // brings the remaining 3 of the 13 reports, as 5 + 5 + 3.
    EXPECT_EQ(list.rowCount(), 10) << "one page a second";
    game.pass(1.5s);
    scroll(400);
    EXPECT_EQ(list.rowCount(), 13) << "pulled on at its end";
    EXPECT_TRUE(game.has("allReadBtn"));
    tap("deleBtn");
    // allBtn was tapped when just 5 rows were loaded, yet all 13 reports go: the marks belong to
    // the list of mails and not to its rows.
    EXPECT_EQ(count(MailType::Report), 0u);
    EXPECT_FALSE(game.has("allReadBtn"));

    tap("systemBtn");
    const std::size_t before = count(MailType::System);
    tap("allBtn");
    EXPECT_TRUE(gTips->shown()) << "what the button does";
    tap("deleBtn");
    EXPECT_EQ(game.text("prompt"), "Mails with a waiting gift stay. Collect the gift first.");
    // Some mails go, but not all, since those with a gift stay. They are what the next allBtn
    // marks and rewardBtn collects.
    EXPECT_LT(count(MailType::System), before);
    tap("allBtn");
    tap("rewardBtn");
    game.pass(3s);
    for (const auto& mail : _GPHC<HEmailCommand>()->mails(MailType::System)) EXPECT_EQ(mail.haveAnnex, 0);
}

TEST_F(VeteransMailScreens, EveryLetterOpensItsScreen) {
    openMails();
    tap("systemBtn");
    // Walks a copy, because the command may change its own list while the letters are being read.
    for (const AllSystemMailDataStruct& mail : HEmailCommand::Mails(_GPHC<HEmailCommand>()->mails(0))) {
        SCOPED_TRACE(mail.id);
        readMainMail(mail);
        game.pass(0.5s);
        expectSoundScreen(game);
        tap("mailReader.btnClose");
    }

    tap("starBtn");
    readMainMail(_GPHC<HEmailCommand>()->mails(MailType::System).front());
    game.pass(0.5s);
    // Shows the mail window once more while the letter is open, which puts it above the letter and
    // its buttons within reach of the next taps.
    _GSN(SHOW_FRAMEVIEW{});
    game.pass(0.7s);
    tap("allBtn");  // the window lies above the letter now
    tap("btnClose");
    EXPECT_FALSE(game.has("mailList")) << "its page has gone along";
}

TEST_F(MailScreens, AThreadIsTranslatedAnsweredAndLeadsToItsAuthors) {
    openMails();
    tap("msgBtn");
    tap("mail_p1");
    tap("p1_1.portrait");
    EXPECT_TRUE(gLordMgr->getView<CheckLord>());
    tap("btnMail");
    EXPECT_EQ(game.text("recipient"), "Ysolde");
    // Looks like the key of a text and like markup, but has to arrive as typed. The last line of
    // this test finds it unchanged, in a thread of its own and not in p1.
    write("word_ok <b>");
    // Sending the letter closes the screen for writing, not the page of the lord below it, which
    // would cover the thread.
    gLordMgr->removeView<CheckLord>();

    tap("p1_1.btnTranslate");
    EXPECT_EQ(game.text("p1_1.content"), "[en] Come and join us!");
    // Holds for one request: "Why?" is refused and stays in its input, while the two answers after
    // it get through.
    game.server.upset("WRITE_EMAIL", {.refusal = "word_notAllowed"});
    tap("btnReply");
    write("Why?");
    EXPECT_EQ(game.text("contentInput"), "Why?") << "a refused letter can be sent again";
    tap("btnClose");
    for (const char* answer : {"Where?", "When?"}) {
        tap("btnReply");
        write(answer);
    }
    // y grows upwards, so the larger one stands higher.
    EXPECT_GT(game.box("p1_3").y, game.box("p1_2").y) << "the newest stands on top";
    // The count before the second tap. The translation is kept from the first one, so the same
    // words appear without another request to the server.
    const std::size_t asked = game.server.received("Chat_Translate").size();
    tap("p1_1.btnTranslate");
    EXPECT_EQ(game.text("p1_1.content"), "[en] Come and join us!");
    EXPECT_EQ(game.server.received("Chat_Translate").size(), asked);
    EXPECT_EQ(game.text("p1_3.content"), "When?");
    game.server.with([](localserver::World& world) {
        Data letter = world.accounts.begin()->second.state["more"]["mails"]["1"]["p1"];
        letter["con"].append(Data::map({{"sender", "u2"}, {"date", 2e9}, {"content", "At noon."}}));
        letter.set("fn", 0);
    });
    // The push says just that there is something new and holds no text. For p1_4 to appear, the
    // open thread has to fetch the letter that was put into the server's state above.
    game.server.push("Ack_Red_Tips", readJson(R"({"redTip": [{"k": "4", "v": 9}]})").data);
    game.pass(1s);
    EXPECT_EQ(game.text("p1_4.content"), "At noon.") << "the open letter has been answered";
    tap("deleBtn");
    EXPECT_FALSE(game.has("mail_p1"));
    EXPECT_EQ(game.text("mail_w1.frame"), "word_ok <b>");
}

TEST_F(VeteransMailScreens, WhatIsCollectedIsThereAfterTheNextLogin) {
    // Diamonds and two items in one tuple, so that they can be compared at once before, after and
    // in the next session.
    const auto owned = [] { return std::tuple(gUser->getItem("D"), inBag("SPD1"), inBag("EXPL1")); };
    const auto before = owned();
    openMails();
    tap("systemBtn");
    tap("mail_s1");
    tap("btnReceive");
    game.pass(3s);
    tap("mailReader.btnClose");
    // Marks the mails through the command and not by their boxes, so they need not be in sight.
    // Mails v4 and v5 are then collected by one tap on rewardBtn.
    for (const char* mail : {"v4", "v5"}) _GPHC<HEmailCommand>()->select(MailType::System, mail, true);
    tap("rewardBtn");
    EXPECT_FALSE(game.has("deleBtn")) << "no other mail is marked in their place";
    game.pass(3s);
    const auto after = owned();
    // Guards the comparison after the login, which would also hold if nothing had been collected
    // at all.
    EXPECT_NE(after, before);
    game.loginAgain();
    EXPECT_EQ(owned(), after);

    openMails();
    tap("systemBtn");
    tap("allBtn");
    tap("deleBtn");
    // Nothing is held back this time: the gifts were collected before the login, and the server
    // has kept that too.
    EXPECT_EQ(count(MailType::System), 0u);
}
