/*
 * Sends named actions with JSON fields to a single account and compares the refusal code, the
 * reply and the stored state with what is expected. Each test builds its own LordServer, so
 * nothing carries over between tests, while inside a test the requests build on each other and
 * their order matters. A test prepares its situation by writing straight into server.state(), then
 * goes through ask(). The clock moves only where a test adds to server.now. Many expected numbers
 * come from the start data and tables under assets and change with them.
 */
#include "base/Text.h"
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

#include <tuple>

using namespace localserver;

TEST(LordActions, RefuseWhatDoesNotFitAndChangeNothing) {
    struct Case {
        const char *action, *fields, *refusal;
    };
    // All rows run against one server, in this order. The two long names spell out their own
    // length: 13 bytes are refused for a name, 11 for a nickname.
    const Case cases[] = {
        {"LordAction.setLordEquip", R"({"equip_idu": "e4"})", "lord_levelTooLow"},
        {"BuildingAction.doForging", R"({"equip_idu": "e1", "type": 1, "where": 2})", "equip_notThere"},
        {"BuildingAction.doForging", R"({"equip_idu": "e2", "type": 1, "where": 2})", "forge_isLocked"},
        {"BuildingAction.doForging", R"({"equip_idu": "e2", "type": 2, "where": 2})", "lord_levelTooLow"},
        {"BuildingAction.doForging", R"({"equip_idu": "e5", "type": 2, "where": 2})", "lord_atLimit"},
        {"LordAction.lvUp", R"({"item_id": "EXPL1", "item_num": -1})", "word_notAllowed"},
        {"LordAction.lvUp", R"({"item_id": "EXPL1", "item_num": 99})", "msg_code_2"},
        {"LordAction.addLordStamina", R"({"item_id": "PW2", "type": 1, "item_num": 2})",
         "lord_staminaUsedUp"},
        {"LordAction.changeName", R"({"name": " "})", "lord_nameUnfit"},
        {"LordAction.changeName", R"({"name": "thirteen byte"})", "lord_nameUnfit"},
        {"LordAction.changeNickName", R"({"name": "eleven byte"})", "lord_nameUnfit"},
        {"LordAction.buyLordFashion", R"({"fashion_id": 2002})", "word_notAllowed"},
        {"Buy", R"({"fashion_json": "[\"1002\", \"2003\"]"})", "word_notAllowed"},
        {"Buy", R"({"fashion_json": "[\"1110\", \"1210\"]"})", "msg_tooFewDiamonds"},
        {"Save", R"({"fashion_json": "[\"1003\", \"1110\"]"})", "lord_buyFashionFirst"},
        {"Prison_Deliver_Ransom", "{}", "word_notAllowed"},
        {"UserAction.view", R"({"fidk": "nobody"})", "lord_unknown"},
    };
    LordServer server("veteran");
    // Some rows are refused for the lord's level, so it is set here and not left to the start
    // data.
    server.state()["lord"].set("lv", 10);
    // Copies of Data share their contents. Without clone() the first snapshot would follow later
    // changes, and the comparison at the end could not fail.
    const auto owned = [&] {
        const Data state = server.state();
        return Data::list({state["lord"]["equip_on"], state["lord"]["equip_bag"], state["lord"]["dress"],
                           state["lord"]["exp"], state["bagView"], state["user_info"]["score"]})
            .clone();
    };
    const Data before = owned();
    for (const auto& [action, fields, refusal] : cases)
        EXPECT_EQ(server.ask(action, fields).msg, refusal) << fields;
    // Compared once, after all rows, so a failure here shows that something was taken or given but
    // not by which request.
    EXPECT_TRUE(owned() == before);
}

TEST(LordActions, EachLevelBringsTalentPointsUntilTheTop) {
    LordServer server("guest");
    // Enough for the 150 used below and for one more request after them.
    server.state()["bagView"]["item_list"].set("EXPL4", 200);
    EXPECT_EQ(server.ask("LordAction.lvUp", R"({"item_id": "EXPL2", "item_num": 2})").info["lv"].whole(), 12);
    EXPECT_EQ(server.state()["more"]["talents"]["genius_point"].whole(), 2 + 2);
    // Far more experience than the remaining levels need; what counts is where the lord stops.
    const Data top = server.ask("LordAction.lvUp", R"({"item_id": "EXPL4", "item_num": 150})").info;
    EXPECT_EQ(top["exp"].whole(), 262870 - 506);
    EXPECT_FALSE(top.has("syncItem")) << "the client takes the items itself";
    // Even if all 150 were used up, 50 of the 200 are left, so this refusal comes from the level
    // limit and not from a lack of items, which would be msg_code_2.
    EXPECT_EQ(server.ask("LordAction.lvUp", R"({"item_id": "EXPL4", "item_num": 1})").msg, "lord_atLimit");
}

TEST(LordActions, SoldiersAndResearchCountForHisPower) {
    LordServer server("guest");
    const std::int64_t before = server.state()["lord"]["sword"].whole();
    // Gives the gain since the start of the test, not since the previous request, and checks on
    // the way that the reply and the stored lord name the same power.
    const auto powerAfter = [&](const char* action, const char* fields) {
        const Answer answer = server.ask(action, fields);
        EXPECT_EQ(answer.info["lord_sword"], server.state()["lord"]["sword"]) << action << answer.msg;
        return answer.info["lord_sword"].whole() - before;
    };
    EXPECT_EQ(powerAfter("TRAIN_SOLDIER",
                         R"({"build_idu": 41, "soldier_id": "S1", "num_soldier": 10, "quick": 1})"),
              10);
    // Dismissing the ten soldiers trained above brings the gain back from 10 to 0; measured from
    // the previous request it would be -10.
    EXPECT_EQ(powerAfter("FIRE_SOLDIER", R"({"soldier_id": "S1", "num_soldier": 10})"), 0);
    EXPECT_GT(powerAfter("Immediately_Study_Technology", R"({"tech_id": "TCM1", "tech_lv": 1})"), 0);
}

TEST(LordActions, ACaptiveGoesFromSpanToSpanAndComesBackToLife) {
    LordServer server("captive");
    // Lets time pass, then asks for the lord's view and joins his state and his jail status, as in
    // "5/1".
    const auto after = [&](double seconds) {
        server.now += seconds;
        const Data lord = server.ask("LordAction.lordView").info;
        return lord["lordState"].text() + "/" + lord["jail"]["status"].text();
    };
    EXPECT_EQ(after(59), "5/1");
    // The first span ends at exactly 60 seconds: after 59 the status is still 1, one second later
    // it is 2.
    EXPECT_EQ(after(1), "5/2");
    EXPECT_EQ(server.ask("Prison_Eat_Poison").msg, "success");
    EXPECT_EQ(after(1), "5/3");
    // With the poison taken and status 3 reached, a ransom no longer helps.
    EXPECT_NE(server.ask("Prison_Deliver_Ransom").msg, "success");
    EXPECT_EQ(after(600), "4/3");
    // Being dead is not enough for the free way back: it is refused now and granted an hour later.
    EXPECT_NE(server.ask("Prison_Resurrection", R"({"free": 1})").msg, "success");
    // The clock is moved without asking for the view, so the resurrection request itself has to
    // notice that the hour is over.
    server.now += 3600;
    EXPECT_EQ(server.ask("Prison_Resurrection", R"({"free": 1})").msg, "success");
    // No time passes here, the state is only read; the jail status is then empty text.
    EXPECT_EQ(after(0), "1/");
}

TEST(LordActions, ARewardOnTheCaptorOnlyRisesAndCostsWhatIsAdded) {
    LordServer server("captive");
    // Shares its contents with the account's state, so money["G"] below shows what each request
    // has left.
    Data money = server.state()["user_info"]["score"];
    money.set("G", 50'000);
    // Amount sent, answer, and diamonds left. Raising 10000 to 15000 costs the difference of 5000,
    // so 40000 becomes 35000; 12000 is below the standing offer and costs nothing.
    const std::tuple<const char*, const char*, int> offers[] = {
        {"10000", "success", 40'000}, {"15000", "success", 35'000}, {"12000", "word_notAllowed", 35'000}};
    for (const auto& [amount, answer, left] : offers) {
        EXPECT_EQ(server.ask("Prison_Set_Reward", text::of(R"({"num": )", amount, "}")).msg, answer);
        EXPECT_EQ(money["G"], left);
    }
}

TEST(LordActions, ProfilesHaveWhatTheirLordsHave) {
    LordServer server("guest");
    // Packs guild, number of heroes and number of mount fields into one string, with "-" for a
    // lord without a guild. It reads clearly only while both counts have one digit.
    const auto profile = [&](const std::string& key) {
        const Data info = server.ask("UserAction.view", R"({"fidk": ")" + key + "\"}").info;
        return info["lord_data"]["gid"].text("-") + std::to_string(info["hero_data"].size()) +
               std::to_string(info["ride_data"].size());
    };
    EXPECT_EQ(profile("u2"), "124")
        << "guild 1, two heroes, and a mount's four fields without special mounts";
    EXPECT_EQ(profile("u4"), "104");
    // Guild 3, one hero and no mount fields at all.
    EXPECT_EQ(profile("u5"), "310");
    // Only the mount part is checked for the player's own profile.
    EXPECT_EQ(profile("guest").back(), '4');
}

TEST(LordActions, ANewLordWearsHisOwnRacesClothes) {
    LordServer server("guest");
    // Replaces the whole lord, so that the next request has to dress a new one from the number it
    // brings.
    server.state().set("lord", {});
    const Data lord = server.ask("IndexAction.run", R"({"lord": 3001})").info["lord"];
    EXPECT_EQ(lord["fashion"].whole(), 3001);
    EXPECT_EQ(lord["weapon"].whole(), 3101);
    EXPECT_EQ(lord["wing"].whole(), 3201);
}

TEST(LordActions, DiamondsBuyThePartsThatARankItemLacks) {
    LordServer server("guest");
    // Replaces the whole list, so the bag holds these five parts and nothing else.
    server.state()["bagView"].set("item_list", Data::map({{"MRIT2_1", 5}}));
    server.state()["user_info"]["score"].set("G", 2000);
    const char* compose = "HeroAction.onePointCombine";
    EXPECT_EQ(server.ask(compose, R"({"item_id": "MR2_1", "item_num": 1})").msg, "msg_code_2");
    // The same request as before, now with in_com, is accepted. whole(600) gives 600 if the field
    // is missing, which fails the comparison, so the reply must really contain a smaller number.
    EXPECT_LT(server.ask(compose, R"({"item_id": "MR2_1", "item_num": 1, "in_com": 1})")
                  .info["money"]["D"]
                  .whole(600),
              600);
    // The five parts are used up and only the finished item is left.
    EXPECT_TRUE(server.state()["bagView"]["item_list"] == Data::map({{"MR2_1", 1}}));
}
