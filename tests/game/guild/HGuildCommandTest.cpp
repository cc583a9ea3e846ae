/*
 * Drives the guild's proxy and command with a test player, without playing through the screens.
 * Requests go out through the proxy, the local server answers while time passes, and the tests
 * read the result from the command. They also look at what the server received and which messages
 * were heard, so that both the traffic and the stored state are pinned down.
 */
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class GuildTest : public testing::Test {
protected:
    void join() {
        proxy_.requestApplyGuild("1");
        player_.pass(0.3);
    }

    TestPlayer player_;
    // Members are initialised in the order of their declaration, so the player already exists when
    // the command and the proxy are fetched.
    HGuildCommand& guild_ = *_GPHC<HGuildCommand>();
    const HGuildProxy& proxy_ = *_GPHP<HGuildProxy>();
};

}  // namespace

TEST_F(GuildTest, ASearchThatFindsNothingSaysSoAndLeavesAnEmptyPage) {
    proxy_.requestGuildRank(2, 2);
    player_.pass(0.3);
    EXPECT_EQ(guild_.rankData().totalPages, 2);
    EXPECT_EQ(guild_.rankData().list.at(2).size(), 2u);
    proxy_.requestRearchGuild("Nobody's", {});
    player_.pass(0.3);
    EXPECT_EQ(player_.prompt(), _T("guild_noSearch").text);
    EXPECT_TRUE(guild_.searchResult().empty());
    EXPECT_EQ(guild_.rankData().list.at(2).size(), 2u) << "the ranking stays";
    // Without a chosen language the field is left out of the request and not sent empty.
    EXPECT_FALSE(player_.server.received("SEARCH_GUILD")[0].has("lang"));
}

TEST_F(GuildTest, JoiningOpensTheGuildAndLeavingItZeroesItsBadges) {
    player_.hear<REMOVE_GUILD_LIST_VIEW, SHOW_GUILD_VIEW, REMOVE_GUILD_VIEW>();
    join();
    EXPECT_EQ(guild_.getGuildShortName(), "RAV");
    EXPECT_THAT(player_.heard(), ElementsAre("REMOVE_GUILD_LIST_VIEW", "SHOW_GUILD_VIEW"));
    EXPECT_EQ(player_.asked("Req_Mass_List_DATA"), 1u);
    // While he has a guild, a new connection asks for the rallies again, which raises the count
    // from 1 to 2. After he is put out, the same loss of connection must leave it at 2.
    player_.server.dropConnections();
    player_.pass(12.5);
    EXPECT_EQ(player_.asked("Req_Mass_List_DATA"), 2u);

    // Sets a badge by hand, so that the total of 0 below can come only from the clearing.
    gRedTips->guild.giftNums.set(2);
    player_.server.push("Ack_Be_Kicked_Guild", {});
    player_.pass(0.5);
    EXPECT_FALSE(guild_.hasGuild());
    EXPECT_EQ(gRedTips->guild.totalNums.get(), 0);
    // Reading the heard messages starts the list anew: the two from joining are not in it any
    // more.
    EXPECT_THAT(player_.heard(), ElementsAre("REMOVE_GUILD_VIEW"));
    player_.server.dropConnections();
    player_.pass(12.5);
    EXPECT_EQ(player_.asked("Req_Mass_List_DATA"), 2u) << "no guild, no rallies";
}

TEST_F(GuildTest, MembersStandByGradeAndLeadersDecideOnThem) {
    join();
    const std::string uid = player_.state()["uid"].text();
    player_.server.with([&](localserver::World& world) {
        world.shared["guilds"]["1"]["members"][uid].set("status", 9);
        world.shared["guilds"]["1"]["members"]["u4"].set("status", 3);
    });
    // The grades are changed on the server beforehand, as this request is what brings them to the
    // player.
    proxy_.requestGuildMember({});
    proxy_.requestApplyJoinGuild();
    player_.pass(0.3);
    EXPECT_TRUE(guild_.membersData().at(G_M_Status::Member).contains("u4")) << "an unknown grade";
    EXPECT_EQ(guild_.applyList().size(), 1u);

    // Three decisions go out together. u11 moves from the applicants to the members, u6
    // disappears, and u4 changes from one grade's list to the other, all without a new request for
    // the list by the test.
    proxy_.requestAgreeJoin({"u11"});
    proxy_.requestDoKick("u6");
    proxy_.setMemberGrade("u4", G_M_Status::Elite);
    player_.pass(0.5);
    EXPECT_TRUE(guild_.applyList().empty());
    EXPECT_TRUE(guild_.membersData().at(G_M_Status::Member).contains("u11"));
    EXPECT_FALSE(guild_.membersData().at(G_M_Status::Member).contains("u6"));
    EXPECT_TRUE(guild_.membersData().at(G_M_Status::Elite).contains("u4"));
}

TEST_F(GuildTest, GiftsGoIntoTheBagAndTheirMoneyIsCountedOnce) {
    join();
    // Both amounts are compared with what he had before. Diamonds booked twice would show here as
    // 10 more instead of 5.
    const double diamonds = gUser->getItem("D");
    const double items = gItemMgr->getItemById("SPD2");
    proxy_.openOneGuildGift({.giftId = "n1", .type = "1"});
    player_.pass(0.3);
    EXPECT_EQ(gItemMgr->getItemById("SPD2"), items + 1);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 5);
    const auto isOpened = [](const GuildGiftDataStruct& gift) { return gift.isOpened(); };
    EXPECT_EQ(std::ranges::count_if(guild_.gifts(), isOpened), 1);
}
