/*
 * Checks which items a list offers for a type under its two sets of rules, useItemListOffers and
 * useItemOffers, and how many of an item cover a need. What is offered depends on the bag, so the
 * tests set counts first and then ask.
 */
#include "game/items/lists/ItemOffers.h"

#include "game/buffs/IncreaseTable.h"
#include "game/items/UserItemMgr.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

TEST(ItemOffers, AJobsOwnSpeedUpsAreOfferedWhileHeldAndTheGeneralOnesAlways) {
    TestPlayer player;
    gItemMgr->setItem("SPDR3", 1);
    for (const OfferRules* rules : {&useItemListOffers, &useItemOffers}) {
        auto research = offeredItems(ITEM_TYPE::SPDR, *rules);
        const auto general = offeredItems(ITEM_TYPE::SPD, *rules);
        ASSERT_EQ(general.size(), 13u);
        EXPECT_EQ(general[9], "SPD10") << "by sort, not by id";
        EXPECT_EQ(research.front(), "SPDR3");
        // Without the held speed-up at the front, the rest must equal the general list in content
        // and order.
        research.erase(research.begin());
        EXPECT_EQ(research, general);
    }
    EXPECT_EQ(offeredItems(ITEM_TYPE::SPDW, useItemListOffers).front(), "SPDW1") << "though it isn't held";
}

TEST(ItemOffers, OnlyTheOlderListAddsMixedPacksAndHidesTheSmallPotion) {
    TestPlayer player;
    EXPECT_THAT(offeredItems(ITEM_TYPE::P_W, useItemListOffers), Not(Contains("RES2")));
    EXPECT_THAT(offeredItems(ITEM_TYPE::P_W, useItemOffers), Contains("RES2"));
    EXPECT_THAT(offeredItems(ITEM_TYPE::PW, useItemOffers), ElementsAre("PW2"));
    // The small potion is hidden only while none is held; a single one brings it back, ahead of
    // the larger.
    gItemMgr->setItem("PW1", 1);
    EXPECT_THAT(offeredItems(ITEM_TYPE::PW, useItemOffers), ElementsAre("PW1", "PW2"));
}

TEST(ItemOffers, WhatBoostsACityLastsForAWhileAndIsAmongItsBoosts) {
    TestPlayer player;
    for (const ITEM_TYPE type : cityBuffTypes)
        for (const std::string& item : offeredItems(type, useItemListOffers)) {
            // An item without a duration or a boost group would be listed here but could not run
            // as a boost.
            EXPECT_GT(items[item].effect["d_time"].number(), 0) << item;
            EXPECT_GT(getIdLvByItem(item).group, 0) << item;
        }
}

TEST(ItemOffers, TheNeededCountFollowsTheItemsType) {
    TestPlayer player;
    // Leaves room for 25 points of power, which limits the teas that can be used.
    _GPHC<HWorldCommand>()->setActionPower(ask(ActionPower{})->limit - 25);
    const double wood = gUser->getItem("W");
    const struct {
        const char* item;
        std::optional<double> need;
        int toBuy, toUse;
    } cases[] = {
        {"SPD2", 1000, 4, 4},   {"SPD2", 900, 3, 3},          {"SPD2", {}, 0, 0},
        {"SPD_M1", 5401, 2, 2}, {"SPDW1", 1000, 0, 0},        {"RESW1", wood + 2001, 3, 3},
        {"EN1", 95, 10, 3},     {"RESW1", wood - 5000, 0, 0}, {"EN1", {}, 0, 0},
        {"EXPH3", 1000, 0, 0},  {"unknown", 1000, 0, 0},
    };
    for (const auto& [item, need, toBuy, toUse] : cases) {
        EXPECT_EQ(neededToBuy(item, need), toBuy) << item;
        EXPECT_EQ(neededToUse(item, need), toUse) << item;
    }
    // Zero effect must not end in a division by zero.
    EXPECT_EQ(coveringCount(1000, 0), 0) << "an item without an effect";
}
