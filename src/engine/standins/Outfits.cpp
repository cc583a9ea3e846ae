// The lord's figure, of three pictures that lie on one origin. The number in a picture's name is the race,
// the kind of piece and two digits of the model: the race gives face and weapon, the model colours and
// splendour. In an animation he breathes.

#include "engine/standins/Cutout.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Outfit.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// Comparing floats exactly works here, as the box starts out as the image's whole pixel sizes.
bool isIcon(const Board& board) { return board.box.width == board.box.height; }

/// From -1 to 1 and back in the course of an animation.
float breath(const Wanted& wanted) {
    // One full sine wave, so the last pose leads back into the first: four poses give 0, 1, 0 and
    // -1. A single pose 0 stands still. The number of poses must not be 0.
    return std::sin(2 * std::numbers::pi_v<float> * float(wanted.pose) / float(wanted.poses));
}

/// Places are shares of the figure's height, to the right of its middle and up from its soles. A square
/// picture is an icon, which shows the piece alone from near by.
Cutout puppetOn(const Board& board, const Outfit& outfit) {
    const Rect& box = board.box;
    // Stretches the height by up to 1.5 percent. It multiplies only the distance from the soles,
    // which therefore stay in place.
    const float rise = 1 + 0.015f * breath(board.wanted);
    float height = box.height * 0.7f;
    Vec2 soles{box.width / 2, box.height * 0.85f};
    if (isIcon(board)) {
        // Indexed by the kind, so the order must be clothes, weapon, wings. Each middle is the
        // place that lands in the centre of the icon: for a weapon at 100 pixels the height is 150
        // and the soles lie at 95, 140, which puts -0.3, 0.6 at 50, 50.
        constexpr struct {
            Vec2 middle;
            float zoom;
        } views[] = {{{0, 0.4f}, 1.35f}, {{-0.3f, 0.6f}, 1.5f}, {{0, 0.66f}, 1.05f}};
        const auto& [middle, zoom] = views[outfit.kind];
        height = box.height * zoom;
        soles = {box.width / 2 - middle.x * height, box.height / 2 + middle.y * height};
    }
    // Captures copies, because the Cutout is returned and outlives these locals. Heights are
    // subtracted since rows count downwards.
    return Cutout(height, [=](Vec2 at) {
        return Vec2{soles.x + at.x * height, soles.y - at.y * height * rise};
    });
}

// Shared by the arm, the fist and the weapon. The weapon is a picture of its own, so moving the
// hand means drawing both pictures again.
constexpr Vec2 weaponHand{-0.28f, 0.45f};

void drawLimbs(Cutout& puppet, const Outfit& outfit) {
    for (const float side : {-1.0f, 1.0f}) {
        puppet.line({side * 0.06f, 0.38f}, {side * 0.08f, 0.16f}, 0.1f, darker(outfit.cloth, 0.45f));
        puppet.line({side * 0.08f, 0.17f}, {side * 0.085f, 0.05f}, 0.105f, palette::leather);
        puppet.line({side * 0.085f, 0.035f}, {side * 0.13f, 0.03f}, 0.07f, palette::leather);
    }
    const Color sleeve = darker(outfit.cloth, 0.15f);
    puppet.line({-0.15f, 0.66f}, {-0.21f, 0.52f}, 0.085f, sleeve);
    puppet.line({-0.21f, 0.52f}, weaponHand, 0.075f, sleeve);
    puppet.line({0.15f, 0.66f}, {0.23f, 0.53f}, 0.085f, sleeve);
    puppet.line({0.23f, 0.53f}, {0.17f, 0.44f}, 0.075f, sleeve);
}

void drawClothes(Cutout& puppet, const Outfit& outfit) {
    // Race 1 wears the longest skirt. For the others odd models reach down to 0.22 and even ones,
    // the plain one included, to 0.3.
    const float hem = outfit.race == 1 ? 0.14f : outfit.model % 2 ? 0.22f : 0.3f;
    puppet.area({{-0.1f, 0.46f}, {0.1f, 0.46f}, {0.17f, hem}, {-0.17f, hem}}, darker(outfit.cloth, 0.1f));
    puppet.line({-0.17f, hem}, {0.17f, hem}, 0.025f, outfit.trim);
    puppet.area({{-0.135f, 0.69f}, {0.135f, 0.69f}, {0.1f, 0.46f}, {-0.1f, 0.46f}}, outfit.cloth);
    // The belt covers the seam at 0.46, where skirt and jacket meet.
    puppet.line({-0.1f, 0.46f}, {0.1f, 0.46f}, 0.045f, palette::leather);
    puppet.ball({0, 0.46f}, 0.03f, outfit.trim);
    if (outfit.model == 0) return;
    puppet.area({{0, 0.65f}, {0.035f, 0.595f}, {0, 0.54f}, {-0.035f, 0.595f}}, outfit.trim);
    for (const float side : {-1.0f, 1.0f})
        puppet.line({side * 0.12f, 0.69f}, {side * 0.18f, 0.665f}, 0.085f, outfit.trim);
}

// Works from back to front with a draw after each layer: cloak, limbs, clothes with the hands,
// head, and last the crown with the eyes. Moving a part to another layer changes what covers it.
void drawBody(Board& board, const Outfit& outfit) {
    const Color skin = outfit.skin, hair = outfit.hair;
    const Rect& box = board.box;
    // The shadow repeats the 0.85 at which puppetOn puts the soles, so the two must change
    // together.
    if (!isIcon(board))
        board.sketch.fill(shape::ellipse({box.width / 2, box.height * 0.85f}, {box.width * 0.27f, 10}),
                          faded(palette::ink, 0.55f), 12);

    Cutout puppet = puppetOn(board, outfit);
    puppet.area({{-0.13f, 0.69f}, {0.13f, 0.69f}, {0.23f, 0.12f}, {-0.21f, 0.12f}},
                darker(outfit.cloth, 0.55f));
    if (outfit.race == 1) puppet.line({0, 0.84f}, {0, 0.74f}, 0.25f, darker(hair, 0.15f));
    puppet.draw(board.sketch);
    drawLimbs(puppet, outfit);
    puppet.draw(board.sketch);
    drawClothes(puppet, outfit);
    puppet.ball(weaponHand, 0.04f, skin);
    puppet.ball({0.16f, 0.44f}, 0.04f, skin);
    puppet.draw(board.sketch);

    // An icon of clothes leaves out head and crown.
    if (isIcon(board)) return;
    puppet.ball({0, 0.845f}, 0.11f, hair);
    puppet.ball({0, 0.805f}, 0.092f, skin);
    if (outfit.race == 2) puppet.area({{-0.065f, 0.755f}, {0.065f, 0.755f}, {0, 0.65f}}, hair);
    puppet.draw(board.sketch);
    puppet.area({{-0.07f, 0.915f},
                 {0.07f, 0.915f},
                 {0.09f, 0.99f},
                 {0.04f, 0.95f},
                 {0, 1.01f},
                 {-0.04f, 0.95f},
                 {-0.09f, 0.99f}},
                palette::gold);
    for (const float side : {-1.0f, 1.0f}) puppet.ball({side * 0.036f, 0.815f}, 0.001f, palette::ink);
    puppet.draw(board.sketch);
}

void drawWeapon(Board& board, const Outfit& outfit) {
    // Places along the weapon, counted from the hand: the first number runs up the shaft, which
    // leans outwards, the second at right angles to it. along(0.4) is -0.32, 0.85, and a negative
    // way lies below the hand.
    const auto along = [](float way, float across = 0) {
        return weaponHand + Vec2{-0.1f * way + across, way + 0.1f * across};
    };
    const Color steel = outfit.blade;
    const float reach = outfit.model == 0 ? 0.36f : 0.44f;
    Cutout puppet = puppetOn(board, outfit);
    if (outfit.race == 0) {  // a sword
        puppet.area({along(0.07f, -0.012f), along(0.07f, 0.012f), along(reach, 0.014f), along(reach + 0.06f),
                     along(reach, -0.014f)},
                    steel);
        puppet.line(along(-0.08f), along(0.06f), 0.03f, palette::leather);
        puppet.line(along(0.07f, -0.065f), along(0.07f, 0.065f), 0.032f, outfit.trim);
    } else if (outfit.race == 1) {  // a staff
        // Starts 0.42 below a hand at 0.45, so the staff's foot stands just above the ground.
        puppet.line(along(-0.42f), along(reach), 0.026f, palette::leather);
        puppet.ball(along(reach - 0.04f), 0.03f, outfit.trim);
        puppet.ball(along(reach + 0.03f), 0.055f, steel);
    } else {  // an axe
        puppet.line(along(-0.2f), along(reach + 0.04f), 0.032f, palette::leather);
        puppet.area({along(reach - 0.02f), along(reach + 0.04f, -0.1f), along(reach - 0.14f, -0.1f),
                     along(reach - 0.08f)},
                    steel);
        puppet.ball(along(reach - 0.05f), 0.028f, outfit.trim);
    }
    puppet.draw(board.sketch);
}

void drawWings(Board& board, const Outfit& outfit) {
    constexpr Vec2 tips[] = {{0.26f, 0.4f}, {0.36f, 0.5f}, {0.42f, 0.64f}, {0.44f, 0.79f}, {0.4f, 0.94f}};
    // Plain wings have three quarters of the span, and breathing adds or takes 6 percent. Each
    // feather is scaled from its root at the shoulder, so the wing stays attached.
    const float spread = (outfit.model == 0 ? 0.75f : 1) * (1 + 0.06f * breath(board.wanted));
    Cutout puppet = puppetOn(board, outfit);
    float shade = 0.4f;
    for (const Vec2 tip : tips) {
        const Vec2 root{0.06f, 0.64f}, end = root + (tip - root) * spread;
        for (const float side : {-1.0f, 1.0f})
            puppet.line({side * root.x, root.y}, {side * end.x, end.y}, 0.1f * spread,
                        darker(outfit.feather, shade));
        // Drawn feather by feather, from the lowest and darkest to the highest, so that each lies
        // over the one before. The shade falls from 0.4 to 0, and the clamp keeps rounding from
        // taking it below.
        puppet.draw(board.sketch);
        shade = std::max(shade - 0.1f, 0.0f);
    }
}

}  // namespace

// On pictures that are not square, puppetOn ignores the kind. Body, weapon and wings of equal size
// and pose therefore fit onto each other.
void look::outfit(Board& board) {
    const Outfit outfit = outfitOf(board.wanted.firstNumber());
    const auto draw = outfit.kind == 2 ? drawWings : outfit.kind == 1 ? drawWeapon : drawBody;
    draw(board, outfit);
}
