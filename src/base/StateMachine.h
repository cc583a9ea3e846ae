#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <vector>

/// The states of an object and the events that change them, as a table.
///
///     StateMachine<Look, Event> machine_{{
///         {Event::Press, {Look::Normal}, Look::Pressed},
///         {Event::Release, {Look::Pressed}, Look::Normal, [this] { stopTimers(); }},
///     }, Look::Normal};
template <class State, class Event>
class StateMachine {
public:
    struct Change {
        Event event;
        std::vector<State> from;  ///< empty: from everywhere, also from no state at all
        State to;
        std::function<void()> then;
    };

    explicit StateMachine(std::vector<Change> changes, std::optional<State> start = {})
        : changes_(std::move(changes)), state_(start) {}

    std::optional<State> state() const { return state_; }
    bool is(State state) const { return state_ == state; }
    bool can(Event event) const { return find(event) != nullptr; }

    /// False when the event may not happen now; nothing changes then.
    bool fire(Event event) {
        const Change* change = find(event);
        if (!change) return false;
        state_ = change->to;
        if (const auto then = change->then) then();  // may end this machine
        return true;
    }

    /// Without an event, and nothing follows.
    void force(State state) { state_ = state; }

private:
    const Change* find(Event event) const {
        const auto found = std::find_if(changes_.begin(), changes_.end(), [&](const Change& change) {
            const auto& from = change.from;
            return change.event == event &&
                   (from.empty() || std::any_of(from.begin(), from.end(), [&](State s) { return is(s); }));
        });
        return found == changes_.end() ? nullptr : &*found;
    }

    std::vector<Change> changes_;
    std::optional<State> state_;
};
