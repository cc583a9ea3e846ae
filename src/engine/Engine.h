#pragma once

#include "base/Scope.h"
#include "base/Words.h"
#include "engine/Geometry.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Activities;
class Animations;
class Background;
class Canvas;
class Clock;
class DrawnPictures;
class Fonts;
class Keys;
class LocalStore;
class Network;
class Phone;
class Pictures;
class Resources;
class SoundDevice;
class Touches;
class Window;

/// What belongs to the machine. Made where the program starts, it outlives every game; tests hand in others.
struct Machine {
    Window& window;
    SoundDevice& sound;
    Phone& phone;
    LocalStore& store;
    Clock& clock;
    Network& network;
    DrawnPictures* drawn = nullptr;  ///< nothing: each game draws its own stand-ins
};

struct EngineOptions {
    std::vector<std::string> resourceRoots;  ///< searched in this order
    std::string writableFolder;
};

/// The work of one frame, in milliseconds.
struct FrameTimes {
    double step = 0;     ///< arrivals, touches, timers and actions
    double prepare = 0;  ///< the walk through the nodes, up to the finished draw list
    double driver = 0;   ///< graphics driver, chip and display
    double all() const { return step + prepare + driver; }
};

/// Runs the frames of one game and owns what its nodes need. One at a time; ending it frees every texture.
///
/// A frame: pending scene change; arrivals (network, decoded pictures, phone); touches and keys; timers and
/// delays of no node; node timers and actions, in the order they were started; removed nodes end; drawing.
class Engine {
public:
    static constexpr float frameInterval = 1.0f / 30;
    static constexpr float longestStep = 0.1f;

    Engine(Machine& machine, EngineOptions options);
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    /// Does nothing while the game is in the background.
    void frame(float seconds);
    /// What the last frame took, however long.
    float frameLength() const;
    /// Where its working time went.
    const FrameTimes& frameTimes() const;
    /// The player has closed the window, or the game has left the app.
    bool isClosed() const;

    /// Whoever makes a new scene calls this first: `screen()` then fits the window as it is now.
    void beginScene();
    /// The new scene is the current one at once; at the start of the next frame the old one exits, then it
    /// enters.
    void show(std::unique_ptr<Node> scene);
    Node* scene() const;
    /// The scene exits now and none follows: while everything that it may still call is there.
    void endScene();

    /// The design screen that the scene was made for; its width may be a fraction. It filled the window then,
    /// and is fitted into it whole whenever the window has another shape.
    Size screen() const;
    float pixelsPerPoint() const;

    // --- Time that belongs to no node and runs on while scenes change. At most one call a frame.
    TimerId every(const Scope& owner, float seconds, std::function<void()> tick, int times = Node::forever);
    TimerId after(const Scope& owner, float seconds, std::function<void()> call);
    void cancel(TimerId timer);
    /// Slows or hurries all actions, delays and node timers; clocks ignore it.
    void setPlaySpeed(float speed);
    float playSpeed() const;

    /// Turns keys of the language packs into text; until the language manager sets it, keys show as they are.
    void setTranslator(std::function<std::string(const std::string& key)> translate);
    std::string textOf(const Words& words) const;

    Machine& machine() const;
    const std::string& writableFolder() const;
    Clock& clock() const;
    Background& background() const;  ///< for slow work
    Resources& resources() const;    ///< files by their bare names
    Pictures& pictures() const;      ///< textures and sheets
    Animations& animations() const;  ///< frame animations by name
    Fonts& fonts() const;
    Touches& touches() const;
    Keys& keys() const;

private:
    friend class Node;
    Activities& activities() const;  ///< of the nodes
    /// Takes over a node that has ended, until the frame has too. False without a running engine.
    static bool keepForThisFrame(Node* node);

    struct Parts;
    std::unique_ptr<Parts> parts_;
};

/// The engine of the game that runs.
Engine& engine();
