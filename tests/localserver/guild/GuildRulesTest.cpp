/*
 * Exercises the guild's requests with two players, "a" and "b", who share one world; a request
 * without a name comes from "a". join() puts a player into a guild at a given grade, and the tests
 * then ask, let time go by and read the replies, the state and the messages in pushed and told.
 * Moving now alone only changes the clock, whereas pass() also lets the server do its due work,
 * and several tests depend on that difference. Guild data sits in world_.shared and each player's
 * own share under "more" in his state.
 */
#include "base/Text.h"
#include "localserver/TwoPlayers.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/state/Goods.h"

#include <gmock/gmock.h>

using namespace localserver;
using testing::ElementsAre;

namespace {

class GuildServer : public TwoPlayers {
protected:
    // Asks as "a", so this is the balance that he is shown, not a value read from the state.
    double gold() { return ask("My_GUILD").info["group"]["group_gold"].number(); }
};

}  // namespace

TEST_F(GuildServer, EachRightBeginsWithItsGrade) {
    // The order matters, because all twelve run against one guild. u6 is given his grades before
    // he is expelled, and the transfer comes last because it gives away the rights that the others
    // need.
    const std::pair<const char*, const char*> tries[] = {
        {"GroupAction.groupReAdv", R"({"content": "Join us"})"},
        {"Get_APPLY_LIST", "{}"},
        {"SET_GUILD_MESSAGE", R"({"type": "inner", "msg": "x"})"},
        {"SET_GUILD_MESSAGE", R"({"type": "outer", "msg": "x"})"},
        {"SET_GUILD_MESSAGE", R"({"type": "center", "msg": "x", "k": 1, "x": "10", "y": "20"})"},
        {"SET_GRADE", R"({"fid": "u6", "grade": 6})"},
        {"SET_GRADE", R"({"fid": "u6", "grade": 1})"},
        {"DO_KICK", R"({"fid": "u6"})"},
        {"SET_GUILD_LANGUAGE", R"({"lang": "de"})"},
        {"SET_GROUP_IMG", R"({"id": "BAN2"})"},
        {"SET_APPLY_MOUDLE", R"({"wait": 1})"},
        {"DO_TRANSFER", R"({"fid": "u4"})"},
    };
    // Pairs of grade and number of accepted requests: none up to 6, two at 7, eight at 8 and all
    // twelve at 9.
    const std::pair<int, int> allowed[] = {{1, 0}, {6, 0}, {7, 2}, {8, 8}, {9, 12}};
    for (const auto& [status, count] : allowed) {
        join(status);
        int accepted = 0;
        for (const auto& [action, fields] : tries) accepted += ask(action, fields).msg == "success";
        EXPECT_EQ(accepted, count) << "grade " << status;
        // Guilds needs a Caller that it can refer to; the temporary one lives until the end of
        // this statement. Clearing the shared data as well gives the next grade an untouched
        // guild.
        Guilds(*std::make_unique<Caller>(callerOf("a"))).leave("a");
        world_.shared = {};
    }
}

/// The server may have been killed.
TEST_F(GuildServer, TellsSinceWhenAMemberIsAwayWhoHasNotTakenHisLeave) {
    join(grade::member);
    join(grade::member, "b");
    const double begun = now;
    pass(60, "b");
    // Only the clock moves here, so nothing is noted for "b" in this hour. His time must stay at
    // the last one noted during his 60 seconds, begun + 59.
    now += 3600;
    double seen = 0;
    for (const Data& member : ask("Member_GUILD").info["member"].values())
        if (member["uid"].text() == "b") seen = member["last_login_time"].number();
    EXPECT_EQ(seen, begun + 59);
}

TEST_F(GuildServer, ItsPowerIsThatOfItsMembers) {
    // Asked by "b", who is not a member, so the figure is the one that outsiders see.
    const auto power = [&] {
        return ask("GET_GUILD_VIEW_INFO", R"({"gid": "1"})", "b").info["group"]["g_sword"].number();
    };
    const double before = power();
    state()["lord"].set("sword", 500);
    join(grade::member);
    EXPECT_EQ(power(), before + 500);
    state()["lord"].set("sword", 800);
    // A member's new power reaches the guild with the next pass(). When he quits, the updated 800
    // is taken off and not the 500 that he came with.
    pass(1);
    EXPECT_EQ(power(), before + 800);
    ask("QUIT_GUILD");
    EXPECT_EQ(power(), before);
}

TEST_F(GuildServer, RefusesWhatDoesNotFitAndTakesNothing) {
    struct Case {
        const char *action, *fields, *refusal;
    };
    // The third text is the exact refusal, so a request that fails for another reason is noticed.
    // SPD1, for instance, fails for lack of guild gold, while D is refused whatever the balance.
    const Case cases[] = {
        {"CREATE_GUILD", R"({"name": "Wolves", "shortName": "WLV"})", "word_notAllowed"},
        {"APPLY_GUILD", R"({"gid": "4"})", "word_notAllowed"},
        {"QUIT_GUILD", "{}", "word_notAllowed"},
        {"SET_GRADE", R"({"fid": "u6"})", "word_notAllowed"},
        {"SET_GRADE", R"({"fid": "u6", "grade": 5})", "word_notAllowed"},
        {"SET_GRADE", R"({"fid": "u6", "grade": 9})", "word_notAllowed"},
        {"SET_GRADE", R"({"fid": "a", "grade": 8})", "word_notAllowed"},
        {"SET_GUILD_MESSAGE", R"({"type": "center", "msg": "x", "k": 1, "x": "", "y": "20"})", "err_code_6"},
        {"SET_GUILD_MESSAGE", R"({"type": "center", "msg": "x", "k": 1, "x": "512", "y": "2"})",
         "err_code_6"},
        {"CHANGE_NAME", R"({"name": "Oaken Shield", "type": 2})", "clan_function_80"},
        {"SET_GROUP_IMG", R"({"id": "BAN99"})", "word_notAllowed"},
        {"Release_Guild_Messages", R"({"gid": "2", "msg": "  "})", "guild_noMessage"},
        {"Buy_Guild_Item", R"({"itemid": "SPD1", "buy_num": 1})", "union_group_gold"},
        {"Buy_Guild_Item", R"({"itemid": "D", "buy_num": 1})", "word_notAllowed"},
        {"Buy_Guild_Item", R"({"itemid": "SPD1", "buy_num": -1})", "word_notAllowed"},
        {"Open_Guild_Gift", R"({"index": "n9"})", "word_notAllowed"},
        {"GroupAction.askGroupHelp", R"({"type": 1, "build_idu": 1})", "word_notAllowed"},
        {"LV_UP_GODNESS", "{}", "word_notAllowed"},
        {"GroupAction.summonGroupBoss", R"({"level": 99})", "word_notAllowed"},
        {"GroupAction.groupBossInspire", "{}", "word_notAllowed"},
        {"GroupAction.clearUpReviveTime", "{}", "word_notAllowed"},
        {"AttackAction.attack", R"({"pk_type": 6})", "msg_code_237"},
        {"GroupAction.doDonate", R"({"tech_id": "UT9", "type": 1})", "word_notAllowed"},
    };
    // As president he has the right to all of this, so the refusals come from the requests
    // themselves.
    join(9);
    state()["user_info"].set("vip_lv", 0);
    // Cloned, because both parts share the state. Only the bag and the money are compared.
    const Data before = Data::list({state()["bagView"], state()["user_info"]["score"]}).clone();
    for (const auto& [action, fields, refusal] : cases)
        EXPECT_EQ(ask(action, fields).msg, refusal) << action << fields;
    EXPECT_TRUE(Data::list({state()["bagView"], state()["user_info"]["score"]}) == before);

    for (const char* action : {"GET_GUILD_HELP_LIST", "Help_All", "Guild_Gift_View", "Get_APPLY_LIST",
                               "GroupAction.groupBossView", "GroupAction.techView", "GroupAction.lottery"})
        EXPECT_EQ(ask(action, "{}", "b").msg, "word_notAllowed") << action << " without a guild";
}

TEST_F(GuildServer, OutsidersDoNotReadWhatIsMeantForMembers) {
    const auto card = [&] { return ask("GET_GUILD_VIEW_INFO", R"({"gid": "1"})").info["group"]; };
    EXPECT_TRUE(card()["outer_message"]);
    // Both messages must be absent, so a single one that shows through makes the condition true
    // and the test fail.
    EXPECT_FALSE(card()["inner_message"] || card()["center_message"]);
    join(1);
    EXPECT_TRUE(card()["inner_message"] && card()["center_message"]);
}

TEST_F(GuildServer, AFounderPaysPicksFromTwoLordsAndHandsOver) {
    state()["lord"].set("lv", 12);
    state()["maincity"]["building_list"]["1"].set("build_lv", 5);
    // Founding costs 200, which leaves the 50 that are checked below.
    state()["user_info"]["score"].set("D", 250);
    EXPECT_EQ(ask("CHECK_NAME", R"({"name": "RAV", "type": 1})").info["code"].whole(), 2);
    EXPECT_EQ(ask("CHECK_NAME", R"({"name": "RAVE", "type": 1})").info["code"].whole(), 1);
    // No short name is sent, and the server takes the first three letters of "Raver".
    EXPECT_EQ(ask("GroupAction.create", R"({"name": "Raver"})").info["group"]["g_s_name"].text(), "Rav");
    EXPECT_EQ(state()["user_info"]["score"]["D"].whole(), 50);
    ask("LordAction.changeName", R"({"name": "Alix", "guide_id": "1"})");
    EXPECT_EQ(ask("My_GUILD").info["group"]["cu_name"], "Alix") << "the president's new name";
    // Twelve seconds bring two applicants, u11 and u12.
    pass(12);
    // With the founder inside, a limit of 2 leaves one place. A list of two is then refused as a
    // whole instead of admitting the first, and u11 alone fits.
    world_.shared["guilds"]["100"].set("maxmember", 2);
    EXPECT_EQ(ask("AGREE_APPLY", R"({"fid_arr": "u11,u12"})").msg, "guild_isFull");
    EXPECT_EQ(ask("My_GUILD").info["group"]["tipNum"]["join"].whole(), 2) << "nobody was let in";
    EXPECT_EQ(ask("AGREE_APPLY", R"({"fid_arr": "u11"})").info["member"].whole(), 2);
    EXPECT_EQ(ask("REFUSE_APPLY", R"({"fid_arr": "u12"})").msg, "success");
    EXPECT_EQ(ask("SET_GRADE", R"({"fid": "u11", "grade": 8})").msg, "success");
    EXPECT_EQ(ask("DO_TRANSFER", R"({"fid": "u11"})").msg, "success");
    // After the transfer the founder is an ordinary member of grade 1.
    EXPECT_EQ(ask("My_GUILD").info["status"].whole(), 1);
}

TEST_F(GuildServer, ANewGuildThatAdmitsEverybodyHasNobodyWaiting) {
    state()["lord"].set("lv", 30);
    ask("CREATE_GUILD", R"({"name": "Wolves", "shortName": "WLV"})");
    // With wait at 0 nobody has to be approved: the applicants who come in the next twelve seconds
    // are members at once, two beside the founder.
    ask("SET_APPLY_MOUDLE", R"({"wait": 0})");
    pass(12);
    EXPECT_EQ(ask("My_GUILD").info["group"]["tipNum"]["join"].whole(), 0);
    EXPECT_EQ(ask("Member_GUILD").info["member"].size(), 3u);
}

TEST_F(GuildServer, AnEntryWithdrawsTheOtherApplications) {
    // A pass of 0 means that the application is waiting, so two can stand open at the same time.
    for (const char* gid : {R"({"gid": "2"})", R"({"gid": "3"})"})
        EXPECT_EQ(ask("APPLY_GUILD", gid).info["pass"].whole(), 0);
    EXPECT_EQ(ask("APPLY_GUILD", R"({"gid": "5"})").msg, "guild_isFull");
    // Guild 2 has accepted by now. The application to guild 3 must go with it, or "a" could be
    // admitted to a second guild.
    pass(62);
    EXPECT_EQ(ask("My_GUILD").info["group"]["gid"].text(), "2");
    EXPECT_THAT(pushed, testing::Contains("GUILD_APPROVAL"));
    EXPECT_FALSE(world_.shared["guilds"]["3"]["applies"].has("a"));
}

TEST_F(GuildServer, APlayerHearsThatHeIsAdmittedExpelledAndWithoutAGuild) {
    join(grade::leader);
    // Makes the application wait, so that the message can only come from the approval.
    world_.shared["guilds"]["1"].set("wait", 1);
    ask("APPLY_GUILD", R"({"gid": "1"})", "b");
    ask("AGREE_APPLY", R"({"fid_arr": "b"})");
    EXPECT_THAT(told, ElementsAre("b GUILD_APPROVAL"));
    ask("DO_KICK", R"({"fid": "b"})");
    EXPECT_THAT(told, ElementsAre("b GUILD_APPROVAL", "b Ack_Be_Kicked_Guild"));

    join(grade::member, "b");
    // Drops the two earlier messages, so that the list below holds only what the dissolution
    // sends.
    told.clear();
    EXPECT_EQ(ask("Dismiss_GUILD").msg, "success");
    EXPECT_THAT(told, ElementsAre("b Ack_Be_Kicked_Guild", "b Ack_Red_Tips"));
    // The letter about it is the last one in the mailbox of "b".
    EXPECT_EQ(state("b")["more"]["mails"]["0"].values().back()["preview2"]["key"], "guild_dissolved_title");
}

TEST_F(GuildServer, ANewGuildFindsNothingOfADissolvedOne) {
    const auto found = [this](const char* fields, const char* uid) {
        // Raised so that the level does not stand in the way of founding a guild.
        state(uid)["lord"].set("lv", 30);
        return ask("CREATE_GUILD", fields, uid).info["group"]["gid"].text();
    };
    const std::string wolves = found(R"({"name": "Wolves", "shortName": "WLV"})", "a");
    Caller caller = callerOf("a");
    // Leaves a line in the guild's chat that a later guild must not find.
    addChatLine(caller, guildChannel, "a", "Hello wolves");
    ask("Dismiss_GUILD");
    // Were the number used again, the new guild would be taken for the old one wherever data is
    // kept by gid. The chat of the old number must be empty besides.
    EXPECT_NE(found(R"({"name": "Foxes", "shortName": "FOX"})", "b"), wolves);
    EXPECT_EQ(chatHistory(caller, wolves).size(), 0u);
}

TEST_F(GuildServer, ReadingChangesNothing) {
    join(grade::leader);
    // Lets the work that is due after joining happen first, so that it is not mistaken for an
    // effect of the reading.
    pass(1);
    const auto kept = [this] {
        // Collects what a careless read could bring up to date: members, power, score and the
        // player's own share. Kept as text, since the Data would follow the changes.
        const Data guild = world_.shared["guilds"]["1"], purse = state()["more"]["guild"];
        return writeJson(Data::list({guild["members"], guild["g_sword"], guild["group_score"], purse}));
    };
    const std::string before = kept();
    // A new power and a new day are now both waiting to be worked in. The reads must leave them
    // waiting, and the pass(1) at the end shows that there was indeed something to do.
    state()["lord"].set("sword", 5);
    now += 86400;
    for (const char* action : {"My_GUILD", "Member_GUILD", "GROUP_RANKING", "GET_GUILD_HELP_LIST"})
        EXPECT_EQ(ask(action, R"({"gid": "1"})").msg, "success") << action;
    EXPECT_EQ(kept(), before);
    pass(1);
    EXPECT_NE(kept(), before);
}

TEST_F(GuildServer, WhoComesBackFindsNoNewBoxes) {
    const auto boxes = [this] { return state()["more"]["guild"]["gifts"].size(); };
    ask("APPLY_GUILD", R"({"gid": "1"})");
    const std::size_t before = boxes();
    EXPECT_GT(before, 0u);
    // Emptied so that any box given on the second entry would be seen. Without a rule against it,
    // leaving and returning would yield boxes again and again.
    state()["more"]["guild"].set("gifts", Data::map());
    ask("QUIT_GUILD");
    ask("APPLY_GUILD", R"({"gid": "1"})");
    EXPECT_EQ(boxes(), 0u);
}

TEST_F(GuildServer, PlayersShortenEachOthersWorks) {
    for (const char* uid : {"a", "b"}) join(grade::member, uid);
    // Shares the state of "b", so its time shows the shortened end after the help. The old end is
    // copied as a number.
    const Data work = state("b")["maincity"]["queue"]["1"];
    const double end = work["time"].number();
    ASSERT_EQ(ask("GroupAction.askGroupHelp", R"({"type": 1, "build_idu": 74})", "b").msg, "success");
    // The work is named by the text "74" here and by the number 74 in the request for help; both
    // must find the same entry.
    EXPECT_EQ(ask("Help_One", R"({"fid": "b", "type": 1, "build_idu": "74"})").msg, "success");
    EXPECT_LT(work["time"].number(), end);
    EXPECT_THAT(told, testing::Contains("b Ack_Union_Goddess_Help"));
    EXPECT_EQ(ask("All_Help_Log", "{}", "b").info["help_log"][1]["name"], "a");
}

TEST_F(GuildServer, AHelpPaysOnceForEachRequestUntilTheDaysCap) {
    join(1);
    EXPECT_EQ(ask("Help_One", R"({"fid": "u3", "type": 2, "build_idu": "20"})").msg, "success");
    EXPECT_EQ(ask("Help_One", R"({"fid": "u3", "type": 2, "build_idu": "20"})").msg, "word_notAllowed");
    // Helps with all that is left, which brings the gold to 300 and empties the list.
    EXPECT_EQ(ask("Help_All").msg, "success");
    EXPECT_EQ(gold(), 300);
    EXPECT_EQ(ask("GET_GUILD_HELP_LIST").info["help_list"].size(), 0u);

    // With 950 gained today, 50 are left under the cap of 1000. The next line clears the mark that
    // "a" has helped u2, so that there is something to help with again.
    state()["more"]["guild"].set("gained", 950);
    world_.shared["guilds"]["1"]["helps"]["u2"]["s1"]["helpers"].set("a", {});
    ask("Help_All");
    EXPECT_EQ(gold(), 350) << "50 were left for today";
    now += 86400;
    // The new day is worked in here: today's gain returns to 0 while the balance of 350 stays.
    pass(1);
    EXPECT_EQ(ask("My_GUILD").info["group"]["group_gold_cur"].whole(), 0);
    EXPECT_EQ(gold(), 350);
    const Data bought = ask("Buy_Guild_Item", R"({"itemid": "SPD1", "buy_num": 2})").info;
    EXPECT_EQ(bought["group_gold"].whole(), 350 - 2 * 40);
}

TEST_F(GuildServer, ABuyerSharesABoxAndOnlyWhatIsOverGoesAway) {
    join(1);
    join(1, "b");
    Caller buyer = callerOf("b");
    // Hands out the boxes of a purchase directly, without the payment. The buyer is "b", yet "a"
    // receives one too.
    giveBoxes(buyer, world_.tables.row("payment_mb", "5"));
    const auto gifts = [&] { return ask("Guild_Gift_View").info["data"]; };
    ASSERT_EQ(gifts().size(), 1u);
    // The box's key is made by the server, so it is read from the list and put into the request.
    const std::string index = text::of(R"({"type": 1, "index": ")", gifts().entries()[0].first, R"("})");
    // A box can be deleted only once it is of no more use. After it has been opened, a second
    // opening is refused and Delete_Guild_Gift_All removes it.
    EXPECT_EQ(ask("Delete_Guild_Gift_One", index).msg, "word_notAllowed") << "it can be opened still";
    EXPECT_GT(ask("Open_Guild_Gift", index).info["reward_list"].size(), 0u);
    EXPECT_EQ(ask("Open_Guild_Gift", index).msg, "word_notAllowed");
    EXPECT_EQ(ask("Delete_Guild_Gift_All").msg, "success");
    EXPECT_EQ(gifts().size(), 0u);
    // One second more than a day, after which the box that "b" has not opened can no longer be
    // opened.
    now += 86401;
    EXPECT_EQ(ask("Open_Guild_Gift", index, "b").msg, "word_notAllowed") << "too late";
}

TEST_F(GuildServer, TheBossIsWornDownByAllAndRewardsTheRanksWhenItLeaves) {
    join(1);
    join(1, "b");
    const auto boss = [&](const char* uid = "a") {
        return ask("GroupAction.groupBossView", "{}", uid).info["group_boss"];
    };
    const auto fight = [&](const char* uid = "a") {
        return ask("AttackAction.attack", R"({"pk_type": 6})", uid).msg;
    };
    const auto letters = [&](const char* uid) { return state(uid)["more"]["mails"]["0"].size(); };
    const double whole = boss()["boss_hp"].number();
    EXPECT_GT(whole, 0) << "the president has summoned it";
    // Long enough for another member to strike, so the health falls without either player having
    // fought.
    pass(100);
    const double left = boss()["boss_hp"].number();
    EXPECT_LT(left, whole) << "a member has struck";

    EXPECT_EQ(fight(), "success");
    // A second attack straight after the first has to wait, and so it must not lower the health
    // either.
    EXPECT_EQ(fight(), "union_boss_wait");
    // Read by "b", to show that both players face the same boss with the same health.
    const double weakened = boss("b")["boss_hp"].number();
    EXPECT_LT(weakened, left);
    pushed.clear();
    pass(1, "b");
    EXPECT_THAT(pushed, testing::Contains("GUILD_BOSS"));

    const auto before = letters("a");
    // Half an hour later the boss leaves. Only "b" is served then, and "a" must get his reward
    // letter all the same.
    now += 1800;
    pass(1, "b");
    EXPECT_EQ(letters("a"), before + 1);
    EXPECT_EQ(fight("b"), "msg_code_237");
}

TEST_F(GuildServer, EveryDayBringsTwoBossesAndABoughtOnePaysForItself) {
    join(1);
    const auto comes = [this] {
        // Looks first, then lets the server work, then moves on by half an hour so that this boss
        // is gone at the next look. The order makes each call stand for one boss.
        const bool isHere = ask("GroupAction.groupBossView").info["group_boss"]["boss_time"].number() > 0;
        pass(1);
        now += 1800;
        return isHere;
    };
    // Five calls of 1801 seconds and the 80,000 added here make 89,005 seconds, more than the
    // 86,400 of a day, so each turn begins on a new one.
    for (int day = 0; day < 4; ++day, now += 80'000) {
        // The calls run from left to right and stop at the first false, so two bosses come and the
        // third look finds none. The bought one then adds exactly one more.
        EXPECT_TRUE(comes() && comes() && !comes()) << day;
        EXPECT_EQ(ask("GroupAction.addSummonBoss").msg, "success");
        EXPECT_TRUE(comes() && !comes()) << day;
    }
}
