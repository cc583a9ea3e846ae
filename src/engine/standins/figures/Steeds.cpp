/*
 * Looks up the animal that belongs to a mount number and models it in the clay. One body plan
 * serves for all kinds: barrel, saddle and four legs are shared, while head, tail and wings depend
 * on the kind. Everything is placed relative to the one joint passed in, so the animal falls and
 * rears as a whole, and the pose adds gait, nodding and wing beat. Trunk, back and front can have
 * different roles, each set right before its parts are drawn.
 */
#include "engine/standins/figures/Steeds.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"
#include "engine/standins/figures/Puppet.h"

#include <algorithm>
#include <cmath>

namespace {

using Kind = Steed::Kind;

constexpr Stuff eye{palette::ink, Stuff::Finish::Flat};
constexpr Color beak{236, 176, 52};

/// Draws one animal. Lengths are shares of its rider's height.
class Beast {
public:
    // Copies nothing, so clay, joint, steed and pose have to outlive it; `drawSteed` uses it
    // within a single call.
    Beast(Clay& clay, const Joint& body, const Steed& steed, const Pose& pose)
        : clay_(clay), body_(body), steed_(steed), pose_(pose) {}

    // The other parts are fitted to this barrel, which has the radius 0.14 around a height of
    // 0.42. Changing it means moving necks, tails, stripes and the rider's seat too.
    void trunk() {
        limb({-0.23f, 0, 0.42f}, 0.14f, {0.18f, 0, 0.42f}, 0.14f, coat());
        // The cloth stands out from the barrel by 0.012. Its top is at 0.572, and a rider's hips
        // are at 0.56.
        limb({-0.1f, 0, 0.42f}, 0.152f, {0.02f, 0, 0.42f}, 0.152f, steed_.saddle);
        // Reaches to 0.35 in front, 0.03 beyond the barrel's round end.
        if (steed_.breastplate) clay_.ball(body_, {0.215f, 0, 0.43f}, 0.135f, *steed_.breastplate);
        if (is(Kind::Tiger)) stripes();
        if (is(Kind::Ram))
            for (const float side : bothSides)
                for (const float x : {-0.32f, -0.2f, 0.1f, 0.2f})
                    clay_.ball(body_, {x, side * 0.07f, 0.46f}, 0.1f, coat());
        // The comparison relies on the order of `Kind`: from Lion on, legs are 1.2 times as thick,
        // apart from the ram's. A new kind gets its legs by its place in that order.
        const float thick = is(Kind::Bear) ? 1.5f : steed_.kind >= Kind::Lion && !is(Kind::Ram) ? 1.2f : 1;
        for (const float side : bothSides)
            for (const float end : bothSides) leg(side, end, thick);
    }

    void front() {
        switch (steed_.kind) {
            case Kind::Horse:
                return horse();
            case Kind::Deer:
                return deer();
            case Kind::Ram:
                return ram();
            case Kind::Griffin:
                return griffin();
            case Kind::Dragon:
                return dragon();
            default:
                return prowler();
        }
    }

    void back() {
        // On the run the tail streams out behind. In a stand it swings by 16 degrees around -24,
        // as the nod reaches 0.02 either way.
        const float sway = pose_.runs ? -70 : -24 + 800 * nod();
        const Vec3 dock{-0.37f, 0, 0.5f};
        switch (steed_.kind) {
            case Kind::Horse:
            case Kind::Wolf:
                return limb(dock, 0.03f, dock + swung(sway) * 0.22f, is(Kind::Wolf) ? 0.06f : 0.045f, mane());
            case Kind::Lion:
            case Kind::Tiger:
            case Kind::Griffin: {
                // The bend is fixed and the tip alone follows the nod, so the tail flicks at its
                // end.
                const Vec3 bend = dock + Vec3{-0.12f, 0, -0.08f},
                           tip = bend + Vec3{-0.1f, 0.04f, 0.16f + nod()};
                limb(dock, 0.028f, bend, 0.024f, coat());
                limb(bend, 0.024f, tip, 0.022f, coat());
                return clay_.ball(body_, tip, is(Kind::Lion) ? 0.045f : 0.03f, mane());
            }
            case Kind::Dragon: {
                const Vec3 bend = dock + Vec3{-0.08f, 0, -0.2f},
                           tip = bend + Vec3{-0.12f, 0.05f, -0.06f + nod()};
                // Starts inside the barrel and nearly as thick, so the tail grows out of the body
                // without a step.
                limb(dock + Vec3{0.05f, 0, -0.06f}, 0.1f, bend, 0.055f, coat());
                limb(bend, 0.055f, tip, 0.02f, coat());
                return limb(tip, 0.02f, tip + Vec3{-0.06f, 0, 0.07f}, 0.006f, mane());
            }
            // Bear, deer and ram end up here with a stump.
            default:
                return clay_.ball(body_, dock + Vec3{0, 0, 0.02f}, 0.045f, mane());
        }
    }

    void wings() {
        if (!is(Kind::Griffin) && !is(Kind::Dragon)) return;
        const float beat = (pose_.runs ? 0.08f : 0.03f) * std::sin(pose_.cycle);
        const Color web = is(Kind::Dragon) ? mane() : lighter(coat(), 0.15f);
        for (const float side : bothSides) {
            const Vec3 root{0.12f, side * 0.12f, 0.5f}, bend{-0.1f, side * 0.28f, 0.68f + beat};
            // The first point follows the whole beat and the second half of it, while the last two
            // stay at the flank, so the web stretches between them.
            const Vec3 tips[] = {{-0.4f, side * 0.38f, 0.62f + beat},
                                 {-0.38f, side * 0.34f, 0.48f + beat / 2},
                                 {-0.32f, side * 0.24f, 0.42f},
                                 {-0.14f, side * 0.14f, 0.44f}};
            limb(root, 0.035f, bend, 0.022f, coat());
            // Four points bound three webs, which keeps `rib + 1` in range. Each web is a shade
            // darker than the one before.
            for (int rib = 0; rib < 3; ++rib) {
                clay_.plate(body_, {bend, tips[rib], tips[rib + 1]}, darker(web, 0.08f * float(rib)));
                limb(bend, 0.014f, tips[rib], 0.008f, coat());
            }
        }
    }

private:
    bool is(Kind kind) const { return steed_.kind == kind; }
    Color coat() const { return steed_.coat; }
    Color mane() const { return steed_.mane; }
    // Head and tail both use this, so they move in one rhythm.
    float nod() const { return 0.02f * std::sin(pose_.cycle); }

    void limb(Vec3 from, float thick, Vec3 to, float thin, Stuff stuff) {
        clay_.limb(body_, {from, thick}, {to, thin}, stuff);
    }
    void eyes(Vec3 between, float apart) {
        for (const float side : bothSides) clay_.ball(body_, between + Vec3{0, side * apart, 0}, 0.016f, eye);
    }

    /// A gallop, or a stand with the hooves a little apart.
    void leg(float side, float end, float thick) {
        // Phases make the gait: the hind legs are 2.6 radians ahead of the forelegs, and the left
        // legs 0.8 ahead of the right.
        const float gait = pose_.cycle + (end > 0 ? 0 : 2.6f) + side * 0.4f;
        // Lifts the forelegs when the horse rears. In a stand at full pain or aura the left one
        // has its upper part at 57 degrees and its shin folded back to -18.
        const float pawing = end > 0 ? 50 * std::max(pose_.aura, pose_.pain) : 0;
        // In a stand `side * end` treats diagonal pairs alike: left fore and right hind go 7
        // degrees forwards, the other two back.
        const float upper = (pose_.runs ? 40 * std::cos(gait) : side * end * 7) + pawing;
        // On the run the knee folds while the sine is negative, which is when the leg swings
        // forwards; on its way back it is straight.
        const float bent = (pose_.runs ? 60 * std::max(0.0f, -std::sin(gait)) : 0) + pawing * 1.5f;
        // Hanging straight, the lengths 0.17 and 0.15 bring the hoof's centre from 0.35 down to
        // 0.03, so with its radius of 0.036 it meets the ground.
        const Vec3 top{end * 0.22f - 0.03f, side * 0.075f, 0.35f}, knee = top + swung(upper) * 0.17f;
        const Vec3 hoof = knee + swung(upper - bent) * 0.15f;
        // The griffin's forelegs are a bird's and match its beak.
        const Color shin = is(Kind::Griffin) && end > 0 ? beak : coat();
        limb(top, 0.06f * thick, knee, 0.034f * thick, coat());
        limb(knee, 0.032f * thick, hoof, 0.028f * thick, shin);
        const bool hasPaws = steed_.kind != Kind::Horse && steed_.kind != Kind::Deer && !is(Kind::Ram);
        // Paws sit a little forwards and keep the colour of the shin, while hooves take that of
        // the mane.
        clay_.ball(body_, hoof + Vec3{hasPaws ? 0.015f : 0, 0, 0}, 0.036f * thick, hasPaws ? shin : mane());
    }

    void stripes() {
        for (const float x : {-0.3f, -0.2f, 0.09f, 0.18f})
            for (const float side : bothSides) {
                // The points lie about on the barrel's surface. The ridge is 0.133 above its axis,
                // so a stripe 0.016 thick shows by 0.009.
                const Vec3 ridge{x, 0, 0.553f}, flank{x + 0.02f, side * 0.118f, 0.49f};
                limb(ridge, 0.016f, flank, 0.014f, mane());
                limb(flank, 0.014f, {x + 0.01f, side * 0.138f, 0.4f}, 0.005f, mane());
            }
    }

    /// Returns where the ears are.
    Vec3 longHead(Vec3 poll, Vec3 muzzle, float neck) {
        limb({0.23f, 0, 0.48f}, neck, poll, 0.062f, coat());
        limb(poll, 0.072f, muzzle, 0.048f, coat());
        if (steed_.faceplate)
            limb(poll + Vec3{0.02f, 0, 0.025f}, 0.06f, muzzle + Vec3{-0.02f, 0, 0.035f}, 0.036f,
                 *steed_.faceplate);
        eyes(poll + Vec3{0.035f, 0, 0}, 0.06f);
        return poll + Vec3{-0.01f, 0, 0.05f};
    }

    // `way` describes the left ear; its sideways part is mirrored for the right one.
    void ears(Vec3 between, Vec3 way, float apart, float thick) {
        for (const float side : bothSides) {
            const Vec3 root = between + Vec3{0, side * apart, 0};
            limb(root, thick, root + Vec3{way.x, side * way.y, way.z}, 0.008f, coat());
        }
    }

    void horse() {
        // The nod goes forwards and down by the same amount, and the muzzle is measured from the
        // poll, so the head dips as one piece.
        const Vec3 poll{0.39f + nod(), 0, 0.72f - nod()};
        const Vec3 top = longHead(poll, poll + Vec3{0.16f, 0, -0.1f}, 0.105f);
        limb({0.15f, 0, 0.58f}, 0.04f, poll + Vec3{-0.05f, 0, 0.04f}, 0.04f, mane());
        ears(top, {0, 0.01f, 0.075f}, 0.04f, 0.02f);
    }

    void deer() {
        const Vec3 poll{0.37f + nod(), 0, 0.74f - nod()};
        const Vec3 top = longHead(poll, poll + Vec3{0.14f, 0, -0.08f}, 0.085f);
        clay_.ball(body_, poll + Vec3{0.15f, 0, -0.08f}, 0.03f, palette::ink);
        ears(top + Vec3{-0.02f, 0, -0.01f}, {-0.03f, 0.07f, 0.03f}, 0.05f, 0.022f);
        for (const float side : bothSides) {
            // An antler is a beam of two pieces, with one tine from its bend and another from the
            // middle of the first piece.
            const Vec3 root = top + Vec3{0, side * 0.03f, 0.01f},
                       bend = root + Vec3{-0.06f, side * 0.08f, 0.09f};
            const Vec3 tip = bend + Vec3{0.05f, side * 0.04f, 0.1f};
            limb(root, 0.018f, bend, 0.015f, stuff::bone);
            limb(bend, 0.015f, tip, 0.007f, stuff::bone);
            limb(bend, 0.013f, bend + Vec3{-0.08f, side * 0.04f, 0.07f}, 0.006f, stuff::bone);
            limb((root + bend) * 0.5f, 0.013f, root + Vec3{0.07f, side * 0.06f, 0.1f}, 0.006f, stuff::bone);
        }
    }

    void ram() {
        const Vec3 poll{0.36f + nod(), 0, 0.62f - nod()};
        // The returned place goes unused, as the ram gets horns instead of ears.
        longHead(poll, poll + Vec3{0.13f, 0, -0.09f}, 0.12f);
        for (const float side : bothSides) {
            // Carries the end of one piece over to the next, so that the horn has no gaps.
            Vec3 last = poll + Vec3{0, side * 0.05f, 0.06f};
            for (int piece = 1; piece <= 7; ++piece) {
                // Each piece goes 48 degrees further on a smaller radius, from 42 degrees at 0.092
                // for the first to -246 at 0.044 for the seventh. With x and z of `swung`
                // exchanged, the curl starts at the top and runs backwards, down and forwards
                // again.
                const float turn = 90 - 48 * float(piece), radius = 0.1f - 0.008f * float(piece);
                const Vec3 next = poll + Vec3{-0.02f, side * (0.085f + 0.008f * float(piece)), -0.02f} +
                                  Vec3{swung(turn).z, 0, swung(turn).x} * radius;
                // A piece begins as thick as the one before it ended, 0.028 between the first two,
                // and the horn ends at 0.01. Both numbers must shrink by the same amount, or steps
                // would show.
                limb(last, 0.034f - 0.003f * float(piece), next, 0.031f - 0.003f * float(piece), stuff::bone);
                last = next;
            }
        }
    }

    /// Wolf, bear, lion and tiger.
    void prowler() {
        const bool isBear = is(Kind::Bear);
        const float size = isBear ? 0.12f : 0.1f;
        const Vec3 head{0.4f + nod(), 0, 0.62f - nod()};
        limb({0.2f, 0, 0.47f}, isBear ? 0.15f : 0.125f, head, size * 0.95f, coat());
        if (is(Kind::Lion)) {
            // Both balls are larger than the head but set back, so they frame it and leave the
            // face in front.
            clay_.ball(body_, head + Vec3{-0.1f, 0, 0.01f}, 0.15f, mane());
            clay_.ball(body_, head + Vec3{-0.12f, 0, -0.1f}, 0.14f, mane());
        }
        clay_.ball(body_, head, size, coat());
        const Vec3 snout = head + Vec3{is(Kind::Wolf) ? 0.18f : 0.135f, 0, -0.045f};
        limb(head + Vec3{0.05f, 0, -0.035f}, size * 0.6f, snout, size * 0.42f, lighter(coat(), 0.3f));
        clay_.ball(body_, snout + Vec3{0.03f, 0, 0.015f}, 0.02f, palette::ink);
        eyes(head + Vec3{0.08f, 0, 0.04f}, 0.05f);
        const bool isPointed = is(Kind::Wolf);
        for (const float side : bothSides) {
            const Vec3 root = head + Vec3{-0.02f, side * size * 0.62f, size * 0.7f};
            // Wolves get pointed ears, the other three round ones.
            if (isPointed)
                limb(root, 0.032f, root + Vec3{-0.01f, side * 0.01f, 0.09f}, 0.006f, mane());
            else
                clay_.ball(body_, root + Vec3{0, 0, 0.01f}, 0.034f, is(Kind::Bear) ? mane() : coat());
        }
    }

    void griffin() {
        const Vec3 head{0.36f + nod(), 0, 0.74f - nod()};
        // Neck and head take the mane's colour, which sets the bird's part off from the coat.
        limb({0.21f, 0, 0.47f}, 0.125f, head, 0.085f, mane());
        clay_.ball(body_, head, 0.095f, mane());
        limb(head + Vec3{0.07f, 0, 0}, 0.045f, head + Vec3{0.16f, 0, -0.015f}, 0.03f, beak);
        // Turns the end of the beak down into a hook.
        limb(head + Vec3{0.16f, 0, -0.015f}, 0.03f, head + Vec3{0.175f, 0, -0.075f}, 0.008f, beak);
        eyes(head + Vec3{0.06f, 0, 0.03f}, 0.062f);
        ears(head + Vec3{-0.04f, 0, 0.06f}, {-0.09f, 0.02f, 0.06f}, 0.04f, 0.026f);
    }

    void dragon() {
        // The bend is fixed and the head alone nods, so the neck flexes there.
        const Vec3 bend{0.34f, 0, 0.6f}, head{0.42f + nod(), 0, 0.78f - nod()};
        limb({0.19f, 0, 0.46f}, 0.125f, bend, 0.085f, coat());
        limb(bend, 0.085f, head, 0.07f, coat());
        limb(head, 0.08f, head + Vec3{0.17f, 0, -0.05f}, 0.045f, coat());
        limb(head + Vec3{0.02f, 0, -0.055f}, 0.045f, head + Vec3{0.15f, 0, -0.1f}, 0.028f, mane());
        eyes(head + Vec3{0.07f, 0, 0.045f}, 0.055f);
        for (const float side : bothSides)
            limb(head + Vec3{-0.02f, side * 0.045f, 0.05f}, 0.026f, head + Vec3{-0.16f, side * 0.08f, 0.14f},
                 0.006f, stuff::bone);
        for (const Vec3 at : {Vec3{0.24f, 0, 0.6f}, {0.29f, 0, 0.7f}, {0.35f, 0, 0.81f}})
            limb(at, 0.03f, at + Vec3{-0.06f, 0, 0.05f}, 0.006f, mane());
    }

    Clay& clay_;
    const Joint& body_;
    const Steed& steed_;
    const Pose& pose_;
};

}  // namespace

Steed steedOf(int mount) {
    constexpr Stuff steel{{182, 192, 208}, Stuff::Finish::Metal};
    struct Row {
        int mount;
        Steed steed;
    };
    constexpr Color night{52, 46, 52}, saddle{150, 44, 48};
    constexpr Color brown{146, 96, 58}, white{232, 228, 220}, slate{84, 94, 112};
    constexpr Color blue{92, 140, 204}, violet{150, 102, 190}, gold{226, 178, 84};
    // The three colours are coat, mane and saddle, and the last two fields are the plates, with
    // `{}` for none. Being static, the table is built once, on the first call.
    static const Row rows[] = {
        {1, {Kind::Horse, {150, 150, 154}, {104, 104, 110}, {110, 84, 58}, {}, {}}},
        {2, {Kind::Horse, brown, {70, 46, 32}, {62, 92, 140}, {}, {}}},
        {3, {Kind::Horse, white, {176, 170, 168}, saddle, {}, {}}},
        {4, {Kind::Horse, slate, night, {202, 160, 74}, steel, {}}},
        {5, {Kind::Horse, {174, 84, 44}, {238, 214, 170}, {48, 110, 84}, steel, steel}},
        {6, {Kind::Horse, blue, {226, 238, 250}, {36, 58, 112}, steel, steel}},
        {7, {Kind::Horse, violet, {236, 216, 250}, {74, 36, 102}, stuff::gold, steel}},
        {8, {Kind::Horse, gold, {252, 240, 206}, saddle, stuff::gold, stuff::gold}},
        {501, {Kind::Wolf, {124, 132, 146}, {88, 94, 108}, {112, 70, 44}, {}, {}}},
        {502, {Kind::Bear, {128, 82, 50}, {92, 56, 34}, {58, 96, 62}, {}, {}}},
        {503, {Kind::Deer, {182, 122, 70}, {240, 226, 204}, {60, 104, 72}, {}, {}}},
        {504, {Kind::Lion, {222, 172, 94}, {158, 86, 36}, saddle, {}, {}}},
        {505, {Kind::Tiger, {236, 144, 52}, night, {52, 78, 130}, {}, {}}},
        {506, {Kind::Ram, {236, 230, 216}, {98, 84, 76}, {84, 62, 130}, {}, {}}},
        {507, {Kind::Griffin, {136, 92, 56}, {244, 240, 230}, {48, 84, 140}, {}, {}}},
        {512, {Kind::Dragon, {70, 148, 82}, {232, 196, 96}, saddle, {}, {}}},
    };
    const auto found = std::ranges::find(rows, mount, &Row::mount);
    // A number without a row, such as 0 or 9, gets the grey horse of the first row, so that row
    // has to stay a fitting fallback.
    return found == std::end(rows) ? rows[0].steed : found->steed;
}

// A role lasts until the next `give`, so each call has to stay right before the parts it is meant
// for.
void drawSteed(Clay& clay, const Joint& body, const Steed& steed, const Pose& pose, const SteedRoles& roles) {
    Beast beast(clay, body, steed, pose);
    clay.give(roles.trunk);
    beast.trunk();
    // Wings share the trunk's role. If that is anything but `Shown`, they are left out altogether.
    if (roles.trunk == Clay::Role::Shown) beast.wings();
    clay.give(roles.back);
    beast.back();
    clay.give(roles.front);
    beast.front();
    // Keeps the steed's last role from carrying over to what is modelled next.
    clay.give(Clay::Role::Shown);
}
