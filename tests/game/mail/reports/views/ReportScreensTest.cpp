// Reports in the mail window, and the marches that leave them.

#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/ReadMail.h"
#include "game/redtips/RedTips.h"
#include "game/world/SWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/lists/LongList.h"

#include <gtest/gtest.h>

namespace {

HEmailCommand::Mails mails(int list) { return _GPHC<HEmailCommand>()->mails(list); }

class ReportGame : public LordGame {
public:
    ReportGame() : LordGame("veteran") {}

    // Lets 0.7 s of game time pass after the tap, so that what it sets going is on the screen
    // before the next step looks for it.
    void press(const std::string& button) {
        tap(button);
        pass(0.7s);
    }
    void openReports() {
        press("MAIL");
        press("reportBtn");
    }
};

class Hunter : public TestWorld {
public:
    Hunter() : TestWorld("guest") {}

    /// Sends the quickly chosen army there.
    void send(March_Type kind, MeshId place) {
        // Opens the army screen by its message, as a tap on the map would need the place in sight.
        // The army has to be chosen with btnQuick before btnMarch can send it.
        SHOW_ACTIONVIEW army;
        army.kingdom = 1;
        army.meshId = place;
        army.marchType = kind;
        open(army);
        press("btnQuick");
        press("btnMarch");
    }
    /// The same, and waits until it is home.
    void march(March_Type kind, MeshId place) {
        send(kind, place);
        waitForMarch();
    }
    void scout(MeshId place) {
        open(SHOW_INVESTIGATIONVIEW{{{1, place}}});
        press("btnScout");
        waitForMarch();
    }

private:
    // Needs exactly one march under way, so marches are sent one after another. The queue is held
    // by reference: the loop sees it become empty and stops, or gives up after 60 minutes of game
    // time. A failed ASSERT leaves this helper, not the test that called it.
    void waitForMarch() {
        const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
        ASSERT_EQ(marches.size(), 1u);
        for (int minutes = 0; !marches.empty() && minutes < 60; ++minutes) pass(1min);
        ASSERT_TRUE(marches.empty());
    }
};

}  // namespace

TEST(ReportScreens, EveryReportOpensFromItsListAndAsAFavourite) {
    ReportGame game;
    game.openReports();
    for (const AllSystemMailDataStruct& mail : mails(MailType::Report)) {
        SCOPED_TRACE(mail.id);
        readMainMail(mail);
        game.pass(0.7s);
        expectSoundScreen(game);
        // Kinds 8 and 9 are closed here, while the others are left by collectBtn, which moves them
        // among the favourites. The lists that follow depend on this.
        const bool isDiary = mail.smallType == 8 || mail.smallType == 9;
        game.press(isDiary ? "btnClose" : "collectBtn");
    }
    // What was collected has left the list of reports. The two that remain are those that were
    // merely closed.
    EXPECT_EQ(mails(MailType::Report).size(), 2u);
    game.press("starBtn");
    // Taken by value, unlike above, since the next line changes the mail before it is opened.
    for (AllSystemMailDataStruct mail : mails(MailType::Saved)) {
        SCOPED_TRACE(mail.id);
        // std::exchange returns the old type, so the mail remembers in sourceType which list it
        // came from, while its type now says that it is a saved one.
        mail.sourceType = std::exchange(mail.type, MailType::Saved);
        readMainMail(mail);
        game.pass(0.7s);
        expectSoundScreen(game);
        EXPECT_TRUE(game.has("mailReader"));
        game.press("mailReader.btnClose");
    }
}

TEST(ReportScreens, ABattleLeadsToItsArmiesAndToItsPlace) {
    ReportGame game;
    game.openReports();
    game.press("mail_r1");
    for (int i = 0; i < 3; ++i) game.drag("root.ListView", {0, 400});
    game.pass(1s);
    game.press("btnDetail");
    expectSoundScreen(game);
    EXPECT_EQ(game.text("army_Hedda.kill"), "Enemies beaten: 240");
    game.press("btnClose");
    game.press("presentationLb");
    // Longer than the wait in press, because the tap on the place has to change the scene to the
    // world map.
    game.pass(5s);
    EXPECT_TRUE(game.has("worldMap"));
}

TEST(ReportScreens, AScoutingReportLeadsToResearch) {
    ReportGame game;
    game.openReports();
    // Opens the report without its row in the list: list, kind and id are enough for the reader to
    // show it, and the other fields keep their defaults.
    readMainMail({.type = MailType::Report, .smallType = 7, .id = "r7"});
    game.pass(1s);
    for (int i = 0; i < 8; ++i) game.drag("root.ListView", {0, 400});
    game.pass(1s);
    game.press("link.way");
    EXPECT_TRUE(game.has("frame_bg"));
}

TEST(ReportScreens, EachMarchLeavesItsReport) {
    Hunter game;
    // Compared with the number at the start, since the account may already have unread mails
    // before its first march.
    const auto unread = [] { return gRedTips->mail.totalNums.get(); };
    const auto before = unread();
    game.march(March_Type::MARCH_TP_COLLECT, {124, 246});
    EXPECT_EQ(unread(), before + 1);
    game.march(March_Type::MARCH_TP_COLLECT, {116, 246});
    // The second load is added to the mail of the first, so the number stays at one more than
    // before.
    EXPECT_EQ(unread(), before + 1) << "one mail tells of all loads";
    game.march(March_Type::MARCH_TP_NPC, {126, 238});
    game.scout({114, 236});
    game.march(March_Type::MARCH_TP_ATK, {90, 200});
    // The hunt, the scouting and the attack bring one report each: 1 for both loads and 3 for
    // these make 4.
    EXPECT_EQ(unread(), before + 4);

    game.press("MAIL");
    game.press("reportBtn");
    std::string kinds;
    for (const AllSystemMailDataStruct& mail : mails(MailType::Report)) {
        kinds += text::of(mail.smallType, " ");
        readMainMail(mail);
        game.pass(0.7s);
        expectSoundScreen(game);
        game.press("mailReader.btnClose");
    }
    // Newest first, so the marches appear backwards: attack 1, scouting 7, hunt 2 and the shared
    // mail of both loads 8. The last 1 is a report that was there before the first march.
    EXPECT_EQ(kinds, "1 7 2 8 1 ");

    game.press("mail_w3");
    game.press("coordinateLb");
    EXPECT_FALSE(game.has("mailList")) << "the map is there to be seen";
}

TEST(ReportScreens, WhatHappenedWhileTheGameWasClosedWaitsAtTheLogin) {
    Hunter game;
    game.send(March_Type::MARCH_TP_ATK, {90, 200});
    game.restart();
    // Moves the clock alone, without frames of the game, so the march comes to its end while
    // nobody is logged in. The report must then come from the server with the login.
    game.clock.pass(3600);
    game.login();
    game.press("MAIL");
    // The report of this attack and the one that the account has from the beginning.
    EXPECT_EQ(mails(MailType::Report).size(), 2u);
}

TEST(ReportScreens, AFullMailboxOpensWithFiveRows) {
    ReportGame game;
    game.onServer([](const Data& state) {
        Data reports = state["more"]["mails"]["6"];
        // Each entry gets a clone of its own, as the same Data under 500 keys would be one shared
        // mail. Together with the 13 reports of the account this makes the 513 below.
        for (int i = 0; i < 500; ++i) reports.set(text::of("x", i), reports["r3"].clone());
    });
    game.openReports();
    EXPECT_EQ(mails(MailType::Report).size(), 513u);
    EXPECT_EQ(dynamic_cast<LongList&>(game.part("mailList.ListView")).rowCount(), 5);

    // Answers that come after their screen has gone.
    game.tap("mail_r1");
    // Follows the tap on the mail without any wait, so that the reader is closed while its answer
    // is still under way. The 2 s at the end give the late answers time to arrive.
    game.tap("mailReader.btnClose");
    game.press("systemBtn");
    game.tap("starBtn");
    game.tap("btnClose");
    game.pass(2s);
    EXPECT_FALSE(game.has("mailList"));
}
