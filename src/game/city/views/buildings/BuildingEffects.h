#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string>
#include <vector>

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

/// How a kind of building stands on the map, in the player's city and in the opening story.
struct BuildingLook {
    struct Ambient {
        const char* animation;
        Vec2 place;
        float scale = 1;
        bool followsPackage = false;
    };

    Vec2 picture;                   ///< from the slot to the middle of the picture's lower edge
    std::vector<Ambient> ambients;  ///< always play
    Vec2 fire;                      ///< from the slot to where it burns
    Vec2 camera{50, -20};           ///< from the slot to the point at which the camera looks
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
