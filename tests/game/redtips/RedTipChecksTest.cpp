/*
 * Runs the red tip checks one at a time against prepared answers. A test registers replies with
 * gQuestions or puts items into gUser, calls a check and then reads the count that it left in
 * gRedTips. The fixture gives the player a lord of level 10 beforehand.
 */
#include "game/redtips/RedTipChecks.h"

#include "base/Tables.h"
#include "core/TestCore.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "game/activity/ActivityRecords.h"
#include "game/campaign/CampaignMessages.h"
#include "game/city/CityMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/hero/HeroMessages.h"
#include "game/lord/LordMessages.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/world/WorldMessages.h"

#include <gtest/gtest.h>

namespace {

struct RedTipChecksTest : testing::Test {
    RedTipChecksTest() {
        tips.setHasLord(true);
        answer<LordLevel>(10);
    }
    // The reply is copied into the handler, so it outlives this call. Tests answer the same
    // question several times and rely on the latest reply being the one that counts.
    template <class Question>
    void answer(typename Question::Answer answer) {
        gQuestions->answer<Question>(scope, [answer](const auto&) { return answer; });
    }

    // The members are built in this order, and tips dereferences gRedTips at once, so core has to
    // come before it.
    TestCore core;
    Tables tables{std::vector<std::string>{"assets/config"}};
    RedTips& tips = *gRedTips;
    Scope scope;
};

}  // namespace

TEST_F(RedTipChecksTest, WhatNobodyAnswersStays) {
    // Starting from 1 tells a check that leaves the count alone from one that writes 0.
    tips.enhance.equipNums.set(1);
    checkCanAdvanceEquip();
    EXPECT_EQ(tips.enhance.equipNums.get(), 1);
    answer<CanAdvanceEquip>(false);
    checkCanAdvanceEquip();
    EXPECT_EQ(tips.enhance.equipNums.get(), 0);
}

TEST_F(RedTipChecksTest, OnlyAGivenNameIsToBeChanged) {
    const auto check = [this](const char* name, int items) {
        answer<LordName>(name);
        gUser->updateModuleData("bagItemList", Data::map({{"CN1", items}}));
        doCheckItemChange("CN1");
        return tips.lord.needChangeName.get();
    };
    // The tip needs both a name made of lord and digits and at least one CN1. The second case
    // takes away the item, the third the digits, and the last has a name of another kind.
    EXPECT_EQ(check("lord4711", 1), 1);
    EXPECT_EQ(check("lord4711", 0), 0);
    EXPECT_EQ(check("lord", 1), 0);
    EXPECT_EQ(check("Arthur", 1), 0);
}

TEST_F(RedTipChecksTest, RewardsCountWhenTheyCanBeClaimed) {
    WelfareRecord record;
    // At lord level 10 the gift for 5 is claimable, and the one for 10 counts because its
    // condition is just reached. The gift for 11 is a level too far and the one for 12 is taken,
    // which leaves 2.
    record.lgu_award.emplace().list = {{5, {.get = WelfareState::Claimable}},
                                       {10, {.get = WelfareState::NotDue, .condition = 10}},
                                       {11, {.get = WelfareState::NotDue, .condition = 11}},
                                       {12, {.get = WelfareState::Taken}}};
    checkWelfareLevelGift(record);
    EXPECT_EQ(tips.welfare.levelGift.get(), 2);
    checkWelfareLevelGift({});
    EXPECT_EQ(tips.welfare.levelGift.get(), 2) << "the server has said nothing of them";
}

TEST_F(RedTipChecksTest, AHeroBreaksThroughWithEnoughOfTheItem) {
    // The hero's entry must exist before the check can mark it; it is tied to totalNums, where the
    // result is read.
    tips.hero.heroes.try_emplace("H1", tips.hero.totalNums);
    answer<BreachNeed>({"HB1", 5});
    const auto check = [this](int star, int quality, int items) {
        answer<OwnHeroes>({{.quality = quality, .star = star, .id = "H1"}});
        gUser->updateModuleData("bagItemList", Data::map({{"HB1", items}}));
        checkHeroCanBreach();
        return tips.hero.totalNums.get();
    };
    // The first case meets the conditions: five stars, quality 3 and the five HB1 that are needed.
    // Each later case changes one of them: four items, four stars, quality 4.
    EXPECT_EQ(check(5, 3, 5), 1);
    EXPECT_EQ(check(5, 3, 4), 0);
    EXPECT_EQ(check(4, 3, 5), 0);
    EXPECT_EQ(check(5, 4, 5), 0);
}

TEST_F(RedTipChecksTest, ARallyWithinTheGuildCountsAsCalledOnly) {
    answer<OwnGuildId>("7");
    // Each pair names the guild that called the rally and then its target. For guild 7 the first
    // two are attacks and the third is a defense; the last one does not concern it.
    answer<Rallies>({{"7", "7"}, {"7", "8"}, {"8", "7"}, {"8", "9"}});
    checkGuildMass();
    EXPECT_EQ(tips.guild.massAttack.get(), 2);
    EXPECT_EQ(tips.guild.massDefense.get(), 1);
}

TEST_F(RedTipChecksTest, AChapterShowsWhileAnyOfItsBoxesWaits) {
    auto& campaign = tips.campaign;
    const auto& chapter = campaign.chapters.try_emplace("CP1", campaign.ordinary).first->second;
    gQuestions->answer<ChapterOfStage>(
        scope, [](const auto& asked) { return asked.stage_id.starts_with("B1") ? "CP1" : ""; });
    updateStarData("CP1", 1);
    updateBossData("B1_5", 1);
    updateBossData("B1_9", 1);
    // This stage belongs to no chapter, so it must not be counted.
    updateBossData("B2_5", 1);
    // The stars give 1 and the two waiting bosses together give 1, not 2. That is why clearing
    // B1_5 alone leaves the chapter at 1 while B1_9 still waits.
    EXPECT_EQ(campaign.totalNums.get(), 2);
    updateStarData("CP1", 0);
    updateBossData("B1_5", 0);
    EXPECT_EQ(chapter.totalNums.get(), 1);
    updateBossData("B1_9", 0);
    EXPECT_EQ(campaign.totalNums.get(), 0);
}

TEST_F(RedTipChecksTest, RunningBuffsCountUnlessTheyAreExcepted) {
    const double now = getServerTime();
    // A is running and counts, B is running but excepted, and C ended five seconds ago, so 1 is
    // left.
    answer<CityBuffEnds>({{"A", now + 5}, {"B", now + 5}, {"C", now - 5}});
    answer<UncountedBuffs>({"B"});
    checkIncreaseBuff();
    EXPECT_EQ(tips.buffNums.get(), 1);
}
