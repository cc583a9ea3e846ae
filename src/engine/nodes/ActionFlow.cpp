/*
 * Combines actions: one after another, side by side, repeated, or with their time bent by a curve.
 * A Step is a shared description that stays unchanged, and its start() makes a Running that holds
 * the progress of one run. Time goes down through pass(), and what a child leaves over comes back
 * up for the next one. Sequence, Together and Repeat ask goesOn() before they turn to another
 * child, because a callback may have stopped or paused the run. Running objects refer to data
 * inside their steps, so the action has to outlive its progress.
 */
#include "engine/nodes/ActionStep.h"
#include "engine/nodes/Activity.h"
#include "engine/nodes/Node.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <utility>

namespace {

using Step = Action::Step;
using Progress = Action::Progress;

class Sequence final : public Step {
public:
    explicit Sequence(std::vector<Action> steps) : steps_(std::move(steps)) {}

    double seconds() const override {
        double sum = 0;
        for (const Action& action : steps_) sum += action.step().seconds();
        return sum;
    }
    std::unique_ptr<Progress> start(Node&) const override { return std::make_unique<Running>(steps_); }

private:
    class Running final : public Progress {
    public:
        explicit Running(const std::vector<Action>& steps) : steps_(steps) {}

        std::optional<double> pass(const Activity& run, double seconds) override {
            while (next_ < steps_.size()) {
                // Started only when its turn comes, so that it sees the node as the earlier steps
                // have left it.
                if (!current_) current_ = steps_[next_].step().start(run.node());
                const std::optional<double> left = current_->pass(run, seconds);
                if (!left) return std::nullopt;
                // With steps of 0.3 s and 0.5 s, a pass of 0.4 s ends the first and gives the
                // second the remaining 0.1 s.
                seconds = *left;
                current_.reset();
                ++next_;
                // next_ has moved on already, so a run that was only paused resumes with the
                // following step and does not repeat this one.
                if (!run.goesOn()) return std::nullopt;
            }
            return seconds;
        }

    private:
        const std::vector<Action>& steps_;
        std::size_t next_ = 0;
        std::unique_ptr<Progress> current_;
    };

    std::vector<Action> steps_;
};

class Together final : public Step {
public:
    explicit Together(std::vector<Action> parts) : parts_(std::move(parts)) {}

    double seconds() const override {
        double longest = 0;
        for (const Action& action : parts_) longest = std::max(longest, action.step().seconds());
        return longest;
    }
    std::unique_ptr<Progress> start(Node& node) const override {
        return std::make_unique<Running>(parts_, node);
    }

private:
    class Running final : public Progress {
    public:
        Running(const std::vector<Action>& parts, Node& node) {
            // All parts are started before the first one passes, so what they read in start() has
            // not been changed by another part.
            for (const Action& action : parts) running_.push_back(action.step().start(node));
        }

        std::optional<double> pass(const Activity& run, double seconds) override {
            double left = seconds;
            for (auto& part : running_) {
                // An entry is still null here if the previous pass broke off before the erase
                // below.
                if (!part) continue;
                const std::optional<double> leftOfPart = part->pass(run, seconds);
                if (leftOfPart) {
                    // The part that ends last decides: after 0.6 s, parts of 0.2 s and 0.5 s leave
                    // 0.4 s and 0.1 s, and 0.1 s is handed on. Without any parts the whole time
                    // is.
                    left = std::min(left, *leftOfPart);
                    part.reset();
                }
                if (!run.goesOn()) return std::nullopt;
            }
            std::erase(running_, nullptr);
            return running_.empty() ? std::optional(left) : std::nullopt;
        }

    private:
        std::vector<std::unique_ptr<Progress>> running_;
    };

    std::vector<Action> parts_;
};

class Repeat final : public Step {
public:
    Repeat(int times, Action action) : times_(times), action_(std::move(action)) {}

    double seconds() const override {
        // An endless repeat reports infinity, which sums and maxima of enclosing actions carry
        // upwards and eased() looks for.
        return times_ == Node::forever ? std::numeric_limits<double>::infinity()
                                       : times_ * action_.step().seconds();
    }
    std::unique_ptr<Progress> start(Node&) const override {
        return std::make_unique<Running>(times_, action_.step());
    }

private:
    class Running final : public Progress {
    public:
        Running(int times, const Step& step) : timesLeft_(times), step_(step) {}

        std::optional<double> pass(const Activity& run, double seconds) override {
            // With a count of 0 or less nothing starts and all the time is handed on.
            while (timesLeft_ > 0) {
                if (!current_) current_ = step_.start(run.node());
                const std::optional<double> left = current_->pass(run, seconds);
                if (!left) return std::nullopt;
                current_.reset();
                const bool endless = timesLeft_ == Node::forever;
                // The count of an endless repeat stays as it is, since it also serves as the mark
                // that it is endless.
                if (!endless) --timesLeft_;
                // Without a duration it would never come to an end here: once a frame is enough.
                if (!run.goesOn() || (endless && *left + Activity::slack >= seconds)) return std::nullopt;
                // The next round gets the rest: 0.25 s repeated twice in a pass of 0.6 s leaves
                // 0.35 s, then 0.1 s.
                seconds = *left;
            }
            return seconds;
        }

    private:
        int timesLeft_;
        const Step& step_;
        std::unique_ptr<Progress> current_;
    };

    int times_;
    Action action_;
};

/// Lets time inside the action run by a curve from 0 to 1 that never falls.
class Eased final : public Step {
public:
    using Curve = std::function<double(double)>;

    Eased(Action action, Curve curve) : action_(std::move(action)), curve_(std::move(curve)) {}
    double seconds() const override { return action_.step().seconds(); }
    std::unique_ptr<Progress> start(Node& node) const override {
        return std::make_unique<Running>(seconds(), action_.step().start(node), curve_);
    }

private:
    class Running final : public Progress {
    public:
        Running(double seconds, std::unique_ptr<Progress> inner, const Curve& curve)
            : seconds_(seconds), inner_(std::move(inner)), curve_(curve) {}

        std::optional<double> pass(const Activity& run, double seconds) override {
            passed_ += seconds;
            const bool ended = passed_ + Activity::slack >= seconds_;
            // At the end the full duration is given out whatever the curve says, so the inner
            // action can finish; this also keeps a duration of 0 away from the division.
            const double due = ended ? seconds_ : seconds_ * curve_(passed_ / seconds_);
            // The inner action gets only the growth since the last pass. For t^2 over 1 s, 0.5 s
            // makes 0.25 s due; at 0.6 s it is 0.36 s, so the step is 0.11 s. A falling curve
            // would make this negative.
            const double step = due - std::exchange(given_, due);
            if (!inner_->pass(run, step)) return std::nullopt;
            // An inner action with nothing to do ends before the time is up. Then the real time of
            // this pass is handed on, not the bent one.
            return ended ? std::max(0.0, passed_ - seconds_) : seconds;
        }

    private:
        double seconds_;
        double passed_ = 0;
        double given_ = 0;
        std::unique_ptr<Progress> inner_;
        const Curve& curve_;
    };

    Action action_;
    Curve curve_;
};

template <class Kind, class... Arguments>
Action make(Arguments&&... arguments) {
    return Action(std::make_shared<Kind>(std::forward<Arguments>(arguments)...));
}

Action eased(const Action& action, Eased::Curve curve) {
    // An endless action has no share of its time to bend: passed time over infinity is 0, and
    // infinity times 0 is NaN. It is returned as it is.
    if (!std::isfinite(action.step().seconds())) return action;
    return make<Eased>(action, std::move(curve));
}

}  // namespace

Action Action::easeIn(float power) const {
    // A power above 1 starts slowly: with 2, half the time covers a quarter of the action.
    return eased(*this, [power](double t) { return std::pow(t, power); });
}

Action Action::easeSineIn() const {
    // Starts slowly and ends at full speed: half the time covers about 0.29 of the action.
    return eased(*this, [](double t) { return 1 - std::cos(t * std::numbers::pi / 2); });
}

namespace act {

Action sequence(std::vector<Action> steps) { return make<Sequence>(std::move(steps)); }
Action together(std::vector<Action> parts) { return make<Together>(std::move(parts)); }
Action repeat(int times, Action action) { return make<Repeat>(times, std::move(action)); }
Action forever(Action action) { return repeat(Node::forever, std::move(action)); }

}  // namespace act
