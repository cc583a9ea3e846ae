/*
 * Checks the lookups in the mount tables, first at the ends of their rows and then for special
 * mounts, whose list depends on the server's time, the mounts owned and the edition. The second
 * test changes these one after another, so each check builds on the state before it.
 */
#include "game/lord/mount/MountTable.h"

#include "core/Edition.h"
#include "core/ServerClock.h"
#include "core/TestCore.h"
#include "core/language/TimeTexts.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/RideTable.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

std::string offered() {
    std::string numbers;
    // Cutting three characters turns "MT2_501" into "_501", so one string shows both the selection
    // and its order.
    for (const SpecialMountRow* row : mount::getAllSpecialMount()) numbers += row->mount_id.substr(3);
    return numbers;
}

}  // namespace

TEST(MountTable, LevelsAndStarsEndWhereTheirRowsDo) {
    TestCore core;
    EXPECT_EQ(mount::getNormalMountAdvance(2), mount::Price("MT3", 100));
    EXPECT_FALSE(mount::getNormalMountIntensify(9));
    EXPECT_EQ(mount::getNormalMountNextLvMountId("MT1_7"), "MT1_8");
    EXPECT_EQ(mount::getNormalMountNextLvMountId("MT1_8"), "");
    EXPECT_EQ(mount::getMaxMount(3), "MT1_3");
    EXPECT_EQ(mount::getMaxMount(0), "");

    EXPECT_EQ(mount::getRisingStarConsume("MT2_501", 1), mount::Price("MTIT2_501", 1500));
    EXPECT_FALSE(mount::getRisingStarConsume("MT2_501", 6));
    EXPECT_EQ(mount::getAttrByIdLv("MT2_504", 3).t_attack, 165);
    for (const auto& [id, ride] : rides) EXPECT_TRUE(rideEffects.find(id)) << id;
}

TEST(MountTable, SpecialMountsAreListedByTimeOwnerAndEdition) {
    TestCore core;
    EXPECT_EQ(offered(), "_501_502_503_504_507_512");
    EXPECT_EQ(mount::getTypeById("MT2_505"), 1);

    // The reply is handed straight to its handler, so no server is needed to make him the owner.
    _GPHC<HLordFashionCommand>()->handleMsg(
        Reply<View_Mounts>{.answer = {.special = Data::map({{"MT2_505", 1}})}});
    EXPECT_EQ(offered(), "_501_502_503_504_505_507_512");
    EXPECT_EQ(mount::getTypeById("MT2_505"), 2);

    core.clock.pass(changeTimeToSec("2016-03-04 00:00:00") - getServerTime());
    EXPECT_TRUE(mount::checkMountOpen("MT2_506"));

    // The edition outweighs the rest: 505 disappears from the list although he owns it, but the
    // exchange still finds the unlisted 512.
    gEdition->GAME_CHANNEL = "Russia";
    EXPECT_EQ(offered(), "_501_502_503_504");
    EXPECT_EQ(mount::getSpecialMountExchangeByResId("MTIT2_512"), "MT2_512");
}
