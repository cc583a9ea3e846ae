/*
 * Keeps the actions, timers and delays that are under way and moves them on with each pass. New
 * ones are appended to one of two lists and get the number of the first pass whose time counts for
 * them. A pass raises that number, fires the delays that are due, then runs the others and finally
 * sweeps out what is over. Callbacks may start or end activities in the middle of this, so end()
 * only sets a flag and entries leave the lists only in sweep().
 */
#include "engine/nodes/Activity.h"

#include "base/Guard.h"
#include "engine/nodes/ActionStep.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

class Acting final : public Activity {
public:
    Acting(Node& node, const Action& action, int tag)
        : Activity(node.scope(), &node, tag, 0), action_(action) {}

private:
    // Zero seconds let instant first steps happen and make a longer one take its starting values.
    void begin() override { pass(0); }
    void pass(double seconds) override {
        // Not started in the constructor, so an action on a resting node reads its starting values
        // only once it goes on.
        if (!progress_) progress_ = action_.step().start(node());
        if (progress_->pass(*this, seconds)) end();
    }

    // Has to stand before progress_, which refers to its steps and must be destroyed first.
    Action action_;
    std::unique_ptr<Action::Progress> progress_;
};

/// Fires at most once a pass. What is left over, up to one interval, counts for the next time, so that an
/// interval just below a frame's length fires in every frame although these lengths vary.
class Timer final : public Activity {
public:
    Timer(const Scope& owner, Node* node, TimerId id, double interval, Activities::Call tick, int times)
        : Activity(owner, node, 0, id), interval_(interval), tick_(std::move(tick)), timesLeft_(times) {}

private:
    void pass(double seconds) override {
        sinceLast_ += seconds;
        if (sinceLast_ + slack < interval_) return;
        // With an interval of 0.1 s and 0.25 s gathered, it fires once and keeps 0.1 s of the
        // remaining 0.15 s, so it fires again in the next pass. The lower bound catches a firing
        // that the slack let through early.
        sinceLast_ = std::clamp(sinceLast_ - interval_, 0.0, interval_);
        // The last firing ends the timer before its call, so the callback already finds it over.
        if (timesLeft_ != Node::forever && --timesLeft_ <= 0) end();
        guarded("timer", tick_);
    }

    double interval_;
    double sinceLast_ = 0;
    Activities::Call tick_;
    int timesLeft_;
};

/// Takes out what is over. Its end may end nodes, and their last words may start something new.
template <class Kind>
void sweep(std::vector<std::shared_ptr<Kind>>& list) {
    const auto ended =
        std::stable_partition(list.begin(), list.end(), [](const auto& entry) { return !entry->isOver(); });
    // Moved out first, these are destroyed after the erase, when the list is whole again and can
    // take new entries.
    const std::vector<std::shared_ptr<Kind>> taken(std::make_move_iterator(ended),
                                                   std::make_move_iterator(list.end()));
    list.erase(ended, list.end());
}

}  // namespace

class Activities::Delay final : public Activity {
public:
    Delay(const Scope& owner, Node* node, TimerId id, double seconds, Call call)
        : Activity(owner, node, 0, id), left(seconds), call_(std::move(call)) {}

    void pass(double) override {
        end();
        guarded("delay", call_);
    }

    double left;

private:
    Call call_;
};

Activity::Activity(const Scope& owner, Node* node, int tag, TimerId id)
    : owner_(owner.watch()), node_(node), id_(id), tag_(tag) {}

template <class Kind>
std::shared_ptr<Kind> Activities::start(std::vector<std::shared_ptr<Kind>>& list,
                                        std::shared_ptr<Kind> activity) {
    // Before the pass of a frame, with pass_ at 7, the first to count is 9, and pass 8 only begins
    // the activity. Started during pass 8, it counts from 9 as well. If its node is not in the
    // running scene, the number stays 0 and counts() sets it later.
    if (!activity->node_ || activity->node_->isRunning())
        activity->countsFrom_ = pass_ + (passIsToCome_ ? 2 : 1);
    return list.emplace_back(std::move(activity));
}

std::shared_ptr<Activity> Activities::act(Node& node, const Action& action, int tag) {
    return start<Activity>(others_, std::make_shared<Acting>(node, action, tag));
}

std::shared_ptr<Activity> Activities::every(const Scope& owner, Node* node, double seconds, Call tick,
                                            int times) {
    return start<Activity>(others_,
                           std::make_shared<Timer>(owner, node, ++lastId_, seconds, std::move(tick), times));
}

std::shared_ptr<Activity> Activities::after(const Scope& owner, Node* node, double seconds, Call call) {
    return start(delays_, std::make_shared<Delay>(owner, node, ++lastId_, seconds, std::move(call)));
}

void Activities::cancel(TimerId id) {
    // Marks without erasing, so a callback may cancel while a pass walks through the lists.
    const auto endIn = [id](const auto& list) {
        for (const auto& activity : list)
            if (activity->id() == id) activity->end();
    };
    endIn(delays_);
    endIn(others_);
}

bool Activities::counts(Activity& activity) {
    // The node has come into the scene since the start: this pass serves as the starting one, and
    // time counts from the next.
    if (activity.countsFrom_ == 0) activity.countsFrom_ = pass_ + 1;
    return activity.countsFrom_ <= pass_;
}

void Activities::pass(double seconds, double secondsForDelays) {
    ++pass_;
    passIsToCome_ = false;
    passDelays(secondsForDelays);
    passOthers(seconds);
}

void Activities::passDelays(double seconds) {
    // Collected first, because a callback may append to delays_ and so invalidate a loop over it.
    std::vector<std::shared_ptr<Delay>> due;
    for (const auto& delay : delays_)
        if (delay->goesOn() && counts(*delay) && (delay->left -= seconds) <= Activity::slack)
            due.push_back(delay);
    // The one overdue the longest has the smallest rest and goes first; equal ones keep their
    // starting order. goesOn() is asked again below, as an earlier callback may have cancelled a
    // later delay.
    std::stable_sort(due.begin(), due.end(), [](const auto& a, const auto& b) { return a->left < b->left; });
    for (const auto& delay : due)
        if (delay->goesOn()) delay->pass(0);
    sweep(delays_);
}

void Activities::passOthers(double seconds) {
    // What they start takes its first steps too, so that nobody sees it undone for a frame. What that starts
    // in turn waits: a chain without end would stop the game.
    std::size_t next = 0;
    // The end is fixed for each round. If five entries start two more, the second round takes just
    // those two, and what they add waits for the next pass.
    for (int round = 0; round < 2; ++round)
        for (const std::size_t end = others_.size(); next < end; ++next) {
            // Refers to the activity and not to its place in the list, which may move when a
            // callback appends.
            Activity& activity = *others_[next];
            if (!activity.goesOn()) continue;
            if (counts(activity))
                activity.pass(seconds);
            else
                activity.begin();
        }
    sweep(others_);
}
