/*
 * Checks the technology table as read from the game's own configuration: the lookups by id and
 * level, the successors of a technology, and that its effects name known buffs.
 */
#include "game/research/TechnologyTable.h"

#include "base/Tables.h"
#include "core/tables/BuffTypeTable.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(TechnologyTable, KnowsBranchesLevelsAndWhatFollows) {
    const Tables tables({"assets/config"});
    using namespace technologies;
    EXPECT_EQ(getTechType("TCM2"), 1);
    EXPECT_EQ(getTechType("XYZ1"), 0);
    EXPECT_EQ(getPosById("TCM1"), (Vec2{2, 1}));
    EXPECT_EQ(getMaxLvById("TCM1"), 5);
    // TCM1 ends at level 5. A level beyond it gives no row and a time of 0, so callers must expect
    // both.
    EXPECT_EQ(getConfigByIdLv("TCM1", 6), nullptr);
    EXPECT_EQ(getNeedTimeByIdLv("TCM1", 9), 0);
    EXPECT_GT(getNeedTimeByIdLv("TCM1", 1), 0);
    EXPECT_NEAR(getTotalEffectByIdLv("TCM1", 2), 0.03, 1e-9);
    EXPECT_EQ(getTotalEffectByIdLv("TCM1", 0), 0);

    std::vector<std::string> next;
    for (const Technology* technology : getNextTech("TCM1")) next.push_back(technology->id);
    EXPECT_THAT(next, ElementsAre("TCM2", "TCM3"));
}

TEST(TechnologyTable, EveryEffectIsOneThatTheGameKnows) {
    const Tables tables({"assets/config"});
    // Goes from the branch through technology and level to each buff. A failure names the
    // technology and the buff, but not the level.
    for (int branch = 1; branch <= 4; ++branch)
        for (const Technology* technology : technologies::getConfig(branch))
            for (const auto& [lv, row] : technology->levels)
                for (const auto& [buff, share] : row.buff_effect)
                    EXPECT_TRUE(buffTypes.find(buff)) << technology->id << ": " << buff;
}
