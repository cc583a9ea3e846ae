/*
 * Runs the mail command and its proxy against a test server, from the request to the changed
 * lists, bag and counters. The proxy sends the requests, and the command holds the lists, the
 * mails read and the selection that the tests look at. Answers arrive only as time passes, so a
 * check has to follow player_.pass. The fixture loads the lists before each test.
 */
#include "game/mail/HEmailCommand.h"

#include "game/items/UserItemMgr.h"
#include "game/mail/MailMessages.h"
#include "game/redtips/RedTips.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class MailTest : public testing::Test {
protected:
    MailTest() {
        proxy_.requestGetAllEMail();
        player_.pass(0.3);
    }

    // Declared first, so that the player exists before the two references below are looked up and
    // outlives them.
    TestPlayer player_;
    HEmailCommand& mails_ = *_GPHC<HEmailCommand>();
    const HEmailProxy& proxy_ = *_GPHP<HEmailProxy>();
};

}  // namespace

TEST_F(MailTest, ReadingOneMarksItInItsList) {
    // Listening starts after the fixture's load, so the messages of that load are not among those
    // heard.
    player_.hear<REFRESH_MAIL, REDTIP_READ_MAIL>();
    EXPECT_EQ(mails_.allMailData().at("6")[0].isRead, 0);
    const int unread = gRedTips->mail.battleNums.get();
    EXPECT_GT(unread, 0);
    proxy_.requestReadEMail("r1", MailType::Report);
    player_.pass(0.3);
    EXPECT_EQ(mails_.allMailData().at("6")[0].isRead, 1);
    EXPECT_EQ(gRedTips->mail.battleNums.get(), unread - 1);
    EXPECT_EQ(mails_.readMailData().at("r1").battleReportContent->detailData[0].lord.name, "Gruff");
    EXPECT_THAT(player_.heard(), ElementsAre("REFRESH_MAIL", "REDTIP_READ_MAIL"));
}

TEST_F(MailTest, OnlyTheItemsOfARewardGoIntoTheBag) {
    // Diamonds are compared with the amount held before. They are counted with the user, and the
    // bag must show 0 of them.
    const double diamonds = gUser->getItem("D");
    proxy_.requestGetEmailReward("s1", MailType::System);
    player_.pass(0.5);
    EXPECT_EQ(gItemMgr->getItemById("EXPH3"), 14);
    EXPECT_EQ(gItemMgr->getItemById("D"), 0);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 20);
    // Taking a reward also tells the server that the mail is read. The flag isGetReward is 0 once
    // the reward is taken.
    EXPECT_EQ(player_.server.received("READ_EMAIL").back()["mail"].text(), "s1");
    EXPECT_EQ(mails_.readMailData().at("s1").isGetReward, 0);
}

TEST_F(MailTest, RewardsOfManyAreAddedUp) {
    proxy_.requestGetAllEmailReward({"s1", "s2"});
    player_.pass(0.5);
    // The same 14 as from s1 alone, so s2 adds none of this item.
    EXPECT_EQ(gItemMgr->getItemById("EXPH3"), 14);
    EXPECT_EQ(gUser->getItem("D"), 620);
}

TEST_F(MailTest, WhatIsWrittenSavedOrDeletedChangesTheLists) {
    // The selection is counted across lists: one system mail and one letter make 2.
    mails_.select(MailType::System, "s2", true);
    mails_.select(MailType::Player, "p1", true);
    EXPECT_EQ(mails_.getBindData()["selectedNums"].whole(), 2);
    proxy_.requestWriteEMail(
        {.tp = W_E_Type::Personal, .title = "Hello", .content = "Hi & bye", .fidk = "u2"});
    proxy_.requestCollectEMail("p1", MailType::Player);
    player_.pass(0.5);
    EXPECT_EQ(mails_.allMailData().at("7").size(), 2u);
    EXPECT_EQ(mails_.readMailData().size(), 0u) << "the last list came after the reading";
    EXPECT_EQ(mails_.getBindData()["selectedNums"].whole(), 1) << "the favourite has left its list";

    // One waiting reward holds back the whole request: s2 stays too, until it is named alone. Its
    // deletion also takes it out of the selection, from 1 to 0.
    proxy_.requestDeleteEMail({{"0", {"s1", "s2"}}});
    player_.pass(0.5);
    EXPECT_EQ(mails_.mails(MailType::System).size(), 2u) << "the reward of s1 waits";
    proxy_.requestDeleteEMail({{"0", {"s2"}}});
    player_.pass(0.5);
    EXPECT_EQ(mails_.mails(MailType::System).size(), 1u);
    EXPECT_EQ(mails_.getBindData()["selectedNums"].whole(), 0);
}

TEST_F(MailTest, AWaitingRewardKeepsOnlyItsOwnMail) {
    for (const char* mail : {"s1", "s2"}) proxy_.requestCollectEMail(mail, MailType::System);
    player_.pass(0.5);
    // Selects and deletes all saved mails, then counts what is left. Unlike the request with named
    // mails, this spares just the one whose reward waits, so the first call leaves s1 and the
    // second, after the claim, nothing.
    const auto left = [&] {
        mails_.selectAll(MailType::Saved);
        mails_.deleteSelected(MailType::Saved);
        player_.pass(0.5);
        return mails_.mails(MailType::Saved).size();
    };
    EXPECT_EQ(left(), 1u);
    proxy_.requestGetEmailReward("s1", MailType::Saved);
    player_.pass(0.5);
    EXPECT_EQ(left(), 0u);
}

TEST_F(MailTest, ABrokenEntryAndABlockedLordsLettersAreLeftOut) {
    // The changes are made on the server, so the lists must be requested again. The entry without
    // a type raises an error, yet s2 beside it is still read.
    player_.with([](Data state) {
        state["more"]["mails"]["0"]["s1"].set("type", {});
        state["more"]["mails"]["1"].set("p2", Data::map({{"type", 1}, {"uid", "u5"}, {"fn", 1}}));
    });
    proxy_.requestGetAllEMail();
    player_.pass(0.3);
    player_.expectError();
    EXPECT_EQ(mails_.mails(MailType::System).size(), 1u);
    // Selecting all serves to count the letters: p1 is in, p2 from u5 is not.
    mails_.selectAll(MailType::Player);
    EXPECT_EQ(mails_.getBindData()["selectedNums"].whole(), 1) << "the player has blocked u5";
}
