#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Image.h"

#include <optional>
#include <vector>

/// A place on a model: x forwards, y to its left, z upwards.
struct Vec3 {
    float x = 0, y = 0, z = 0;

    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
};

/// The direction of a limb, in degrees: 0 hangs down, 90 points forwards, 180 upwards.
Vec3 swung(float degrees);

/// Where a part of a model lies in the picture, whose axes run to the right, downwards and towards the eye.
struct Joint {
    Vec3 origin, forwards, left, up;

    /// On the ground at this pixel, seen from a little above. A heading of 0 degrees looks to the right, one
    /// of 90 away from the eye. The model is mirrored where needed, so that its left is always the near side.
    static Joint standing(Vec2 feet, float pixelsInUnit, float heading);

    Vec3 along(Vec3 way) const { return forwards * way.x + left * way.y + up * way.z; }
    Vec3 operator()(Vec3 place) const { return origin + along(place); }
    float unit() const;

    Joint moved(Vec3 to) const { return {(*this)(to), forwards, left, up}; }
    Joint scaled(float by) const { return {origin, forwards * by, left * by, up * by}; }
    Joint bowed(float degrees) const;   ///< the top goes forwards
    Joint rolled(float degrees) const;  ///< the top goes to the left
    Joint turned(float degrees) const;  ///< the front goes to the left
};

/// What a part is made of.
struct Stuff {
    enum class Finish { Dull, Metal, Flat };  ///< `Flat` has neither shade nor outline: eyes, strings, light

    Color color;
    Finish finish = Finish::Dull;

    constexpr Stuff(Color color, Finish finish = Finish::Dull) : color(color), finish(finish) {}
};

/// Draws a model of round and flat parts, shaded and outlined. Parts hide each other by their depth, so they
/// may come in any order, and one model serves every heading.
class Clay {
public:
    /// Takes away what lies beyond a plane.
    struct Slice {
        Vec3 through, away;
    };
    struct End {
        Vec3 centre;
        float radius;
    };

    /// The outline is that many pixels wide.
    explicit Clay(float outline);
    ~Clay();

    /// What becomes of the parts that are added next. One that only hides takes the place of what lies behind
    /// it and leaves a hole, for pictures that are laid over each other.
    enum class Role { Shown, Hiding, Absent };
    void give(Role role) { role_ = role; }

    void ball(const Joint& joint, Vec3 centre, float radius, Stuff stuff, std::optional<Slice> slice = {});
    /// With round ends.
    void limb(const Joint& joint, End from, End to, Stuff stuff, std::optional<Slice> slice = {});
    /// Flat and convex.
    void plate(const Joint& joint, const std::vector<Vec3>& corners, Stuff stuff);

    /// Lays the model over what the image holds, mixed with the flash as far as that is opaque.
    void drawOn(Image& image, Color flash) const;

private:
    struct Part;

    float outline_;  ///< in dots, of which four make a pixel
    Role role_ = Role::Shown;
    std::vector<Part> parts_;
};
