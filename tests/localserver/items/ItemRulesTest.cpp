/*
 * These tests send item requests straight to the handlers of the local server and compare the
 * answers with the state of one fresh guest account. The fixture owns the world, the account and a
 * fixed time, so end times can be checked to the second. One test proves that a refused request
 * leaves bag, score and city as they were; the others follow the end times that speed-ups and
 * blessings move.
 */
#include "base/Json.h"
#include "localserver/Actions.h"
#include "localserver/state/StartData.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

class ServerItems : public testing::Test {
protected:
    // Calls the handler directly with an empty callback, so nothing but the account and the answer
    // shows an effect. The action must be known to findAction, because its result is dereferenced
    // at once.
    Answer act(const char* action, const char* fields) {
        Caller caller{world, now, &account, [](const std::string&, const Data&) {}};
        return findAction(action)->handler(caller, readJson(fields).data);
    }
    double diamonds() const { return account.state["user_info"]["score"]["D"].number(); }

    // The training time 1001000 written in the JSON below means now + 1000 and has to change along
    // with this value. The account is built from world and now, so both must stay declared before
    // it.
    const double now = 1'000'000;
    World world{.assets = "assets", .tables = localserver::Tables("assets/config")};
    Account account{.state = startOfAccount(world, "guest", now)};
};

constexpr auto useAll = "Use_All_Item", useInCity = "BuildingAction.buildUseItem",
               buy = "Buy_Item_By_Diamond";

}  // namespace

TEST_F(ServerItems, ARefusalChangesNothing) {
    // A batch naming two items has to fail as a whole: if the first were booked before the second
    // was refused, the comparison below would show it.
    const std::pair<const char*, const char*> requests[] = {
        {useAll, R"({"itemId":"RESR1","itemNum":"1.5"})"},
        {useAll, R"({"itemId":"RESR1","itemNum":"-1"})"},
        {useAll, R"({"itemId":"RESR1","itemNum":"6"})"},
        {useAll, R"({"itemId":"RESR7","itemNum":"1","isDiamond":"2"})"},
        {useAll, R"({"itemId":"SPD1","itemNum":"1"})"},
        {useAll, R"({"itemId":"SPD1","itemNum":"1","object":"train"})"},
        {useAll, R"({"itemId":"SPDB2","itemNum":"1","object":"20"})"},
        {useAll, R"({"itemId":"SPDR2","itemNum":"1","object":"20","isDiamond":"2"})"},
        {useAll, R"({"itemId":"H1S","itemNum":"1"})"},
        {useInCity, R"({"item_id":"SPD1","type":"2","build_idu":"20","num_item":"1"})"},
        {useInCity, R"({"item_id":"SPD1","type":"4"})"},
        {"MainCity_UseBuff", R"({"buffId":"EN1"})"},
        {"ItemAction.openbag", R"({"item_id":"RESR1","item_num":"1"})"},
        {"ItemAction.openbag", R"({"item_id":"MRRB1","item_num":"2"})"},
        {buy, R"({"item_id":"PW1","item_num":"1"})"},
        {buy, R"({"item":"{\"SPD1\":1,\"SPD13\":1}"})"},
        {"ItemAction.resolveEquip", R"({"item":"{\"MR2_15\":4}"})"},
        {"ItemAction.resolveEquip", R"({"item":"{\"MR2_15\":1,\"SPD1\":1}"})"},
        {"ItemAction.sellItems", R"({"item_json":"{\"MR2_15\":-1}"})"},
    };
    // Text is compared because a copied Data shares its content with the account and would change
    // along with it.
    const auto owned = [&] {
        const Data& state = account.state;
        return writeJson(Data::list({state["bagView"], state["user_info"]["score"], state["maincity"]}));
    };
    act("UserAction.combineMainCity", "{}");  // which brings the city up to the present
    const std::string before = owned();
    // One account serves the whole list and is measured against the same snapshot, so a slip in
    // one request also fails those after it.
    for (const auto& [action, fields] : requests) {
        EXPECT_NE(act(action, fields).msg, "success") << fields;
        EXPECT_EQ(owned(), before) << fields;
    }
}

TEST_F(ServerItems, SpeedUpsShortenEachWorkAndTheLackingOnesAreBought) {
    Data& state = account.state;
    state["maincity"]["building_list"].set("30",
                                           readJson(R"({"build_id":"B7","train":{"time":1001000}})").data);
    state["wall_data"].set("train_data", Data::map({{"end_time", now + 1000}}));
    const double before = diamonds();

    EXPECT_EQ(act("Build_Use_Item", R"({"item_id":"SPD1","num_item":"1","build_idu":"74"})")
                  .info["end_time"]
                  .number(),
              now + 30);
    // The end stops at now; a speed-up longer than the rest doesn't move it into the past.
    EXPECT_EQ(act(useInCity, R"({"item_id":"SPDB2","type":"1","build_idu":"74","num_item":"1"})")
                  .info["end_time"]
                  .number(),
              now);
    const Answer training =
        act(useInCity, R"({"item_id":"SPD1","type":"2","build_idu":"30","num_item":"6"})");
    // Six items of 60 seconds each take 360 off the 1000 that were left.
    EXPECT_EQ(training.info["end_time"].number(), now + 640);
    EXPECT_FALSE(training.info.has("syncItem"));
    // Six were asked for and four were there, so two are bought at 3 diamonds each.
    EXPECT_EQ(diamonds(), before - 2 * 3) << "four were left in the bag";
    const Answer traps = act(useAll, R"({"itemId":"SPDP1","itemNum":"1","object":"train","isDiamond":"2"})");
    // The traps had 1000 seconds left, and this item takes off 300.
    EXPECT_EQ(traps.info["extra"]["endTime"].number(), now + 700);
}

TEST_F(ServerItems, ABlessingRunsForItsTime) {
    const Data gain = act(useInCity, R"({"item_id":"SG","type":"4"})").info["gain"];
    EXPECT_EQ(gain["end_time"].number(), now + 3600);
    // The fallback of -1 makes a missing item_num fail here instead of passing as 0.
    EXPECT_EQ(gain["item_num"].whole(-1), 0);
    // The clock stands still, so the second hour is added to the end of the first: 3600 + 3600.
    EXPECT_EQ(act(useInCity, R"({"item_id":"SG","type":"4"})").info["gain"]["end_time"].number(), now + 7200);
}
