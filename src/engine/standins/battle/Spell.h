#pragma once

#include "engine/standins/Looks.h"
#include "engine/standins/battle/Elements.h"

/// Draws one moment of an effect in the shapes and colours of its element. Places are shares of the picture's
/// width from its middle, y downwards; lengths are such shares too.
class Spell {
public:
    /// A team's figures stand to the lower left of its point. A picture with the word `team` has a margin
    /// for that, and its place `ground` comes to lie under their feet.
    explicit Spell(Board& board, Vec2 ground = {});

    const Element element;
    /// From above 0 to below 1 over the animation.
    const float time;

    /// From 0 to 1, the same in every frame: what makes one particle differ from the next.
    static float luck(int particle, int aspect);
    /// The age from 0 to 1 of one of several particles that take turns in a loop.
    float ageOf(int particle, int particles) const;
    /// The direction of this share of a full turn, and the same on the ground, where circles look flat.
    static Vec2 around(float turns);
    static Vec2 onGround(float turns) { return around(turns) * Vec2{1, 0.5f}; }
    /// Rises quickly from 0 to 1 and sinks back to 0 at the age of 1.
    static float swell(float age);

    void glow(Vec2 centre, Vec2 radii, Color color);
    void ball(Vec2 centre, float radius, Color color);
    void line(Vec2 from, Vec2 to, float width, Color color);
    void ring(Vec2 centre, Vec2 radii, float width, Color color);
    void area(std::vector<Vec2> corners, Color color);
    /// Round at the first point and pointed at the second.
    void drop(Vec2 centre, float radius, Vec2 point, Color color);
    void star(Vec2 centre, float radius, Color color);
    void flame(Vec2 foot, float radius, Vec2 point);
    void bolt(Vec2 from, Vec2 to, float width, int seed);
    /// One particle of the element, moving in this direction.
    void mote(Vec2 centre, float size, Vec2 direction);
    /// The row's sign.
    void sign(Vec2 centre, float side);

private:
    Vec2 pixel(Vec2 place) const { return middle_ + place * unit_; }

    Board& board_;
    Vec2 middle_;
    float unit_;
};
