/*
 * Checks that soldier scales and mutes kept in LocalData read back as they were set.
 */
#include "game/gm/rules/StoredRules.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

namespace {

class StoredRules : public testing::Test {
protected:
    StoredRules() { services_.make<LocalData>(); }

private:
    TestEngine engine_;
    Services services_;
};

}  // namespace

TEST_F(StoredRules, AScaleIsKeptInTenths) {
    EXPECT_EQ(getSoldierScale("bowman"), 1);
    setSoldierScale("bowman", 2.3);  // no float holds it
    // Exact comparison works because 23 tenths are stored and divided again.
    EXPECT_EQ(getSoldierScale("bowman"), 2.3);
}

TEST_F(StoredRules, AMutedSoldierIsHeardAgainHoweverOftenHeWasMuted) {
    for (const char* kind : {"bowman", "footman", "bowman"}) setShieldMusic(kind);
    // Muting twice must not need two removals: one clears the bowman and leaves the footman muted.
    removeShieldKey("bowman");
    EXPECT_FALSE(checkShieldKey("bowman"));
    EXPECT_TRUE(checkShieldKey("footman"));
}
