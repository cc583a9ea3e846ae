/*
 * Purchases of fashion and mounts are tested on the account "veteran" by comparing the answers
 * with the state before. The first test follows one purchase into diamonds, buffs and rating; the
 * second moves the server's time around the end of an offer to see it refused and granted.
 */
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using namespace localserver;

TEST(Fashion, APurchaseChargesWhatIsMissingAndMovesBuffsAndRating) {
    LordServer server("veteran");
    // Cloned, because the purchase changes the buffs in place and the differences below would
    // otherwise vanish.
    const Data before = server.state()["more"]["late"]["update_buff"].clone();
    const double diamonds = server.state()["user_info"]["score"]["D"].number();
    const double sword = server.state()["lord"]["sword"].number();

    const Data info = server.ask("Buy", R"({"fashion_json": "[\"1003\", \"1103\", \"1103\"]"})").info;
    EXPECT_EQ(info["money"]["D"].number(), diamonds - 150);
    EXPECT_EQ(info["update_buff"]["9_def_p"].number(), before["9_def_p"].number() + 0.03) << "the whole suit";
    EXPECT_EQ(info["update_buff"]["1_atk_p"].number(), before["1_atk_p"].number() + 0.015);
    // The answer carries just the buffs that moved, not the whole table.
    EXPECT_EQ(info["update_buff"].size(), 2u);
    EXPECT_EQ(info["lord_sword"].number(), sword + 150 + 300 + 150);

    EXPECT_EQ(server.ask("LordAction.buyLordFashion", R"({"fashion_id": 1102})").info["update_buff"].size(),
              1u);
    EXPECT_EQ(server.state()["lord"]["weapon"].whole(), 1102) << "worn at once";
}

TEST(Fashion, ALimitedPieceOrMountIsSoldOnlyInItsTime) {
    // Times are in seconds, so day steps safely to either side of an end.
    constexpr double endOfSuit = 1483574400, endOfMount = 1456963200, day = 86400;
    LordServer server("veteran");
    // Plenty of both items, so that a refusal can't come from a lack of them.
    server.state()["bagView"].set("item_list", Data::map({{"FS4", 2000}, {"MTIT2_505", 2000}}));
    // Sets the server's time before asking, and may also turn it back.
    const auto ask = [&server](double now, const char* action, const char* fields) {
        server.now = now;
        return server.ask(action, fields).msg;
    };
    constexpr const char *buy = "LordAction.buyLordFashion", *piece = R"({"fashion_id": 1108})";
    constexpr const char *exchange = "RideAction.exchange", *mount = R"({"mount_id": "MT2_505"})";
    // The late request goes first, while the mount isn't owned yet, so that owning it can't be the
    // reason for the refusal. The piece below keeps the same order.
    EXPECT_EQ(ask(endOfMount + day, exchange, mount), "msg_code_713");
    EXPECT_EQ(ask(endOfMount - day, exchange, mount), "success");
    EXPECT_EQ(ask(endOfSuit + day, buy, piece), "msg_code_713");
    EXPECT_EQ(ask(endOfSuit - day, buy, piece), "success");
}
