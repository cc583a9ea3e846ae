/*
 * Checks what the missing part of a cost is worth in diamonds and which needs are named as
 * missing, for a freshly logged-in player.
 */
#include "game/city/Costs.h"

#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/items/ItemsMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

// ElementsAre compares its elements with ==.
static bool operator==(const Missing& a, const Missing& b) { return a.key == b.key && a.amount == b.amount; }

TEST(Costs, ShortResourcesAndTimeHaveAPriceInDiamonds) {
    TestGame city;
    city.login();  // with 18500 wood
    struct Case {
        Cost cost;
        double times, price;
    };
    // The least price is 1, even for nothing. For 18900 wood 400 are missing, which adds 2 to the
    // 10 of the time. Longer is not always dearer: 901 seconds cost less than 900. What nobody
    // sells adds nothing.
    const Case cases[] = {
        {{}, 1, 1},
        {{.need_time = 100}, 1, 10},
        {{.need_time = 30}, 10, 28},
        {{.need_time = 900}, 1, 75},
        {{.need_time = 901}, 1, 70},
        {{.need_time = 5'184'000}, 1, 89380},
        {{.need_res = {{"W", 18500}}}, 1, 1},
        {{.need_time = 100, .need_res = {{"W", 18900}}}, 1, 12},
        {{.need_res = {{"nobody sells it", 50}}}, 1, 1},
    };
    for (const auto& [cost, times, price] : cases) EXPECT_EQ(getNeedDiamond(cost, times), price);
}

TEST(Costs, NameWhatIsMissing) {
    TestGame city;
    city.login();
    const Scope scope;
    // Three of whatever item is asked for: enough for PW2, too few for H1S.
    gQuestions->answer<ItemCount>(scope, [](const ItemCount&) { return 3; });
    const Cost cost{.need_res = {{"W", 100}, {"G", 99999}},
                    .need_item = {{"PW2", 3}, {"H1S", 9}},
                    .need_build = {{"B1", 5}, {"B2", 7}, {"B9", 0}, {"B17", 1}}};
    EXPECT_THAT(checkBuildings(cost), ElementsAre(Missing{"B2", 7}, Missing{"B17", 1}));
    // The amount is the whole need, not the gap: 9 of H1S, although three are there.
    EXPECT_THAT(checkNeedRes(cost), ElementsAre(Missing{"G", 99999}, Missing{"H1S", 9}));
}
