/*
 * Reads the gift tables through their lookup functions and compares the rows with numbers written
 * out by hand. A TestCore is built in each test before the first lookup. The tests cover gifts by
 * payments, by days of login, for the first purchase and for invitations, and then the tabs of the
 * race together with the goals behind them.
 */
#include "core/TestCore.h"
#include "game/gifts/LoginGiftTables.h"
#include "game/gifts/PeriodPaymentTable.h"
#include "game/gifts/invitations/InvitationTables.h"
#include "game/gifts/race/NewServerTable.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(GiftTables, GiftsForPaymentsKeepTheNumbersThatTheServerKnows) {
    const TestCore core;
    const auto numbersFor = [](const char* activity, int svip) {
        std::vector<int> numbers;
        for (const auto& gift : period_payment::getCumulativeBySVip(activity, svip))
            numbers.push_back(gift.sendToSer);
        return numbers;
    };
    EXPECT_THAT(numbersFor("1", 0), ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(numbersFor("1", 5), ElementsAre(7, 8, 9, 10));
    // An activity without rows gives an empty list, not an error.
    EXPECT_THAT(numbersFor("99", 5), ElementsAre());
}

TEST(GiftTables, NewcomersGiftsCountFromOneWithoutGaps) {
    const TestCore core;
    std::vector<int> numbers;
    for (const NoviceLoginRow& row : getNoviceLogins()) numbers.push_back(row.condition);
    EXPECT_THAT(numbers, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9));
    EXPECT_EQ(payment_login["3"].condition_day, 30);
    EXPECT_FALSE(payment_login["3"].condition_svip) << "no level, which is not level 0";
    EXPECT_EQ(getFirstPayGift().getHeroItem(), "H7");
    EXPECT_EQ(getInvitationRules().week_limit, 40000);
    EXPECT_EQ(payment_friend_invite["2"].back().condition, 60);
}

TEST(GiftTables, TheRaceOnANewServerHasATabForEachKindOfGoal) {
    const TestCore core;
    std::vector<std::string> names;
    for (const NewServerTab& tab : payment_server_new::getTabInfo()) {
        names.push_back(tab.name);
        // The key of a tab must find goals, or its page would have nothing to show.
        EXPECT_FALSE(payment_server_new::getDataById(tab.key).empty());
    }
    EXPECT_THAT(names, ElementsAre("lord_lv", "B1_lv", "dungeon_challenge", "dungeon_rank"));
    // D_payment finds no goals here and is not among the tab names above.
    EXPECT_TRUE(payment_server_new::getDataById("D_payment").empty());
}
