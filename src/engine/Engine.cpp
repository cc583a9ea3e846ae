/*
 * Runs the game frame by frame: `frame` reads the window's events, changes the scene, delivers
 * finished work and input, lets time pass and then draws. The order of these steps matters, and
 * their shared state lives in `Parts`. Changes that would disturb a running step are put off: a
 * scene given to `show` waits in `nextScene`, and ended nodes wait in `endedNodes`. One engine
 * lives at a time, and the rest of the game reaches it through `engine()`.
 */
#include "engine/Engine.h"

#include "base/Background.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "engine/DesignSize.h"
#include "engine/Resources.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "engine/device/Window.h"
#include "engine/drawing/Pictures.h"
#include "engine/network/Network.h"
#include "engine/nodes/Activity.h"
#include "engine/nodes/Animations.h"
#include "engine/nodes/Keys.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Fonts.h"

#include <algorithm>
#include <cassert>
#include <chrono>
#include <cmath>
#include <utility>

namespace {

// Set by the constructor and null again at the end of the destructor. `engine()` may be called
// only in between.
Engine* running = nullptr;

class Stopwatch {
public:
    /// Milliseconds since the last lap.
    double lap() {
        const auto now = std::chrono::steady_clock::now();
        // `exchange` stores the new start and hands back the old one, so a single reading ends one
        // lap and begins the next.
        return std::chrono::duration<double, std::milli>(now - std::exchange(start_, now)).count();
    }

private:
    std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

}  // namespace

/// The services stand in the order in which they need each other; they end the other way round.
struct Engine::Parts {
    Parts(Machine& machine, EngineOptions options) : machine(machine), options(std::move(options)) {}

    // Only a reference, so the machine must outlive the engine.
    Machine& machine;
    EngineOptions options;
    Background background;
    Resources resources{options.resourceRoots};
    Fonts fonts{resources};
    Pictures pictures{resources, machine.drawn};
    Animations animations{pictures};

    std::function<std::string(const std::string&)> translate;

    Touches touches;
    Keys keys;
    bool closed = false;
    bool inBackground = false;

    Activities ofNobody;
    Activities ofNodes;
    float playSpeed = 1;
    float frameLength = 0;

    std::unique_ptr<Node> scene;
    std::unique_ptr<Node> nextScene;
    std::vector<Node*> endedNodes;
    FrameTimes times;

    Size screenOfWindow() const { return designSizeFor(machine.window.width(), machine.window.height()); }
    Size screen = screenOfWindow();  ///< of the newest scene
    Size shownScreen = screen;       ///< of the one that is drawn

    // Keeps what `readWindow` holds back until the next frame.
    std::vector<WindowEvent> events;

    /// A frame delivers fingers before keys. So a finger that follows a key waits for the next one.
    void readWindow() {
        std::ranges::move(machine.window.takeEvents(), std::back_inserter(events));
        bool hasKey = false;
        // Of finger, key, finger, the search stops at the third event: the first two are delivered
        // now. Keys after a finger never stop it.
        const auto end = std::ranges::find_if(events, [&](const WindowEvent& event) {
            hasKey =
                hasKey || std::holds_alternative<KeyEvent>(event) || std::holds_alternative<TextEvent>(event);
            return hasKey && std::holds_alternative<FingerEvent>(event);
        });
        const std::vector<WindowEvent> now(events.begin(), end);
        events.erase(events.begin(), end);
        for (const WindowEvent& event : now) std::visit([this](const auto& event) { take(event); }, event);
    }
    void take(const FingerEvent& event) {
        const bool isBeside = !Rect{0, 0, 1, 1}.contains(event.share);
        // Only the start of a touch is dropped beside the screen. A finger that began inside may
        // move or lift outside, and that must still arrive.
        if (isBeside && event.phase == TouchPhase::Began) return;
        // Not `screen`, which may already be that of a scene still waiting to be shown.
        touches.feed(event.id, event.phase, shownScreen.at(event.share));
    }
    void take(const KeyEvent& event) { keys.feed(event); }
    void take(const TextEvent& event) { keys.feed(event); }
    void take(WindowChange change) {
        if (change == WindowChange::Closed) closed = true;
        if (change == WindowChange::Background) goToBackground();
        // The flag is cleared and tested in one go, so the event is raised only after a real stay
        // in the background.
        if (change == WindowChange::Foreground && std::exchange(inBackground, false))
            machine.phone.raise(Phone::toForeground);
    }
    void goToBackground() {
        inBackground = true;
        touches.cancelAll();
        keys.letGoAll();
        machine.phone.raise(Phone::toBackground);
    }

    /// The phone may end the game in the background at any time.
    void rest() {
        machine.phone.deliver();
        machine.store.flush();
    }

    void changeScene() {
        if (!nextScene) return;
        touches.cancelAll();
        // This empties `nextScene`. If leaving the old scene or entering the new one calls `show`
        // again, that scene waits for the next frame.
        std::unique_ptr<Node> old = std::exchange(scene, std::move(nextScene));
        if (old) old->leave();
        old.reset();  // cleaned up: what the new scene sends must not reach it
        shownScreen = screen;
        scene->enter();
        scene->finishEntering();
        touches.restAfterTap();
    }

    /// A speed above 1 takes more steps, not longer ones: whatever counts steps hurries too.
    void passTime(double seconds) {
        ofNobody.pass(seconds, seconds * playSpeed);
        const int steps = std::max(1, int(std::ceil(playSpeed)));
        // At speed 2.5, 0.04 seconds become 3 steps of about 0.033. At 0.5 they are one step of
        // 0.02, and at 0 still one step, of no length.
        const double step = seconds * playSpeed / steps;
        for (int i = 0; i < steps; ++i) ofNodes.pass(step, step);
    }

    /// Ending one node may end others.
    void destroyEndedNodes() {
        // The list is swapped for an empty one before the loop, so nodes that end meanwhile don't
        // change the list being walked. The outer loop then takes those too.
        while (!endedNodes.empty())
            for (Node* node : std::exchange(endedNodes, {})) Node::destroy(node);
    }
};

Engine::Engine(Machine& machine, EngineOptions options)
    : parts_(std::make_unique<Parts>(machine, std::move(options))) {
    assert(!running);
    running = this;
}

Engine::~Engine() {
    endScene();
    parts_->ofNobody = {};
    parts_->ofNodes = {};
    // The list holds plain pointers, so nodes that the steps above have put there must be
    // destroyed here.
    parts_->destroyEndedNodes();
    // `parts_` is destroyed after this, so a node that ends then is refused by `keepForThisFrame`
    // and not added to a dying list.
    running = nullptr;
}

Engine& engine() {
    assert(running);
    return *running;
}

// On true the engine will destroy the node in `destroyEndedNodes`. On false nothing was kept, and
// the node is left to the caller.
bool Engine::keepForThisFrame(Node* node) {
    if (!running) return false;
    running->parts_->endedNodes.push_back(node);
    return true;
}

void Engine::frame(float seconds) {
    Parts& parts = *parts_;
    parts.frameLength = seconds;
    // `frameLength` keeps the real length, but the game moves on by at most `longestStep`, so a
    // long stall doesn't make it leap.
    const float step = std::clamp(seconds, 0.0f, longestStep);
    Stopwatch stopwatch;
    // What a frame starts never ends in the same one, however fast the threads are.
    parts.machine.network.seal();
    parts.background.seal();
    parts.pictures.seal();
    // Must come before the check below: only a window event ends the stay in the background.
    parts.readWindow();
    if (parts.inBackground) return parts.rest();

    parts.ofNobody.beginFrame();
    parts.ofNodes.beginFrame();
    // Comes before the deliveries, so that fingers go to the new scene and not to one about to
    // leave.
    parts.changeScene();
    log::deliver();
    parts.machine.network.deliver();
    parts.machine.phone.deliver();
    parts.background.deliver();
    parts.pictures.deliver(parts.machine.clock);
    if (parts.scene) parts.touches.deliver(*parts.scene, step);
    parts.keys.deliver();
    parts.passTime(step);
    // Nodes ended in the steps above stay in memory until here, so code that still runs in them
    // can finish. They are gone before drawing.
    parts.destroyEndedNodes();
    parts.times.step = stopwatch.lap();

    Window& window = parts.machine.window;
    Canvas& canvas = window.beginFrame(parts.shownScreen);
    // Without a scene the frame is still begun and presented, just with nothing drawn.
    if (parts.scene) guarded("drawing", [&] { parts.scene->drawTree(canvas, {}, {}); });
    parts.times.prepare = stopwatch.lap();
    window.present();
    parts.times.driver = stopwatch.lap();
}

float Engine::frameLength() const { return parts_->frameLength; }
const FrameTimes& Engine::frameTimes() const { return parts_->times; }

bool Engine::isClosed() const { return parts_->closed; }

void Engine::endScene() {
    if (parts_->scene) parts_->scene->leave();
    parts_->scene.reset();
    parts_->nextScene.reset();  // last: the end of a scene may have shown it
    beginScene();
}

// The only place that measures the window again, so a resized window has no effect on the current
// scene. `changeScene` passes the size on to `shownScreen`.
void Engine::beginScene() { parts_->screen = parts_->screenOfWindow(); }

Size Engine::screen() const { return parts_->screen; }

float Engine::pixelsPerPoint() const { return parts_->machine.window.pixelsPerPoint(screen()); }

// Replaces a scene that is still waiting, which is then destroyed without ever being entered.
void Engine::show(std::unique_ptr<Node> scene) { parts_->nextScene = std::move(scene); }

// A waiting scene comes first, so code that has just called `show` gets the new one, though it has
// not been entered yet.
Node* Engine::scene() const { return parts_->nextScene ? parts_->nextScene.get() : parts_->scene.get(); }

TimerId Engine::every(const Scope& owner, float seconds, std::function<void()> tick, int times) {
    // The null stands for the node: timers started here belong to none and run in `ofNobody`, not
    // in the split steps of `ofNodes`.
    return parts_->ofNobody.every(owner, nullptr, seconds, std::move(tick), times)->id();
}

TimerId Engine::after(const Scope& owner, float seconds, std::function<void()> call) {
    return parts_->ofNobody.after(owner, nullptr, seconds, std::move(call))->id();
}

// Looks only among the timers of `every` and `after`, not among the activities of nodes.
void Engine::cancel(TimerId timer) { parts_->ofNobody.cancel(timer); }

// A negative speed counts as 0, which lets no time pass for nodes.
void Engine::setPlaySpeed(float speed) { parts_->playSpeed = std::max(0.0f, speed); }
float Engine::playSpeed() const { return parts_->playSpeed; }
Activities& Engine::activities() const { return parts_->ofNodes; }

void Engine::setTranslator(std::function<std::string(const std::string& key)> translate) {
    parts_->translate = std::move(translate);
}

std::string Engine::textOf(const Words& words) const {
    // Finished words must not be translated again. Without a translator the key itself is
    // returned.
    if (words.isFinished() || !parts_->translate) return words.text();
    return parts_->translate(words.text());
}

// These getters are const but hand out parts that can be changed, since constness ends at the
// pointer `parts_`.
Machine& Engine::machine() const { return parts_->machine; }
const std::string& Engine::writableFolder() const { return parts_->options.writableFolder; }
Clock& Engine::clock() const { return parts_->machine.clock; }
Background& Engine::background() const { return parts_->background; }
Resources& Engine::resources() const { return parts_->resources; }
Fonts& Engine::fonts() const { return parts_->fonts; }
Touches& Engine::touches() const { return parts_->touches; }
Keys& Engine::keys() const { return parts_->keys; }
Pictures& Engine::pictures() const { return parts_->pictures; }
Animations& Engine::animations() const { return parts_->animations; }
