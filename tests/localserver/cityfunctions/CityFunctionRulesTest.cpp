// What the city's functions refuse, and what others bring them.

#include "localserver/world/WorldServer.h"

#include <gtest/gtest.h>

using namespace localserver;

// Sends requests that each break one rule and expects a refusal that leaves the whole state as it
// was.
TEST(ServerCityFunctions, RefuseWhatDoesNotFit) {
    WorldServer server("veteran");
    // Both requests come before the snapshot, so that whatever they change themselves is not taken
    // for the effect of a refused one.
    server.ask("Shelter_Soldiers_GoBack");
    server.ask("Ship_View_Data");
    // The formation is JSON text inside JSON, hence the double escaping. Its cases are an unknown
    // time, no soldiers, zero, a fraction and more than there are.
    const std::pair<const char*, const char*> requests[] = {
        {"Shelter_Soldiers", R"({"time_id": "9", "formation": "{\"soldier\":{\"S1\":1}}"})"},
        {"Shelter_Soldiers", R"({"time_id": "1", "formation": "{\"soldier\":{}}"})"},
        {"Shelter_Soldiers", R"({"time_id": "1", "formation": "{\"soldier\":{\"S1\":0}}"})"},
        {"Shelter_Soldiers", R"({"time_id": "1", "formation": "{\"soldier\":{\"S1\":1.5}}"})"},
        {"Shelter_Soldiers", R"({"time_id": "1", "formation": "{\"soldier\":{\"S1\":99999}}"})"},
        {"Alchemy_Change_Item", R"({"pos_id": "2"})"},
        {"Alchemy_Change_Item", R"({"pos_id": "3"})"},
        {"Alchemy_Get_Item", R"({"pos_id": "1"})"},
        {"Ship_Item_Lock", R"({"id": "2"})"},
        {"Ship_Buy_Item", R"({"id": "2"})"},
        {"Ship_Buy_Item", R"({"id": "801"})"},
        {"Ship_Buy_Item", R"({"id": "12"})"},
    };
    // Kept as text, because a Data taken from the state would change along with it. When a request
    // does change something, the first failure names it.
    const std::string before = writeJson(server.state());
    for (const auto& [action, fields] : requests) {
        EXPECT_NE(server.ask(action, fields).msg, "success") << action << fields;
        EXPECT_EQ(writeJson(server.state()), before) << action << fields;
    }
}

TEST(ServerCityFunctions, SomeFriendsReturnTheFavour) {
    WorldServer server;
    const Data before = server.ask("FriendAction.giftView").info;
    std::string friends;
    // Joins the ids with commas and without a leading one, as in "u1,u2".
    for (const auto& [id, each] : before["friends_list"].entries())
        friends += (friends.empty() ? "" : ",") + id;
    EXPECT_EQ(server.ask("FriendAction.sendGift", text::of(R"({"fid_arr": ")", friends, "\"}")).msg,
              "success");
    // Both lists are counted only now, so the first reply must not share the kept list, or the
    // difference would be 0. If gifts had vanished, the unsigned result would wrap and fail the
    // upper bound.
    const std::size_t came =
        server.ask("FriendAction.giftView").info["gift_list"].size() - before["gift_list"].size();
    EXPECT_GT(came, 0u);
    EXPECT_LT(came, before["friends_list"].size());
    EXPECT_TRUE(server.pushed("COM_REFRESH_INF"));
}

TEST(ServerCityFunctions, ALairsFindLiesInTheFirstFreeVessel) {
    WorldServer server;
    const Place lair = server.nearest(CellKind::Nest, 1);
    server.send("Req_March",
                text::of(R"({"tp": )", int(MarchKind::Attack), R"(, "x": )", lair.x, R"(, "y": )", lair.y,
                         R"(, "formation": {"lord": 0, "hero": [{"k": "H1", "v": 1}], "soldier": [)",
                         R"({"k": "S1", "v": 250}, {"k": "S2", "v": 100}]}})"));
    // Makes sure that the march was accepted; otherwise the empty vessel below would point to the
    // wrong cause.
    ASSERT_EQ(server.marches().size(), 1u);
    // Twelve hours are enough for the march to arrive and for its find to be in the vessel.
    server.pass(12 * 3600);
    EXPECT_EQ(server.state()["alchemy_data"]["2"]["id"].text(), "ORE1");
}
