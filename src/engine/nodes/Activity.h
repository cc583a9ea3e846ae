#pragma once

#include "base/Scope.h"
#include "engine/nodes/Node.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

/// One thing that goes on over time: an action, a timer or a delay. It ends with the scope of its owner and
/// rests while its node, if it has one, is paused or outside the running scene.
class Activity {
public:
    /// Sums of frame lengths carry small errors: what is due that soon is due now.
    static constexpr double slack = 1e-5;

    Activity(const Scope& owner, Node* node, int tag, TimerId id);
    virtual ~Activity() = default;

    Node& node() const { return *node_; }
    int tag() const { return tag_; }
    TimerId id() const { return id_; }

    bool isOver() const { return over_ || !owner_; }
    bool goesOn() const { return !isOver() && (!node_ || (node_->isRunning() && !node_->isPaused())); }
    void end() { over_ = true; }

protected:
    friend class Activities;
    /// In the frame of the start, before any time counts.
    virtual void begin() {}
    virtual void pass(double seconds) = 0;

private:
    Scope::Watch owner_;
    Node* node_;
    TimerId id_;
    std::uint64_t countsFrom_ = 0;  ///< the first pass whose time counts; 0 until the node is in the scene
    int tag_;
    bool over_ = false;
};

/// Activities in the order in which they were started.
class Activities {
public:
    using Call = std::function<void()>;

    std::shared_ptr<Activity> act(Node& node, const Action& action, int tag);
    std::shared_ptr<Activity> every(const Scope& owner, Node* node, double seconds, Call tick, int times);
    std::shared_ptr<Activity> after(const Scope& owner, Node* node, double seconds, Call call);
    void cancel(TimerId id);

    /// What starts between here and the next pass counts time from the pass after that.
    void beginFrame() { passIsToCome_ = true; }
    /// First the delays that fall due, by their time, then all others.
    void pass(double seconds, double secondsForDelays);

private:
    class Delay;

    template <class Kind>
    std::shared_ptr<Kind> start(std::vector<std::shared_ptr<Kind>>& list, std::shared_ptr<Kind> activity);
    bool counts(Activity& activity);
    void passDelays(double seconds);
    void passOthers(double seconds);

    std::vector<std::shared_ptr<Delay>> delays_;
    std::vector<std::shared_ptr<Activity>> others_;
    std::uint64_t pass_ = 1;
    TimerId lastId_ = 0;
    bool passIsToCome_ = false;
};
