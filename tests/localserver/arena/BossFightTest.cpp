/*
 * Tests how the harm done to a boss turns into chests, letters and rewards, and how inspiration is
 * sold. Some tests end a fight directly with made-up harm, others let the chores start and end it
 * by the clock. Results are read from the newest letter of a player.
 */
#include "localserver/TwoPlayers.h"
#include "localserver/arena/BossFight.h"

using namespace localserver;

namespace {

struct BossFights : TwoPlayers {
    // Ends a fight of 60 seconds against a boss of level 1 without having run one. `harm` maps
    // each uid to the harm done.
    void end(std::int64_t boss, const Data& harm) {
        Caller caller = callerOf("a");
        BossFight(caller, boss).end(Data::map({{"lv", 1}, {"seconds", 60}, {"harm", harm}}));
    }
    /// The last letter's title and what it brings.
    std::string letter(const char* uid) {
        const auto mails = state(uid)["more"]["mails"]["0"].values();
        return mails.empty()
                   ? ""
                   : writeJson(Data::list({mails.back()["preview2"]["key"], mails.back()["reward"]}));
    }
};

}  // namespace

TEST_F(BossFights, ChestsThatNobodyHandsOutGoToThePresidentOrToTheBestPlayer) {
    for (const char* uid : {"a", "b"}) join(grade::deputy, uid);
    for (const char* receiver : {"b", "a"}) {
        end(1, Data::map({{"u1", 900}, {"b", 500}, {"a", 200}}));
        ask("WorldBossAction.rewardAllot", R"({"game_num": 1, "uid_w": "a", "box_id": "WBBOX1"})");
        // Chests left from one fight are sent when the next one ends, so a second end is needed
        // before the letter can be read.
        end(1, Data::map({{"u9", 900}}));
        EXPECT_EQ(letter(receiver), R"(["WB_mail_left_title",{"WBBOX1":3,"WBBOX2":12}])");
        // In the first round the letter goes to "b", who did more harm than "a". With "a" as
        // president the second round sends it to "a", although the harm is the same.
        world_.shared["guilds"]["1"].set("cuid", "a");
    }
}

TEST_F(BossFights, ALordOfTwoGuildsWinsChestsForBothWhoeverEndsTheFight) {
    Caller caller = callerOf("a");
    const Data guilds = shared(caller)["guilds"];
    for (const auto& [gid, president] : {std::pair("2", "a"), {"4", "b"}}) {
        // The copy shares its content with the world, so setting a field through it changes the
        // guild itself. It is needed because `guilds` is const.
        Data(guilds[gid]).set("cuid", president);
        for (const char* uid : {president, "u11"})
            guilds[gid]["members"].set(uid, Data::map({{"status", grade::leader}}));
    }
    // The first end wins the chests and the second sends out what nobody has handed out.
    for (int fights = 0; fights < 2; ++fights) end(1, Data::map({{"u11", 900}}));
    for (const char* uid : {"a", "b"})
        EXPECT_TRUE(letter(uid).starts_with(R"(["WB_mail_left_title",{"WBBOX1")")) << uid;
}

TEST_F(BossFights, AnInspirationThatWouldAddNothingIsNotSold) {
    Data score = state()["user_info"]["score"];
    score.set("D", 1000);
    for (int bought = 0; bought < 20; ++bought)
        EXPECT_EQ(ask("WorldBossAction.inspire").msg, "success") << bought;
    // `score` is the live map, so it shows the balance after twenty purchases, and the refused one
    // must not change it.
    const double left = score["D"].number();
    EXPECT_EQ(ask("WorldBossAction.inspire").msg, "WB_fullyInspired");
    EXPECT_EQ(score["D"].number(), left);
}

TEST_F(BossFights, WhoHasGoneHomeGetsHisRewardWhenTheFightEnds) {
    pass(2);
    EXPECT_FALSE(world_.shared["bossFights"]["running"]) << "nobody has looked yet";
    ask("WorldBossAction.view");
    world_.shared["bossFights"]["running"]["harm"].set("b", 1e6);
    // The chores of "b" run first, so that any letter they bring him is already in `before`.
    pass(1, "b");
    const std::string before = letter("b");
    now += 1800;
    // Only the chores of "a" run after the 1800 seconds, and still "b" gets his letter.
    pass(1);
    EXPECT_NE(letter("b"), before);
}
