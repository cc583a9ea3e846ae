#pragma once

#include "base/Signal.h"
#include "battle/BattleEvents.h"
#include "core/messages/GlobalEvent.h"

#include <deque>
#include <vector>

class Node;
namespace battle {
class BattleBase;
struct Cast;
}  // namespace battle

/// Runs the frames of a battle on the screen, and decides what happens between them: pauses, the player's
/// casts with their lead-ins, the tutorial's jobs and the fast pass. It shows nothing itself.
///
/// The battle's course depends on the frames after which presses are taken, and never on real time: no frame
/// runs during a lead-in, a frame releases one cast, and the fast pass takes presses by the same rule.
class BattleClock final : battle::BattleListener {
public:
    /// How the figures are to be held.
    enum class Pause { None, Plain, Masked };
    /// Runs while the battle is stopped, which lasts until the job lets go of its `Done`.
    using Job = std::function<void(Done)>;

    /// The tick and the tutorial's delays are timers of `screen`, which the clock pauses and stops.
    BattleClock(battle::BattleBase& battle, Node& screen);
    ~BattleClock();

    void startLoop();

    // --- Stopping. A flag, not a count: any resume ends any stop, but none ends a lead-in.
    void pauseGame(Pause pause);
    void resumeGame() { stop(Pause::None); }
    bool isPaused() const { return pause_ != Pause::None; }

    // --- The player's inputs
    /// Casts the team's ultimate now, or after the frame that releases the cast before it.
    void press(battle::TeamNo team);
    /// Every ready team casts by itself, without a lead-in.
    void autoBattle();

    // --- The tutorial's jobs, which run one after the other
    /// Stops the battle until all listeners of the event are done. Without listeners it does nothing.
    template <class Event>
    void guideDipatchEvent(Event event) {
        if (gEvent->hasEvent<Event>())
            queue(
                [event = std::move(event)](Done done) { gEvent->dispatchTaskEvent(event, std::move(done)); });
    }
    void waitTime(float delay, Job job);

    /// Each event of the battle, between frames. Those of a fast pass are left out.
    Signal<const battle::BattleEvent&> happened;
    /// The battle has run to its end unseen.
    Signal<> skipped;
    Signal<Pause> pauseChanged;
    /// A lead-in has begun, after a press or by the record of a replay.
    Signal<const battle::Cast&> castBegun;
    /// A press has found no target.
    Signal<battle::TeamNo> castMissed;

private:
    void hear(const battle::BattleEvent& event) override;
    void pressIfAutomatic(battle::TeamNo team);
    void pressAllAutomatic();
    void keepPress(battle::TeamNo team);

    void tick();
    void runFrame();
    void fastPass();
    void settle();
    void takePress();
    void openLeadIn(const battle::Cast& cast);
    void closeLeadIn();

    void stop(Pause stop);
    void showPause();
    void queue(Job job);
    void runJob();

    battle::BattleBase& battle_;
    Node& screen_;
    std::deque<battle::BattleEvent> heard_;
    std::vector<battle::TeamNo> presses_;  ///< the oldest first
    std::deque<Job> jobs_;                 ///< the first one is running
    Pause stop_ = Pause::None;             ///< by the pause button or the tutorial
    Pause pause_ = Pause::None;            ///< as last told
    bool isInLeadIn_ = false;
    bool hasOpenCast_ = false;  ///< from a cast until the frame that releases it
    bool isSettling_ = false;
    bool isSkipping_ = false;
    Scope scope_;
};
