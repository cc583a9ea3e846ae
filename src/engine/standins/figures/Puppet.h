#pragma once

#include "engine/standins/figures/Clay.h"
#include "engine/standins/figures/Kit.h"
#include "engine/standins/figures/Pose.h"

/// Models a person of the height 1 from a kit, in a pose. Its things are in Armoury.cpp.
class Puppet {
public:
    Puppet(Clay& clay, const Kit& kit, const Pose& pose, const Joint& ground);

    /// For figures whose body, weapon and wings are pictures of their own.
    struct Roles {
        Clay::Role body = Clay::Role::Shown, weapon = Clay::Role::Shown, wings = Clay::Role::Shown;
    };
    void setRoles(const Roles& roles) { roles_ = roles; }

    void person();
    void horse();

    /// After `person`, in pixels: the point of the weapon, and the shoulder around which it swings.
    Vec3 tip() const { return tip_; }
    /// Under the feet or hooves, and rearing with them.
    const Joint& body() const { return body_; }
    Joint shoulder() const { return shoulder_; }

private:
    void legs(const Joint& hips);
    void trunk(const Joint& chest);
    void cloak(const Joint& chest);
    void wings(const Joint& chest);
    void feathers(const Joint& chest);
    void head(const Joint& head);
    void hair(const Joint& head);
    void headgear(const Joint& head);
    void helm(const Joint& head);
    void arms(const Joint& chest);
    /// `side` is 1 for the left one and -1 for the right one.
    void arm(const Joint& chest, float side, Vec3 hand);

    /// The hand's `up` runs along the weapon, its `forwards` is the edge.
    void weapon(const Joint& hand);
    /// Returns where the string is held.
    Vec3 bow(const Joint& hand);
    void shield(const Joint& hand);

    Stuff cloth() const { return kit_.face.cloth; }
    /// Metal from this grade on.
    Stuff armoured(int grade, Stuff otherwise) const { return kit_.grade >= grade ? kit_.metal : otherwise; }

    Clay& clay_;
    const Kit& kit_;
    const Pose& pose_;
    Roles roles_;
    Joint body_;  ///< under the feet or hooves, and falling with them
    Joint shoulder_;
    Vec3 tip_;
};

namespace stuff {
constexpr Stuff leather{{122, 82, 50}};
constexpr Stuff boots{{78, 54, 40}};
constexpr Stuff wood{{168, 118, 66}};
constexpr Stuff bone{{238, 228, 200}};
constexpr Stuff gold{{240, 190, 80}, Stuff::Finish::Metal};
}  // namespace stuff

inline constexpr float bothSides[] = {1, -1};
