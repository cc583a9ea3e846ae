// The monsters of the world map that are no people. They look to the lower left and act like figures.

#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string_view>

namespace {

constexpr float sides[] = {1, -1};
constexpr Stuff glowing{{255, 214, 74}, Stuff::Finish::Flat};
constexpr Stuff bone{{238, 228, 200}};

/// A beast at one moment. Lengths are shares of its height.
struct Mood {
    // Runs through one whole swing per animation, whatever the action, so the last pose leads back
    // into the first.
    float breath = 0;  ///< -1 to 1
    float strike = 0;  ///< 0 to 1: claws, jaws and sting come forwards
    float pain = 0;    ///< 0 to 1
    float fall = 0;    ///< degrees, to the side
};

// Time runs from 0 up to, but not including, 1 as the pose counts up towards `poses`. Strike and
// pain rise and sink again within that time: with 8 poses, pose 0 gives 0, pose 4 gives 1 and pose
// 6 about 0.71.
Mood moodOf(const Wanted& wanted) {
    const float time = float(wanted.pose) / float(std::max(1, wanted.poses));
    const float once = std::sin(time * std::numbers::pi_v<float>);
    Mood mood{.breath = std::sin(2 * time * std::numbers::pi_v<float>)};
    if (wanted.has("attack")) mood.strike = once;
    if (wanted.has("hurt")) mood.pain = once;
    // Falling has no way back: the angle grows until time is 0.625, which is pose 5 of 8, then
    // stays at 96 degrees so that the body remains lying.
    if (wanted.has("dead")) mood.fall = std::min(1.0f, time * 1.6f) * 96;
    return mood;
}

/// The last one is the tip.
void chain(Clay& clay, const Joint& joint, std::initializer_list<Clay::End> links, Stuff stuff) {
    // Draws one limb between neighbours, so four links give three limbs and a single one gives
    // none. The list must not be empty, as the loop looks for its end one step ahead.
    for (const Clay::End* link = links.begin(); link + 1 != links.end(); ++link)
        clay.limb(joint, link[0], link[1], stuff);
}

void eyes(Clay& clay, const Joint& joint, Vec3 between, float apart, float size) {
    for (const float side : sides) clay.ball(joint, between + Vec3{0, side * apart, 0}, size, glowing);
}

void dragon(Clay& clay, const Joint& root, const Mood& mood) {
    constexpr Color hide{186, 52, 40}, belly{236, 176, 92}, web{226, 110, 50};
    const float beat = 0.07f * mood.breath + 0.12f * mood.strike;
    clay.limb(root, {{-0.16f, 0, 0.3f}, 0.13f}, {{0.1f, 0, 0.36f}, 0.13f}, hide);
    clay.limb(root, {{-0.08f, 0, 0.25f}, 0.11f}, {{0.14f, 0, 0.33f}, 0.115f}, belly);
    chain(clay, root,
          {{{-0.2f, 0, 0.3f}, 0.1f},
           {{-0.42f, 0.06f, 0.17f}, 0.06f},
           {{-0.62f, 0.2f, 0.12f}, 0.03f},
           {{-0.7f, 0.3f, 0.2f}, 0.015f}},
          hide);
    for (const float side : sides) {
        clay.limb(root, {{-0.16f, side * 0.12f, 0.24f}, 0.075f}, {{-0.12f, side * 0.17f, 0.04f}, 0.045f},
                  hide);
        clay.limb(root, {{0.12f, side * 0.11f, 0.28f}, 0.055f}, {{0.18f, side * 0.15f, 0.04f}, 0.038f}, hide);
        for (const float x : {-0.08f, 0.22f})
            clay.limb(root, {{x, side * 0.165f, 0.035f}, 0.03f}, {{x + 0.06f, side * 0.17f, 0.02f}, 0.01f},
                      bone);
        const Vec3 shoulder{0, side * 0.08f, 0.44f}, bend{-0.12f, side * 0.36f, 0.86f + beat};
        clay.limb(root, {shoulder, 0.035f}, {bend, 0.022f}, hide);
        // The first tip swings with the full beat and the second with half of it, while the inner
        // two stay, so the web stretches outside and keeps its hold at the body.
        const Vec3 tips[] = {{-0.16f, side * 0.86f, 0.72f + beat},
                             {-0.24f, side * 0.7f, 0.44f + beat / 2},
                             {-0.26f, side * 0.4f, 0.34f},
                             {-0.16f, side * 0.1f, 0.38f}};
        // Four tips bound three webs, hence one pass fewer than tips. The innermost tip gets a web
        // edge but no rib.
        for (int rib = 0; rib < 3; ++rib) {
            clay.plate(root, {bend, tips[rib], tips[rib + 1]}, darker(web, 0.08f * float(rib)));
            clay.limb(root, {bend, 0.016f}, {tips[rib], 0.008f}, hide);
        }
    }
    // A strike pushes the head forwards and down, from (0.42, 0, 0.72) at rest to (0.54, 0, 0.58)
    // at its peak. The neck ends in this same point, so it stretches along.
    const Vec3 head{0.42f + 0.12f * mood.strike, 0, 0.72f - 0.14f * mood.strike + 0.02f * mood.breath};
    chain(clay, root, {{{0.12f, 0, 0.4f}, 0.1f}, {{0.26f, 0, 0.58f}, 0.075f}, {head, 0.08f}}, hide);
    const Joint face = root.moved(head);
    clay.limb(face, {{0.02f, 0, 0.01f}, 0.08f}, {{0.19f, 0, -0.03f}, 0.045f}, hide);
    clay.limb(face, {{0.02f, 0, -0.06f}, 0.045f}, {{0.16f, 0, -0.1f - 0.05f * mood.strike}, 0.026f}, belly);
    for (const float side : sides)
        clay.limb(face, {{-0.02f, side * 0.045f, 0.06f}, 0.026f}, {{-0.17f, side * 0.09f, 0.17f}, 0.006f},
                  bone);
    eyes(clay, face, {0.085f, 0, 0.045f}, 0.055f, 0.02f);
    // Fire shows from half a strike on, which is poses 2 to 6 of 8. Parts that should be seen in
    // other poses too must be drawn before this return.
    if (mood.strike < 0.5f) return;
    for (const auto& [far, size, color] : {std::tuple{0.3f, 0.06f, Color{255, 236, 140}},
                                           {0.42f, 0.085f, Color{250, 160, 40}},
                                           {0.55f, 0.1f, Color{226, 84, 24}}})
        clay.ball(face, {far, 0, -0.1f - far * 0.35f}, size * mood.strike, {color, Stuff::Finish::Flat});
}

void spider(Clay& clay, const Joint& root, const Mood& mood) {
    constexpr Color hide{74, 58, 92}, mark{206, 60, 70};
    // `ahead` carries head, fangs, eyes, knees and feet forwards, while the hind body and the hips
    // stay, so the spider lunges without leaving its place.
    const float height = 0.3f + 0.015f * mood.breath, ahead = 0.1f * mood.strike;
    clay.limb(root, {{-0.2f, 0, height + 0.1f}, 0.2f}, {{-0.3f, 0, height + 0.1f}, 0.17f}, hide);
    for (const float x : {-0.14f, -0.3f}) clay.ball(root, {x, 0, height + 0.255f}, 0.055f, mark);
    clay.ball(root, {0.08f + ahead, 0, height}, 0.13f, hide);
    for (const float side : sides) {
        for (int leg = 0; leg < 4; ++leg) {
            const float along = 0.42f - 0.27f * float(leg);
            // Just the foremost pair is raised. Its feet rise by 0.3 at the peak and its knees by
            // half of that; the other feet stay at height 0.
            const float lift = leg == 0 ? 0.3f * mood.strike : 0.0f;
            const Vec3 hip{0.1f - 0.05f * float(leg), side * 0.1f, height};
            const Vec3 knee{along * 0.75f + ahead, side * 0.36f, 0.55f + lift / 2};
            chain(clay, root, {{hip, 0.035f}, {knee, 0.03f}, {{along + ahead, side * 0.58f, lift}, 0.012f}},
                  lighter(hide, 0.12f));
        }
        clay.limb(root, {{0.19f + ahead, side * 0.04f, height - 0.05f}, 0.025f},
                  {{0.24f + ahead, side * 0.03f, height - 0.16f}, 0.008f}, bone);
        // `side` serves as a size here, not as a mirror, since `eyes` already draws both sides:
        // the two passes give pairs at 0.055 and 0.015 from the middle, four eyes in all.
        eyes(clay, root, {0.185f + ahead, 0, height + 0.06f}, 0.035f + 0.02f * side, 0.02f);
    }
}

void scorpion(Clay& clay, const Joint& root, const Mood& mood) {
    constexpr Color hide{196, 134, 56}, shell{164, 98, 38};
    const float reach = 0.14f * mood.strike;
    for (int plate = 0; plate < 4; ++plate)
        clay.ball(root, {0.16f - 0.13f * float(plate), 0, 0.17f}, 0.13f - 0.012f * float(plate),
                  plate % 2 ? shell : hide);
    // With a full strike `reach` is 0.14, and the sting comes down from (0.1, 0, 0.78) to about
    // (0.44, 0, 0.5), which is over the back and out before the eyes.
    const Vec3 sting{0.1f + 2.4f * reach, 0, 0.78f - 2 * reach + 0.02f * mood.breath};
    const Vec3 tail[] = {{-0.36f, 0, 0.2f},
                         {-0.5f, 0, 0.38f},
                         {-0.5f, 0, 0.6f},
                         {-0.36f, 0, 0.78f},
                         {-0.14f + reach, 0, 0.86f - reach / 2},
                         sting};
    for (std::size_t link = 0; link < std::size(tail); ++link) {
        clay.ball(root, tail[link], 0.085f - 0.005f * float(link), link % 2 ? shell : hide);
        // For the first point the max makes the limb start and end in the same place; a plain
        // `link - 1` would wrap around, as the index is unsigned.
        clay.limb(root, {tail[std::max<std::size_t>(link, 1) - 1], 0.05f}, {tail[link], 0.05f}, shell);
    }
    clay.limb(root, {sting, 0.055f}, {sting + Vec3{0.12f, 0, -0.12f}, 0.006f}, Color{90, 40, 36});
    for (const float side : sides) {
        for (int leg = 0; leg < 3; ++leg) {
            const float x = 0.1f - 0.14f * float(leg);
            chain(clay, root,
                  {{{x, side * 0.1f, 0.14f}, 0.025f},
                   {{x, side * 0.28f, 0.22f}, 0.022f},
                   {{x - 0.03f, side * 0.4f, 0}, 0.01f}},
                  shell);
        }
        const Vec3 wrist{0.44f + reach, side * 0.34f, 0.2f};
        chain(clay, root,
              {{{0.2f, side * 0.1f, 0.16f}, 0.04f}, {{0.3f, side * 0.32f, 0.22f}, 0.04f}, {wrist, 0.05f}},
              hide);
        clay.ball(root, wrist, 0.085f, hide);
        for (const float finger : sides)
            clay.limb(root, {wrist + Vec3{0.05f, finger * 0.05f, 0}, 0.045f},
                      {wrist + Vec3{0.2f, finger * 0.035f, 0}, 0.01f}, shell);
    }
    eyes(clay, root, {0.27f, 0, 0.23f}, 0.04f, 0.02f);
}

void pumpkin(Clay& clay, const Joint& root, const Mood& mood) {
    constexpr Color rind{226, 120, 32}, vine{84, 122, 52};
    const float middle = 0.46f + 0.02f * mood.breath;
    // Rind, stem and face hang on `body` and bow with the strike. Legs and arms are placed from
    // `root` and do not bow.
    const Joint body = root.moved({0.08f * mood.strike, 0, middle}).turned(40).bowed(16 * mood.strike);
    for (float angle = 0; angle < 360; angle += 40) {
        const Joint rib = body.turned(angle);
        clay.limb(rib, {{0.17f, 0, -0.1f}, 0.16f}, {{0.17f, 0, 0.08f}, 0.16f}, rind);
    }
    chain(clay, body, {{{0, 0, 0.2f}, 0.05f}, {{-0.02f, 0, 0.34f}, 0.035f}, {{0.08f, 0.05f, 0.4f}, 0.025f}},
          vine);
    // The carved face lies just before the rind.
    const auto carve = [&](std::initializer_list<Vec2> corners) {
        std::vector<Vec3> placed;
        // The first rib reaches out to 0.17 + 0.16 = 0.33. The middle of the face at 0.345 is just
        // before it, and the corners fall back with the curve, to about 0.319 at 0.17 to the side.
        for (const Vec2 at : corners) placed.push_back({0.345f - at.x * at.x * 0.9f, at.x, at.y});
        clay.plate(body, placed, glowing);
    };
    for (const float side : sides) {
        carve({{side * 0.05f, 0.02f}, {side * 0.17f, 0.04f}, {side * 0.16f, 0.15f}});
        carve({{0, -0.06f}, {side * 0.17f, -0.02f}, {side * 0.1f, -0.14f}, {0, -0.12f}});
        clay.limb(root, {{0, side * 0.14f, 0.24f}, 0.06f}, {{0.03f, side * 0.16f, 0.05f}, 0.05f}, vine);
        const float raised = 0.3f * mood.strike;
        const Vec3 hand{0.24f + raised, side * 0.48f, 0.36f + raised};
        chain(clay, root,
              {{{0, side * 0.3f, 0.46f}, 0.045f},
               {{0.08f, side * 0.46f, 0.5f + raised / 2}, 0.04f},
               {hand, 0.05f}},
              vine);
        for (const float finger : {-0.05f, 0.0f, 0.05f})
            clay.limb(root, {hand, 0.025f}, {hand + Vec3{0.1f, finger, -0.05f}, 0.008f}, vine);
    }
}

/// On four legs; a hound is slim and a bear heavy.
void prowler(Clay& clay, const Joint& root, const Mood& mood, Color fur, float weight) {
    // `weight` scales the girth but not the height of the back: `thick` is about 0.22 for the bear
    // at 1.35 and 0.14 for the hound at 0.85.
    const float back = 0.46f + 0.01f * mood.breath, thick = 0.16f * weight;
    const Joint body = root.moved({0.1f * mood.strike, 0, 0}).bowed(-12 * mood.strike);
    clay.limb(body, {{-0.26f, 0, back - 0.04f}, thick}, {{0.16f, 0, back}, thick * 1.12f}, fur);
    clay.ball(body, {0.12f, 0, back + 0.1f * weight}, thick * 0.9f, darker(fur, 0.12f));
    for (const float side : sides)
        for (const float x : {-0.28f, 0.2f}) {
            const float raised = x > 0 ? 0.2f * mood.strike : 0;
            const Vec3 paw{x + 0.04f + raised, side * 0.13f * weight, 0.05f + raised};
            clay.limb(body, {{x, side * 0.11f * weight, back - 0.08f}, thick * 0.62f}, {paw, thick * 0.42f},
                      fur);
            for (const float claw : {-0.03f, 0.0f, 0.03f})
                clay.limb(body, {paw + Vec3{0.05f, claw, -0.02f}, 0.02f},
                          {paw + Vec3{0.12f, claw, -0.04f}, 0.006f}, bone);
        }
    // Dividing twice by the weight lets a light beast hold its tail up: it rises by about 0.28 for
    // the hound and 0.11 for the bear.
    clay.limb(body, {{-0.4f, 0, back}, 0.035f * weight}, {{-0.5f, 0, back + 0.2f / weight / weight}, 0.02f},
              fur);
    const Joint head = body.moved({0.4f, 0, back + 0.13f}).turned(16);
    clay.ball(head, {}, 0.14f * std::sqrt(weight), fur);
    clay.limb(head, {{0.1f, 0, -0.03f}, 0.075f}, {{0.2f, 0, -0.04f}, 0.055f}, lighter(fur, 0.25f));
    clay.ball(head, {0.255f, 0, -0.02f}, 0.025f, palette::ink);
    clay.limb(head, {{0.08f, 0, -0.1f}, 0.05f}, {{0.17f, 0, -0.13f - 0.05f * mood.strike}, 0.035f},
              darker(fur, 0.2f));
    for (const float side : sides) clay.ball(head, {-0.04f, side * 0.1f, 0.13f}, 0.048f, darker(fur, 0.15f));
    for (const float side : sides)
        clay.ball(head, {0.115f, side * 0.06f, 0.055f}, 0.022f, {{230, 50, 36}, Stuff::Finish::Flat});
}

}  // namespace

namespace look {

/// Its feet are a little below the middle, where the map has room for a plate. `dragon` `spider` `scorpion`
/// `pumpkin` `bear` or `hound`. A hound that is `led` has a figure behind it.
void beast(Board& board) {
    const Wanted& wanted = board.wanted;
    const bool isLed = wanted.has("led");
    if (isLed) figure(board);
    const Mood mood = moodOf(wanted);
    const float height = board.box.height * (isLed ? 0.34f : 0.6f);
    const Vec2 feet =
        board.box.origin() + board.box.size().at(isLed ? Vec2{0.36f, 0.67f} : Vec2{0.53f, 0.61f});
    // The shadow is placed from `feet` and not from `root`, so it stays on the ground while the
    // beast recoils or falls, and it is laid down before the beast covers it.
    board.sketch.fill(shape::ellipse(feet, {height * 0.46f, height * 0.2f}), faded(palette::ink, 0.34f),
                      height * 0.08f);

    const Joint ground = Joint::standing(feet, height, 212);
    // Rolling alone would sink part of the body into the ground, so the root is lifted along with
    // the fall, by 0.128 at 96 degrees. Pain pushes it back by up to 0.05. The move comes before
    // the roll and therefore keeps to the upright axes.
    const Joint root = ground.moved({-0.05f * mood.pain, 0, 0.12f * mood.fall / 90}).rolled(-mood.fall);
    Clay clay(std::clamp(height * 0.014f, 0.6f, 2.0f));
    // The first name that matches wins, and without one the beast is a dragon.
    if (wanted.has("spider"))
        spider(clay, root, mood);
    else if (wanted.has("scorpion"))
        scorpion(clay, root, mood);
    else if (wanted.has("pumpkin"))
        pumpkin(clay, root, mood);
    else if (wanted.has("bear"))
        prowler(clay, root, mood, {124, 82, 50}, 1.35f);
    else if (wanted.has("hound"))
        prowler(clay, root, mood, {92, 88, 96}, 0.85f);
    else
        dragon(clay, root, mood);
    // The beast reaches the image only here, after its parts are in the clay. The pale tint has
    // strength 0 unless the beast is hurt.
    clay.drawOn(board.image, faded({255, 236, 224}, 0.4f * mood.pain));
}

}  // namespace look
