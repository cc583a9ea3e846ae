/*
 * Drives the chat, block list, translation and ranking commands against a test player's server. A
 * test pushes lines or calls a proxy, lets time pass so that the answer arrives, and then reads
 * what the command holds, the unread counters or the prompt. Commands and counters are reached
 * through globals, so the fixture sets both counters to zero before a test begins.
 */
#include "core/messages/Questions.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/HBlackListCommand.h"
#include "game/chat/SChatCommand.h"
#include "game/chat/views/ChatTexts.h"
#include "game/general/HManagerCommand.h"
#include "game/rank/HRankCommand.h"
#include "game/redtips/RedTips.h"
#include "net/TestPlayer.h"

#include <gtest/gtest.h>

namespace {

class ChatTest : public testing::Test {
protected:
    ChatTest() {
        chat_.resetData();  // the server has sent its history
        for (RedTip* unread : {&unread_, &gRedTips->guildChatNums}) unread->set(0);
    }
    void receive(const std::vector<const char*>& authors) {
        Data list = Data::list();
        // A uid that begins with g puts the line on channel 2, the guild's, and any other on
        // channel 1. The lines share one time, so their order is that of the list.
        for (const char* uid : authors)
            list.append(Data::map(
                {{"channel", uid[0] == 'g' ? 2 : 1}, {"uid", uid}, {"content", "hello"}, {"time", 2e12}}));
        player_.server.push("Ack_Chat_Recv", Data::map({{"chatData", list}}));
        player_.pass(0.5);
    }
    /// Authors of what the world's chat shows.
    std::string shown() {
        std::string authors;
        // std::get throws on an entry that is no player's line, so this serves only while the
        // world's chat holds no notice. A space follows each uid, hence "u2 ".
        for (const ChatEntry& entry : chat_.worldMsg())
            authors += std::get<std::shared_ptr<const ChatDataStruct>>(entry)->uid + " ";
        return authors;
    }

    TestPlayer player_;
    SChatCommand& chat_ = *_GPSC<SChatCommand>();
    RedTip& unread_ = gRedTips->worldChatNums;
};

}  // namespace

TEST_F(ChatTest, BlockedPlayersAreNotHeard) {
    receive({"u5", "u2", "g1"});
    EXPECT_EQ(shown(), "u2 ") << "blocked since the login";
    EXPECT_EQ(unread_.get(), 1);
    EXPECT_EQ(gRedTips->guildChatNums.get(), 1);
    receive({"u5"});
    EXPECT_EQ(unread_.get(), 1);
}

TEST_F(ChatTest, WhoIsBlockedMayBeToldAfterTheirMessagesHaveCome) {
    receive({"u7", "u2"});
    tell(TakeBlackList{Data::list({Data::map({{"uid", "u7"}})})});
    // The line of u7 had been counted as well: hiding it takes the unread number from 2 back to 1.
    EXPECT_EQ(shown(), "u2 ");
    EXPECT_EQ(unread_.get(), 1);
}

TEST_F(ChatTest, HidingWhatWasReadLeavesNothingUnread) {
    receive({"u2", "u3", "u2"});
    unread_.set(0);
    // Both lines of u2 were read already, so taking them off the count must stop at 0 and not
    // reach -2.
    chat_.shieldData("u2");
    EXPECT_EQ(unread_.get(), 0);
    EXPECT_EQ(shown(), "u3 ");
    chat_.unShieldData("u2");
    // Freeing a player twice must not bring the lines back twice.
    chat_.unShieldData("u2");
    EXPECT_EQ(shown(), "u2 u3 u2 ");
    EXPECT_EQ(unread_.get(), 2);
}

TEST_F(ChatTest, WhatComesAgainAfterAReconnectionIsNotNew) {
    receive({"u2", "u3"});
    chat_.resetData();
    receive({"u2", "u3"});
    EXPECT_EQ(shown(), "u2 u3 ");
    EXPECT_EQ(unread_.get(), 2);

    unread_.set(0);
    SChatCommand afterTheNextLogin;
    // A fresh command still knows that time 2e12 was seen, so of these two lines the later one
    // alone counts as unread.
    afterTheNextLogin.onReceive({{.channel = SChatCommand::World, .time = 2e12, .uid = "u2"},
                                 {.channel = SChatCommand::World, .time = 2e12 + 1, .uid = "u2"}});
    EXPECT_EQ(unread_.get(), 1);
}

TEST_F(ChatTest, BlockingShowsTheName) {
    _GPHP<HBlackListProxy>()->shieldMassage("u4");
    player_.pass(0.3);
    EXPECT_EQ(player_.prompt(), _T("Maincity_269", "Maren").text);
    _GPHP<HBlackListProxy>()->unShieldMassage("u5");
    player_.pass(0.3);
    // u5 was blocked since the login and u4 came to it; with u5 freed, one is left.
    EXPECT_EQ(_GPHC<HBlackListCommand>()->blackList().size(), 1u);
}

TEST_F(ChatTest, AMessageGoesOutAndATranslationComesBack) {
    _GPSP<SChatProxy>()->sendChatMsg(SChatCommand::World, "Good \"day\"");
    player_.pass(0.5);
    EXPECT_EQ(chat_.worldMsg().size(), 1u);
    _GPHP<HManagerProxy>()->wordTranslate("m1", "Good day", "de");
    player_.pass(0.3);
    EXPECT_EQ(chat_.getTranslation("m1")->content, "[de] Good day");
    EXPECT_EQ(shortLine({.msgId = "m1", .name = "Ann"}), "Ann: [de] Good day");
    EXPECT_EQ(shortLine({.content = "Welcome"}), "Welcome") << "nobody has said it";
    // An empty text isn't worth a request: the count stays at the 1 of the first translation.
    _GPHP<HManagerProxy>()->wordTranslate("m2", "", "de");
    EXPECT_EQ(player_.asked("Chat_Translate"), 1u);
}

TEST_F(ChatTest, ARankingComesPageByPage) {
    Data page;
    _GPHP<HRankProxy>()->requestRankViewData(1, 1, [&](const Data& info) { page = info; });
    player_.pass(0.3);
    EXPECT_EQ(page["rank_list"][1]["name"].text(), "Aldous");
    EXPECT_EQ(page["my_rank"].whole(), 4);
}
