/*
 * Checks that the campaign's tables agree with one another: chapters, stages, drops, enemies, map
 * points and boxes must name rows that exist. The first two tests walk the loaded tables, so they
 * also cover rows added later. The other two pin down what the lookups return for missing entries
 * and how they scale points. LoggedErrors gathers what the lookups complain of, and a test takes
 * the list when its lookups are done.
 */
#include "game/campaign/StageTables.h"

#include "base/LoggedErrors.h"
#include "core/tables/ItemTable.h"
#include "game/campaign/MisteryBoxTables.h"
#include "game/campaign/StageRuleTables.h"
#include "localserver/Tables.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

class StageTables : public testing::Test {
protected:
    // An empty list fails too, so this is for places where something must be given.
    static void expectItems(const Amounts<double>& rewards) {
        EXPECT_FALSE(rewards.empty());
        for (const auto& [code, count] : rewards) EXPECT_TRUE(items.find(code) && count > 0) << code;
    }

    Tables tables{{"assets/config"}};
    LoggedErrors errors;
};

}  // namespace

TEST_F(StageTables, AStageDropsEveryItemThatNamesIt) {
    for (const auto& [id, item] : items)
        for (const ItemWay& way : item.get_way)
            if (way.stage) {
                // This goes one way, from the item to the stage: a drop that its item doesn't
                // mention passes.
                EXPECT_THAT(barrier_reward::getRewardById(way.stage->text()),
                            testing::Contains(testing::Key(id)))
                    << way.stage->text() << ": run tools/tables/campaign.py";
            }
}

TEST_F(StageTables, AllThatTheyNameHasItsRow) {
    // Reads rows by file name, for tables that are checked here just for having the row.
    localserver::Tables files("assets/config");
    for (const ChapterRow* chapter : barrier_chapter::getData()) {
        SCOPED_TRACE(chapter->id);
        const auto stages = barrier::getDataByChapterId(chapter->id);
        EXPECT_EQ(chapter->open == 1, !stages.empty());
        // Three stars for each stage, so a chapter of 8 stages must say 24.
        EXPECT_EQ(chapter->max_star, 3 * std::ssize(stages));
        EXPECT_TRUE(files.row("barrier_chapter_pos", chapter->iconName));
        for (const auto& [stars, rewards] : chapter->reward) expectItems(rewards);
        for (const std::string& needed : chapter->getNeedBars())
            EXPECT_TRUE(barrier::getDTypeAndCIdBySId(needed));

        for (const StageRow* stage : stages) {
            SCOPED_TRACE(stage->id);
            for (const std::string& needed : stage->getNeedBars())
                EXPECT_TRUE(barrier::getDTypeAndCIdBySId(needed));
            EXPECT_TRUE(files.row("BattleBgEffect", stage->scene));
            const auto drops = barrier_reward::getRewardById(stage->id);
            expectItems(drops);
            EXPECT_GE(drops.size(), 3u);
            const int point = barrier_stage_pos::pointOfSection(stage->section);
            EXPECT_EQ(barrier_stage_pos::getPosAndModel(stage->map_scene, point).value().model, 1);
            // A team without a soldier_id makes value() throw, which ends the test at that stage.
            for (const auto& [place, team] : barrier::getEnemyFormationBySId(stage->id).order)
                EXPECT_TRUE(files.row("hero", team.id) &&
                            files.row("soldier", team.soldier_id.value() + "_1"));
            if (!stage->isBoss()) continue;
            EXPECT_TRUE(files.row("hero", stage->boss_id));
            // The boss stands on the point after the stage's own and is marked there by model 2
            // instead of 1.
            EXPECT_EQ(barrier_stage_pos::getPosAndModel(stage->map_scene, point + 1).value().model, 2);
            expectItems(barrier_reward::getBossRewardById(stage->id));
        }
    }
    for (const auto& [kind, box] : mysterybox_reward) expectItems(box.reward);
    // This has to come after the lookups above, because a miss that returns something usable shows
    // only in the log.
    EXPECT_THAT(errors.take(), testing::IsEmpty());
}

TEST_F(StageTables, WhatIsMissingIsLoggedAndLeftOut) {
    const EnemyFormation enemy = makeEnemyFormation({{2, "BR1_3_5H"}, {4, "nobody"}}, 4730);
    ASSERT_EQ(enemy.order.size(), 1u);
    EXPECT_EQ(enemy.order.at(2).id, "H13");
    EXPECT_EQ(enemy.hsword, "4730");
    EXPECT_FALSE(barrier_stage_pos::getPosAndModel("BR1", 6));
    // One error is for "nobody", the other for the point 6 that BR1 lacks.
    EXPECT_EQ(errors.take().size(), 2u);

    // A stage without a row still yields one drop, the experience item, so callers don't get an
    // empty list here.
    const auto drops = barrier_reward::getRadomRewardListById("BR99_1");
    ASSERT_EQ(drops.size(), 1u);
    EXPECT_EQ(drops[0].id, "EXP_H");
}

TEST_F(StageTables, PointsAreScaledAndAMapWithoutALayoutBorrowsOne) {
    using barrier_stage_pos::getPosAndModel;
    // Layout points are multiplied by 1.093, so (665, 124) becomes about (726.8, 135.5). The test
    // multiplies in float as well, because the comparison is exact.
    EXPECT_EQ(getPosAndModel("BR1", 5)->pos, (Vec2{665 * 1.093f, 124 * 1.093f}));
    EXPECT_EQ(getPosAndModel("BR23", 10).value().pos, getPosAndModel("BR15", 10).value().pos);
    EXPECT_EQ(barrier_chapter_pos::getZorderByScene("CP12_12", "CP12"), 12);
    // The order belongs to a scene within its own chapter; under another chapter it is 0.
    EXPECT_EQ(barrier_chapter_pos::getZorderByScene("CP12_12", "CP1"), 0);
}
