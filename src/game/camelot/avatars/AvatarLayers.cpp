/*
 * Works out which pictures make up a lord's figure, where they sit and in what order they are
 * drawn. `compose` brings it together: it takes a look, a state and a direction, replaces ids that
 * have no sheet, and shifts the layers by the offsets of a config table. Whether a sheet exists is
 * asked of the tables through `gActorAnimation`, so a pose can be composed before its sheets are
 * loaded.
 */
#include "game/camelot/avatars/AvatarLayers.h"

#include "base/Text.h"
#include "core/tables/ConfigTable.h"
#include "game/camelot/avatars/ActorAnimationManager.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>
#include <vector>

namespace {

constexpr std::string_view any = "*";

template <class Value>
using ByKey = std::map<std::string, Value>;
/// Points by direction, or a single one for all; y grows downwards.
using Offsets = std::vector<std::vector<float>>;
/// By layer ("wing", "mounts"): by its id, by race and by action, where "*" stands for any.
const ConfigTable<ByKey<ByKey<ByKey<Offsets>>>> wingInfo{"WingInfo"};

template <class Value>
const Value* findIn(const ByKey<Value>& all, const std::string& key) {
    auto found = all.find(key);
    if (found == all.end()) found = all.find(std::string(any));
    return found == all.end() ? nullptr : &found->second;
}

Vec2 offsetOf(const char* layer, int id, int race, const std::string& action, int direction) {
    // An exact key wins over "*" at each step, and there is no way back: if an id has an entry
    // that lacks the race, the entry of "*" isn't tried for it.
    const auto* races = findIn(wingInfo[layer], std::to_string(id));
    const auto* actions = races ? findIn(*races, std::to_string(race)) : nullptr;
    const Offsets* points = actions ? findIn(*actions, action) : nullptr;
    if (!points || points->empty()) return {};
    // Directions count from 1. Of eight points direction 5 takes index 4; of three it is cut to 3
    // and takes index 2, the last.
    const auto& point =
        (*points)[points->size() == 1 ? 0 : std::min<std::size_t>(direction, points->size()) - 1];
    return point.size() == 2 ? Vec2{point[0], -point[1]} : Vec2{};
}

constexpr int plainClothes = 1001;

// A negative id counts as 0, as its text would otherwise begin with a minus sign.
int firstDigitOf(int id) { return text::of(std::max(id, 0)).front() - '0'; }

}  // namespace

namespace avatar {

DrawnDirection getDrawnDirection(int direction) {
    constexpr DrawnDirection drawn[] = {{2}, {2}, {3}, {4}, {4}, {4, true}, {3, true}, {2, true}};
    if (direction < DIR_NORTH || direction > DIR_WEST_NORTH) throw std::out_of_range("错误的角色方向");
    return drawn[direction - 1];
}

Direction computerDir(Vec2 from, Vec2 to) {
    // Upper limits in rising order, of which the first that fits wins. West stands at both ends
    // because the angle jumps there from 180 to -180. A way from (0, 0) to (1, 1) has 45 degrees,
    // passes 15 and stops at 75: south-east. Two equal points give 0 and so east.
    constexpr std::pair<double, Direction> upTo[] = {
        {-165, DIR_WEST},      {-105, DIR_WEST_NORTH}, {-75, DIR_NORTH},
        {-15, DIR_EAST_NORTH}, {15, DIR_EAST},         {75, DIR_EAST_SOUTH},
        {105, DIR_SOUTH},      {165, DIR_WEST_SOUTH},  {180, DIR_WEST}};
    const double angle = std::atan2(double(to.y) - from.y, double(to.x) - from.x) * 180 / std::numbers::pi;
    for (const auto& [limit, direction] : upTo)
        if (angle <= limit) return direction;
    return DIR_WEST;
}

int getDefaultId(ActorKind kind, int id) {
    return gActorAnimation->hasSheet(kind, std::to_string(id)) ? id : fallbackOf(kind, id);
}

int foldWing(int wing) { return wing % 100 + 1200; }

// Only whether something is worn counts, except for weapons, whose last digit matters: 2350
// becomes 1100 and 2351 becomes 1101.
AvatarLook ofSmallPackage(const AvatarLook& look) {
    return {.clothes = plainClothes,
            .mount = look.mount ? 1 : 0,
            .wing = look.wing ? 1201 : 0,
            .weapon = !look.weapon       ? 0
                      : look.weapon % 10 ? 1101
                                         : 1100};
}

Pose compose(const AvatarLook& look, std::string_view state, int direction, bool oneWing) {
    Pose pose{.action = text::of(look.mount ? "m" : "", state), .drawn = getDrawnDirection(direction)};
    int body = getDefaultId(ActorKind::Actor, look.clothes);
    // The substitute may lack a sheet too: 9005 becomes 9001, and if that is unknown, 1001. The
    // race is taken from the final body, so that the offsets fit what is drawn.
    if (!gActorAnimation->hasSheet(ActorKind::Actor, std::to_string(body))) body = plainClothes;
    const int race = body / 1000;
    pose.layers[Body] = {ActorKind::Actor, body, "", Z_ACTOR};

    Vec2 seat;
    if (look.mount) {
        const int mount = getDefaultId(ActorKind::Mounts, look.mount);
        seat = offsetOf("mounts", mount, race, pose.action, direction);
        pose.layers[BottomMounts] = {ActorKind::Mounts, mount, PART_BOTTOM, Z_MOUNTS_BOTTOM};
        pose.layers[UpMounts] = {ActorKind::Mounts, mount, PART_UP, Z_MOUNTS_UP};
    }
    pose.layers[Body].position = seat;
    // The level goes by the weapon worn, not by its substitute: a first digit of 1 puts it at 39,
    // just under the body, another at 60.
    if (look.weapon)
        pose.layers[Weapon] = {ActorKind::Weapon, getDefaultId(ActorKind::Weapon, look.weapon), "",
                               firstDigitOf(look.weapon) == 1 ? Z_ACTOR - 1 : Z_WEAPON, seat};
    if (look.wing) {
        // Wing 2205 is folded to 1205, and its offset is looked up under 5. Drawn direction 2, the
        // northern ones, puts wings over the figure, the others put them behind it.
        const int wing = getDefaultId(ActorKind::Wing, oneWing ? foldWing(look.wing) : look.wing);
        pose.layers[Wing] = {ActorKind::Wing, wing, "", pose.drawn.direction <= 2 ? Z_WING_F : Z_WING_B,
                             seat + offsetOf("wing", wing % 100, race, pose.action, direction)};
    }
    return pose;
}

}  // namespace avatar
