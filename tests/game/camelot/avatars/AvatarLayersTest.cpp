/*
 * Checks how compose() turns a look, a state and a direction into a pose: the action, the drawn
 * direction and, for the layers, an id, a level and a position. It also covers the reduction of
 * looks for the small package and the choice of a direction from two points. The fixture makes an
 * ActorAnimationManager for the pose tests, while the direction test does without.
 */
#include "game/camelot/avatars/AvatarLayers.h"

#include "core/TestCore.h"
#include "game/camelot/avatars/ActorAnimationManager.h"

#include <gtest/gtest.h>

using namespace avatar;

namespace {

class AvatarLayersTest : public testing::Test {
protected:
    AvatarLayersTest() { services_.make<ActorAnimationManager>(); }

    TestCore core_;
    Services services_;
};

}  // namespace

TEST_F(AvatarLayersTest, AFigureIsPutTogetherByItsLookActionAndDirection) {
    constexpr int none = 0;
    // Some ids are replaced on the way: weapon 2106 becomes 2101, wing 2204 becomes 1204, and
    // clothes 4005 become 1001. Levels decide what covers what and change with the direction, so
    // the wing is at Z_WING_B towards the south-east and at Z_WING_F towards the north-west.
    const struct {
        AvatarLook look;
        int direction;
        int body, mount, weapon, weaponLevel, wing, wingLevel;
        Vec2 wingAt;
        DrawnDirection drawn;
    } cases[] = {
        {{.clothes = 2005, .mount = 3, .wing = 2204, .weapon = 2106},
         DIR_EAST_SOUTH,
         2005,
         3,
         2101,
         Z_WEAPON,
         1204,
         Z_WING_B,
         {10, 33},
         {4}},
        {{.clothes = 1009, .wing = 3209, .weapon = 1105},
         DIR_WEST_NORTH,
         1001,
         none,
         1105,
         Z_ACTOR - 1,
         1201,
         Z_WING_F,
         {},
         {2, true}},
        {{.clothes = 4005, .mount = 9}, DIR_SOUTH, 1001, 1, none, 0, none, 0, {}, {4}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.look.clothes);
        const Pose pose = compose(each.look, STATE_RUN, each.direction);
        EXPECT_EQ(pose.action, each.mount ? "mrun" : "run");
        EXPECT_EQ(pose.drawn.direction, each.drawn.direction);
        // DIR_WEST_NORTH has no drawing of its own: it is direction 2, mirrored.
        EXPECT_EQ(pose.drawn.mirrored, each.drawn.mirrored);
        EXPECT_EQ(pose.layers[Body].id, each.body);
        // A rider's body is lifted by 35 to sit on the mount, and on foot it stays at the origin.
        EXPECT_EQ(pose.layers[Body].position, (each.mount ? Vec2{0, 35} : Vec2{}));
        EXPECT_EQ(pose.layers[UpMounts].id, each.mount);
        EXPECT_EQ(pose.layers[Weapon].id, each.weapon);
        EXPECT_EQ(pose.layers[Weapon].level, each.weaponLevel);
        EXPECT_EQ(pose.layers[Wing].id, each.wing);
        EXPECT_EQ(pose.layers[Wing].level, each.wingLevel);
        EXPECT_EQ(pose.layers[Wing].position, each.wingAt);
    }
    EXPECT_THROW(compose({.clothes = 1001}, STATE_RUN, 9), std::out_of_range);
    EXPECT_EQ(ofSmallPackage({.clothes = 2004, .mount = 5, .weapon = 2110}),
              (AvatarLook{.clothes = 1001, .mount = 1, .weapon = 1100}));
}

// A y that grows points south. Equal eighths would reach 22.5 degrees to either side of east, but
// {10, 4}, at about 21.8 degrees, already counts as south-east, while {10, 2}, at about 11.3, is
// still east. No movement at all gives east.
TEST(AvatarDirection, TheMainDirectionsAreNarrow) {
    const std::pair<Vec2, int> ways[] = {{{0, 0}, DIR_EAST},        {{10, 2}, DIR_EAST},
                                         {{10, 4}, DIR_EAST_SOUTH}, {{1, 10}, DIR_SOUTH},
                                         {{-9, 9}, DIR_WEST_SOUTH}, {{-10, 1}, DIR_WEST},
                                         {{-10, -1}, DIR_WEST},     {{-9, -9}, DIR_WEST_NORTH},
                                         {{1, -10}, DIR_NORTH},     {{9, -9}, DIR_EAST_NORTH}};
    for (const auto& [way, direction] : ways)
        EXPECT_EQ(computerDir({5, 5}, Vec2{5, 5} + way), direction) << way.x << " " << way.y;
}
