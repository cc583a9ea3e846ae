#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string>

class BuildingBase;
class Sprite;

/// A looping animation on a building, made only when it begins to show.
class BuildingLoop {
public:
    struct Options {
        Vec2 place;
        float scale = 1;
        float interval = 0;    ///< seconds a frame; 0 is the usual pace
        bool isLight = false;  ///< brightens what lies below
    };

    BuildingLoop(Node& building, std::string animation, Options options)
        : building_(building), animation_(std::move(animation)), options_(options) {}
    BuildingLoop(Node& building, std::string animation)
        : BuildingLoop(building, std::move(animation), Options{}) {}

    void show(bool shown);

private:
    Node& building_;
    std::string animation_;
    Options options_;
    Weak<Node> sprite_;
};

/// The animations that any building may have: its ambient one, idleness, fire and the flash of a new level.
class BuildingEffects {
public:
    explicit BuildingEffects(BuildingBase& owner);

    void playAmbient();
    void showIdle(bool shown) { idle_.show(shown); }
    void showFire(bool shown) { fire_.show(shown); }
    void playUpgrade();

private:
    BuildingBase& owner_;
    BuildingLoop idle_, fire_;
    Weak<Node> upgrade_;
};

/// The installed package has some animations in a smaller size only; this is the scale that makes up for it.
float scaleForPackage();

/// The light that pulses behind a button.
std::unique_ptr<Sprite> pulsingGlow();
