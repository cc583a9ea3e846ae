#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/figures/Company.h"
#include "engine/standins/figures/Puppet.h"

#include <algorithm>
#include <cmath>

namespace {

/// The front looks to the lower left, the back to the upper right, along the lanes of a battle.
float headingOf(const Wanted& wanted) {
    constexpr Named<float> quarters[] = {{"east", 0}, {"north", 90}, {"south", 270}};
    if (const auto quarter = wanted.named(quarters)) return *quarter;
    if (wanted.has("back")) return wanted.has("left") ? 148 : 32;
    return wanted.has("right") ? 322 : 218;
}

/// Where the figure stands in its picture, and how many pixels it is tall.
struct Framing {
    Vec2 feet;
    float height;
};

Framing framingOf(const Board& board, const Kit& kit) {
    const Wanted& wanted = board.wanted;
    const Size size = board.box.size();
    // In a battle the middle of the picture is the figure's place, and there is room to strike and fall.
    if (wanted.has("field"))
        return {size.at({0.5f, 0.62f}), size.height * (!kit.isHero ? 0.43f : kit.isMounted ? 0.475f : 0.5f)};
    // Like the lords who walk among them: see Avatars.cpp.
    if (wanted.has("town")) return {size.at({0.5f, 190 / 220.0f}), size.height * 140 / 220};
    if (wanted.hasAny({"squad", "wagon"})) return {size.at({0.5f, 0.74f}), size.height * 0.42f};
    if (wanted.has("close")) return {size.at({0.5f, 1.2f}), size.height * (kit.isMounted ? 0.92f : 1.05f)};
    // A square picture has one scale for all that the figure may do; an upright one is filled.
    if (size.width >= size.height) {
        const float ahead = swung(headingOf(wanted) + 90).x;
        const float lunge = wanted.has("attack") && !kit.isHero ? 0.2f : 0;
        return {size.at({0.5f - ahead * lunge, 0.86f}), size.height * 0.6f};
    }
    const bool isTall = kit.isMounted || kit.weapon == Weapon::Pike;
    return {size.at({0.5f, 0.88f}),
            std::min(size.height * (isTall ? 0.65f : 0.76f), size.width * (kit.isMounted ? 0.95f : 1.1f))};
}

void shine(Sketch& sketch, Vec2 centre, float radius, Color color, float strength) {
    sketch.fill(shape::circle(centre, radius * 0.55f), faded(color, strength), radius * 0.9f);
}

/// The arc that a swung weapon has just passed through.
void trail(Sketch& sketch, const Joint& shoulder, Color color) {
    std::vector<Vec2> corners;
    const auto add = [&](float angle, float radius) {
        const Vec3 at = shoulder(swung(angle) * radius);
        corners.push_back({at.x, at.y});
    };
    for (float angle = 175; angle > 70; angle -= 20) add(angle, 0.7f);
    for (float angle = 75; angle < 170; angle += 20) add(angle, 0.36f + (angle - 75) / 300);
    sketch.fill(shape::polygon(std::move(corners)), color);
}

}  // namespace

int posesOfFigure(const Wanted& wanted) {
    if (wanted.look == "avatar") return posesOfAvatar(wanted);
    constexpr Named<int> fewer[] = {{"stand", 4}, {"hurt", 3}, {"hurt2", 3}, {"dead", 6}};
    return wanted.named(fewer).value_or(8);
}

namespace look {

void figure(Board& board) {
    const Wanted& wanted = board.wanted;
    const Kit kit = kitOf(wanted);
    const Pose pose = poseOf(wanted, kit);
    const auto [place, height] = framingOf(board, kit);
    const Vec2 feet = board.box.origin() + place;

    Clay clay(std::clamp(height * 0.018f, 0.6f, 2.2f));
    Joint ground = Joint::standing(feet, height, headingOf(wanted));
    if (wanted.has("wagon")) {
        ground = ground.moved({0.55f, 0, 0});
        drawWagon(clay, ground, -pose.cycle / 4);
    }
    if (wanted.has("squad")) {
        const std::vector<Vec3> places = placesInSquad();
        for (std::size_t place = 1; place < places.size(); ++place) {
            Puppet follower(clay, kit, pose, ground.moved(places[place]));
            if (kit.isMounted) follower.horse();
            follower.person();
        }
        ground = ground.moved(places[0]);
    }
    if (wanted.has("banner")) drawBanner(clay, ground, kit.face.cloth, pose.cycle);
    Puppet puppet(clay, kit, pose, ground);
    if (kit.isMounted) puppet.horse();
    puppet.person();

    Sketch& sketch = board.sketch;
    const float crowd = wanted.hasAny({"squad", "wagon"}) ? 2.2f : 1;
    const float shadow = crowd * height * ((kit.isMounted ? 0.4f : 0.23f * kit.girth) + pose.fall / 500);
    sketch.fill(shape::ellipse(feet, {shadow, shadow * 0.42f}), faded(palette::ink, 0.34f), height * 0.07f);
    if (pose.aura > 0)
        shine(sketch, feet - Vec2{0, height * 0.5f}, height * 0.6f, kit.glow, pose.aura * 0.6f);
    if (pose.power > 0.4f && pose.blade < 100)
        trail(sketch, puppet.shoulder(), faded(lighter(kit.glow, 0.6f), 0.7f * pose.power));
    clay.drawOn(board.image, faded({255, 236, 224}, 0.3f * pose.pain));
    if (const float light = kit.weapon == Weapon::Staff ? pose.power : pose.aura; light > 0) {
        const Vec2 tip{puppet.tip().x, puppet.tip().y};
        shine(sketch, tip, height * 0.24f * light, kit.glow, 0.85f);
        shine(sketch, tip, height * 0.1f * light, {}, 1);
    }
}

}  // namespace look
