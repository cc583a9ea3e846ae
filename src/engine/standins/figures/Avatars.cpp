// The lords that walk about on shared maps. Body, weapon, wings and mount are pictures of their own, which
// the game lays over each other; in all of them the same figure stands in the same place. What lies over the
// body leaves out the parts that are behind it.

#include "engine/standins/Looks.h"
#include "engine/standins/Outfit.h"
#include "engine/standins/figures/Puppet.h"
#include "engine/standins/figures/Steeds.h"

#include <algorithm>

namespace {

using Role = Clay::Role;

// Points in pictures of these widths. The game lifts who rides by `seat`.
constexpr float widthOfLord = 200, widthOfMount = 260, feet = 30, height = 140, seat = 35;
/// On a horse, people are drawn smaller than on foot; here they must be of one size.
constexpr float ridersScale = 1 / 0.88f;

/// From 1, the north, clockwise to 5, the south. One drawing serves the north and the north-east, and one the
/// south and the south-east.
float headingOf(int direction) {
    constexpr float headings[] = {84, 52, -8, -52, -84};
    return headings[std::clamp(direction, 1, 5) - 1];
}

/// The sword, which lies under the body, is on the far side, except when the cloak would cover it there.
Kit kitOf(const Outfit& clothes, const Outfit& piece, bool isLeaving) {
    constexpr Weapon weapons[] = {Weapon::Sword, Weapon::Staff, Weapon::Axe};
    constexpr Cut cuts[] = {Cut::Short, Cut::Long, Cut::Braids};
    const int race = clothes.race;
    const bool isPlain = clothes.model == 0;
    Kit kit{.face = {.skin = clothes.skin,
                     .hair = clothes.hair,
                     .cloth = clothes.cloth,
                     .cut = cuts[race],
                     .beard = race == 2 ? Beard::Long : Beard::None,
                     .gear = Gear::Crown},
            .weapon = weapons[race],
            .grade = isPlain ? 1 : 3,
            .metal = {clothes.trim, Stuff::Finish::Metal},
            .glow = piece.blade,
            .blade = {piece.blade, Stuff::Finish::Metal},
            .reach = piece.model == 0 ? 1.05f : 1.25f,
            .aside = 24,
            .twist = isLeaving ? 45.0f : -45.0f,
            .feathers = piece.feather,
            .fan = piece.model == 0 ? 0.8f : 1,
            .isHero = true,
            .isLeftHanded = race != 0 || isLeaving,
            .hasRobe = race == 1,
            .hasCloak = true,
            .hasWings = true};
    kit.girth = race == 0 ? 1.08f : race == 1 ? 0.92f : 1.26f;
    kit.legs = 1.08f;
    return kit;
}

/// To the south-west, he bends down to it, pulls, and holds it up: "ac1" to "ac3".
Pose takingSword(const Wanted& wanted) {
    const float time = float(wanted.pose) / float(std::max(1, wanted.poses - 1));
    const float shaking = 1 + 0.1f * float(wanted.pose % 2);
    const float down = wanted.has("ac1") ? time : wanted.has("ac2") ? shaking : 1 - time;
    const float up = wanted.has("ac3") ? time : 0;
    return {.arm = 50 - 22 * down + 125 * up,
            .blade = 150 - 135 * down + 45 * up,
            .guard = 40 - 10 * down + 60 * up,
            .lean = 34 * down - 8 * up,
            .stride = -14,
            .knees = 24 * down,
            .cycle = 6.28f * time};
}

/// What hides a rider's far leg, whatever he rides.
void hideBehindSaddle(Clay& clay, const Joint& mount) {
    clay.give(Role::Hiding);
    clay.limb(mount, {{-0.23f, 0, 0.42f}, 0.14f}, {{0.18f, 0, 0.42f}, 0.14f}, stuff::leather);
    clay.give(Role::Shown);
}

void drawMount(Clay& clay, const Wanted& wanted, const Pose& pose, Puppet& rider) {
    const Steed steed = steedOf(wanted.firstNumber());
    if (!wanted.has("up")) return drawSteed(clay, rider.body(), steed, pose);
    // Over the rider lies what is nearer to the eye: the neck, or the tail of a mount that walks away.
    const bool isLeaving = rider.body().forwards.z < 0;
    drawSteed(clay, rider.body(), steed, pose,
              {.front = isLeaving ? Role::Hiding : Role::Shown,
               .trunk = Role::Hiding,
               .back = isLeaving ? Role::Shown : Role::Hiding});
    rider.setRoles({Role::Hiding, Role::Absent, Role::Absent});
    rider.person();
}

}  // namespace

/// As few as keep a sheet small. All layers of a rider have the same.
int posesOfAvatar(const Wanted& wanted) {
    constexpr Named<int> ofLord[] = {{"run", 6}, {"stand", 3}, {"mrun", 3}, {"mstand", 2}};
    constexpr Named<int> ofMount[] = {{"mrun", 6}, {"mstand", 2}};
    if (wanted.has("take")) return 8;
    return (wanted.has("mounts") ? wanted.named(ofMount) : wanted.named(ofLord)).value_or(1);
}

void look::avatar(Board& board) {
    const Wanted& wanted = board.wanted;
    const std::vector<int> numbers = wanted.numbers();
    const bool isMount = wanted.has("mounts"), rides = wanted.hasAny({"mrun", "mstand"});
    const Outfit piece = outfitOf(isMount ? 1001 : wanted.firstNumber());
    const bool takesSword = wanted.has("take");
    const int direction = !takesSword && numbers.size() > 1 ? numbers[1] : 5;
    Kit kit = kitOf(piece.kind == 0 ? piece : outfitOf((piece.race + 1) * 1000 + 1), piece, direction <= 2);
    kit.isMounted = rides;
    Pose pose = takesSword ? takingSword(wanted) : poseOf(wanted, kit);
    if (kit.hasRobe) pose.stride *= 0.55f;
    if (pose.runs) pose.blade += 14;
    if (rides)
        pose.lift = pose.rocking = 0;  // or a rider with fewer poses than his mount would leave the saddle

    const Rect& box = board.box;
    const float point = box.width / (isMount ? widthOfMount : widthOfLord);
    const float ground = box.y + box.height + point * ((rides && !isMount ? seat : 0) - feet);
    const Joint place =
        Joint::standing({box.x + box.width / 2, ground}, point * height * (rides ? ridersScale : 1),
                        takesSword ? -180 - headingOf(4) : headingOf(direction));
    Clay clay(2.2f * point);
    Puppet lord(clay, kit, pose, place);
    if (isMount) {
        drawMount(clay, wanted, pose, lord);
    } else {
        if (rides && !wanted.has("wing")) hideBehindSaddle(clay, lord.body());
        const bool isOverBody = wanted.has("weapon") && piece.race != 0;
        const auto shownAs = [&](const char* layer) {
            return wanted.has(layer) || takesSword ? Role::Shown : Role::Absent;
        };
        lord.setRoles({.body = isOverBody ? Role::Hiding : shownAs("actor"),
                       .weapon = shownAs("weapon"),
                       .wings = wanted.has("wing") ? Role::Shown : Role::Absent});
        lord.person();
    }
    clay.drawOn(board.image, {0, 0, 0, 0});
}
