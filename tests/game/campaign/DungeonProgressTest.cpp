/*
 * Checks the campaign's rules for stages, chapters, resets and reward boxes against the tables in
 * assets/config. The tests fill a DungeonRecord by hand and then question DungeonProgress, which
 * works out its answers from that record, the lord's level and the VIP figures. A change to the
 * record shows in the next answer, so the order of the steps within a test matters. The last test
 * checks what survives when a record is read from JSON.
 */
#include "game/campaign/DungeonProgress.h"

#include "base/Json.h"
#include "base/Tables.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using enum DUNGEON_TYPE;

namespace {

class CampaignRules : public testing::Test {
protected:
    // Gives the chapter's first stages these stars, in table order, and leaves the others as they
    // were. The list must not be longer than the chapter, since nothing stops the iterator at its
    // end.
    void clear(const std::string& chapter, std::initializer_list<int> stars) {
        auto stage = barrier::getDataByChapterId(chapter).begin();
        for (const int count : stars) record.dungeon[(*stage++)->id] = count;
    }
    // The chapter is found by type alone, while the stage may be asked for in a given chapter, so
    // the two halves of the text can disagree. A null stage becomes "none".
    std::string toFight(DUNGEON_TYPE type, std::string_view chapter = {}) const {
        const StageRow* stage = rules.getCurFightStage(type, chapter);
        return rules.getCurFightChapterId(type).id + " " + (stage ? stage->id : "none");
    }

    Tables tables{{"assets/config"}};
    DungeonRecord record;
    // The tests change record after this line and expect the rules to notice, so record has to be
    // declared before rules.
    DungeonProgress rules{.record = record, .lordLv = 10};
};

}  // namespace

TEST_F(CampaignRules, AStageOpensWhenThoseBeforeItAreRecordedWithAnyStars) {
    EXPECT_TRUE(rules.bolStageUnlock("BR1_1"));
    EXPECT_FALSE(rules.bolStageUnlock("BR1_2") || rules.bolStageUnlock("BR99_1"));
    // An entry with 0 stars is enough to open the next stage, though it doesn't count as cleared.
    record.dungeon = {{"BR1_1", 0}, {"BRE1_4", 1}};
    EXPECT_TRUE(rules.bolStageUnlock("BR1_2"));
    EXPECT_FALSE(rules.boolClearStage("BR1_1"));
    EXPECT_EQ(rules.getStageStar("BRE1_4"), 0) << "it is locked";
    EXPECT_FALSE(rules.bolStageUnlock("BRE2_1"));
    record.dungeon["BR2_4"] = 1;
    EXPECT_TRUE(rules.bolStageUnlock("BRE2_1"));
}

TEST_F(CampaignRules, ALockedChapterTellsWhy) {
    EXPECT_EQ(rules.chapterUnlock("CPE2").min_d_type, NOR);
    record.dungeon = {{"BR1_4", 1}, {"BR2_4", 1}};
    EXPECT_EQ(rules.chapterUnlock("CPE2").min_d_type, ELITE);
    EXPECT_TRUE(rules.chapterUnlock("CP2").reachd);

    rules.lordLv = 3;
    const ChapterUnlock young = rules.chapterUnlock("CP2");
    // The stages needed are beaten, so what holds the chapter back is level 3 against the 4 it
    // needs.
    EXPECT_TRUE(young.is_open && young.bar_reachd);
    EXPECT_FALSE(young.reachd || young.lv_reachd || young.min_d_type);
    EXPECT_EQ(young.need_lord_lv, 4);

    rules.lordLv = 100;
    record.dungeon["BR7_8"] = 3;
    for (const char* closed : {"CP8", "CP99"}) EXPECT_FALSE(rules.chapterUnlock(closed).is_open) << closed;
}

TEST_F(CampaignRules, TheFightGoesOnBehindTheFurthestStage) {
    EXPECT_EQ(toFight(NOR), "CP1 BR1_1");
    EXPECT_EQ(toFight(ELITE), "CPE1 none");
    clear("CP1", {3, 3, 2});
    EXPECT_EQ(rules.chapterGrade("CP1"), 0);
    EXPECT_EQ(toFight(NOR), "CP1 BR1_4");
    clear("CP1", {3, 3, 2, 1});
    EXPECT_EQ(rules.chapterGrade("CP1"), 1);
    EXPECT_EQ(toFight(NOR), "CP2 BR2_1");
    // CP2 is the current chapter, but asking within the finished CP1 gives its last stage.
    EXPECT_EQ(toFight(NOR, "CP1"), "CP2 BR1_4");
    EXPECT_EQ(toFight(ELITE), "CPE1 BRE1_1");
    rules.lordLv = 3;
    // CP2 needs level 4, so at level 3 the fight falls back to the end of CP1.
    EXPECT_EQ(toFight(NOR), "CP1 BR1_4");
}

TEST_F(CampaignRules, ResetsGetDearerUpToALimitAndVipAddsToThem) {
    const struct {
        const char* stage;
        int resets, price;
    } cases[] = {{"BR1_1", 3, 25}, {"BR1_1", 39, 200}, {"BRE1_1", 0, 20}, {"BRE1_1", 10, 200}};
    for (const auto& [stage, resets, price] : cases) {
        record.dayoff[stage] = {.num = 4, .reset = resets};
        EXPECT_EQ(rules.getResetPrice(stage), price) << stage << " " << resets;
    }
    // The loop left four battles on this stage, and the remainder goes below zero instead of
    // stopping there.
    EXPECT_EQ(rules.getBattleCountByTypeAndSId("BRE1_1").retain(), -1);
    rules.vipResets = 5;
    rules.vipEliteResets = 16;
    // Elite stages gain both VIP figures, normal ones vipResets alone. The loop's last resets
    // still count: 39 used and 61 left make 100 for BR1_1.
    EXPECT_EQ(rules.getResetCountByTypeAndSId("BRE1_1").retain(), 10 + 5 + 16);
    EXPECT_EQ(rules.getResetCountByTypeAndSId("BR1_1").retain(), 61 + 5);
}

TEST_F(CampaignRules, BoxesWaitFromTheirStarsUntilTheyAreClaimed) {
    clear("CP1", {3, 3, 3, 2});
    record.box["CP1"] = {6};
    rules.diamondFactor = 0.5;
    const ChapterBoxes boxes = rules.getRewardBoxCashData("CP1");
    EXPECT_EQ(boxes.cur_star, 11);
    EXPECT_THAT(boxes.reward[0].item,
                testing::ElementsAre(std::pair("D", 5), std::pair("RESG1", 1), std::pair("SPDB6", 1)));
    EXPECT_TRUE(boxes.reward[0].isGot && boxes.reward[1].canReceive);
    EXPECT_FALSE(boxes.reward[0].canReceive || boxes.reward[2].canReceive);
    record.box["CP1"].insert(9);
    EXPECT_FALSE(rules.bolCanReceiveStarReward("CP1"));
    // The total rises from 11 to 12 stars, which opens the third box after the first two were
    // claimed.
    record.dungeon["BR1_4"] = 3;
    EXPECT_TRUE(rules.bolCanReceiveStarReward("CP1"));

    clear("CP6", {1, 1, 1, 1, 1, 1, 1, 1});
    EXPECT_EQ(rules.bolCanRecvBossRwdByCId("CP6").size(), 2u);
    record.boss_reward = {"BR6_4"};
    EXPECT_THAT(rules.bolCanRecvBossRwdByCId("CP6"),
                testing::ElementsAre(barrier::getDTypeAndCIdBySId("BR6_8")));
}

TEST_F(CampaignRules, ARecordKeepsOnlyWhatTheTablesKnow) {
    record = DungeonRecord::read(readJson(R"({
        "dungeon": {"no_": {"BR1_1": "3", "BR1_4": 1, "BR2_4": 1, "BR99_1": 3, "BRE1_1": 3}, "el_": [], "he_": 7},
        "dayoff": {"el_": {"BRE1_1": {"reset": 2}, "x": {"num": 1}}},
        "box": {"no_": {"CP1": {"6": 1, "9": 0}, "CP99": {"6": 1}}},
        "boss_reward": {"BR1_4": 2, "BR2_4": 0, "BR3_4": 1, "BR99_4": 2}})")
                                     .data);
    // BR99_1 has no row and BRE1_1 stands in the wrong group, so both are dropped. The text "3" is
    // read as a number, and a group that is a list or a number adds nothing.
    EXPECT_EQ(record.dungeon, (ByName<int>{{"BR1_1", 3}, {"BR1_4", 1}, {"BR2_4", 1}}));
    EXPECT_EQ(record.dayoff.size(), 1u);
    EXPECT_EQ(record.box, (ByName<std::set<int>>{{"CP1", {6}}}));
    EXPECT_EQ(rules.bossBoxState("BR1_4"), BOSS_RWD_STATE::GOT);
    // Only the 2 counts as claimed. Otherwise the beaten stage decides: BR2_4 is in the record and
    // can pay despite its 0, BR3_4 isn't and can't despite its 1.
    EXPECT_EQ(rules.bossBoxState("BR2_4"), BOSS_RWD_STATE::CAN_GET);
    EXPECT_EQ(rules.bossBoxState("BR3_4"), BOSS_RWD_STATE::NON);
}
