#include "game/stage/views/screen/BattleClock.h"

#include "battle/BattleBase.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/BattleOffers.h"

#include <algorithm>

using namespace battle;

BattleClock::BattleClock(BattleBase& battle, Node& screen) : battle_(battle), screen_(screen) {
    battle_.setListener(this);
}

BattleClock::~BattleClock() { battle_.setListener(nullptr); }

void BattleClock::startLoop() {
    screen_.every(float(frameTime), [this] { tick(); });
    pressAllAutomatic();
}

// --- Frames

/// One frame, however late the tick comes. At a higher play speed the engine ticks more often.
void BattleClock::tick() {
    if (battle_.isFastPass() || battle_.checkEnd())
        fastPass();
    else if (!isPaused())
        runFrame();
    gBattleMusicMgr->update(frameTime);
    if (battle_.checkEnd()) screen_.stopAll();
}

void BattleClock::runFrame() {
    if (const auto cast = battle_.replayCast()) {
        openLeadIn(*cast);
    } else {
        battle_.mainLoop();
        hasOpenCast_ = false;
    }
    settle();
}

void BattleClock::fastPass() {
    isSkipping_ = true;
    heard_.clear();
    closeLeadIn();
    while (!battle_.checkEnd()) {
        battle_.mainLoop();
        hasOpenCast_ = false;
        takePress();
    }
    skipped();
}

void BattleClock::hear(const BattleEvent& event) {
    if (!isSkipping_) heard_.push_back(event);
    const auto* anger = event.as<event::AngerChanged>();
    const auto* silence = event.as<event::SilenceChanged>();
    if ((anger && anger->anger >= fullAnger) || (silence && !silence->unable)) pressIfAutomatic(event.team);
    // A full bar tells nothing more when its press has found no target.
    if (event.as<event::ClockTicked>()) pressAllAutomatic();
}

/// Hands on what was heard, then takes a press. A listener may press meanwhile; that waits its turn.
void BattleClock::settle() {
    if (std::exchange(isSettling_, true)) return;
    while (!heard_.empty()) {
        const BattleEvent event = heard_.front();
        heard_.pop_front();
        happened(event);
    }
    isSettling_ = false;
    takePress();
}

// --- Casts

/// While the tutorial listens for full buttons, it leads the player to tap them himself.
void BattleClock::pressIfAutomatic(TeamNo no) {
    if (battle_.isReplay() || !gAutoFight->isOn() || gEvent->hasEvent<PowerFull>()) return;
    const TeamInfo team = battle_.team(no);
    if (!team.enemy && team.kind == TeamKind::Soldiers && team.anger >= fullAnger) keepPress(no);
}

void BattleClock::pressAllAutomatic() {
    if (!gAutoFight->isOn()) return;
    for (const TeamInfo& team : battle_.teams()) pressIfAutomatic(team.no);
}

void BattleClock::keepPress(TeamNo team) {
    if (std::ranges::find(presses_, team) == presses_.end()) presses_.push_back(team);
}

void BattleClock::press(TeamNo team) {
    keepPress(team);
    settle();
}

void BattleClock::autoBattle() {
    battle_.autoBattle();
    settle();
}

/// A press whose hero has died or been silenced while it waited is dropped.
void BattleClock::takePress() {
    while (!hasOpenCast_ && !presses_.empty()) {
        const TeamNo team = presses_.front();
        presses_.erase(presses_.begin());
        const Cast cast = battle_.cast(battle_.team(team).teamId);
        hasOpenCast_ = bool(cast);
        if (isSkipping_) continue;
        if (cast) openLeadIn(cast);
        if (cast.refusal == CastRefusal::NoTarget) castMissed(team);
    }
}

void BattleClock::openLeadIn(const Cast& cast) {
    isInLeadIn_ = true;
    showPause();
    engine().after(scope_, float(cast.leadIn), [this] { closeLeadIn(); });
    castBegun(cast);
}

void BattleClock::closeLeadIn() {
    isInLeadIn_ = false;
    showPause();
}

// --- Stopping

void BattleClock::pauseGame(Pause pause) {
    if (stop_ == Pause::None) stop(pause);
}

void BattleClock::stop(Pause stop) {
    stop_ = stop;
    stop_ == Pause::None ? screen_.resume() : screen_.pause();
    showPause();
}

void BattleClock::showPause() {
    const Pause pause = isInLeadIn_ ? Pause::Masked : stop_;
    if (std::exchange(pause_, pause) == pause) return;
    battle_.setPause(isPaused());
    pauseChanged(pause);
}

// --- Jobs

void BattleClock::waitTime(float delay, Job job) {
    if (!battle_.checkEnd()) screen_.after(delay, [this, job = std::move(job)] { queue(job); });
}

void BattleClock::queue(Job job) {
    jobs_.push_back(std::move(job));
    if (jobs_.size() == 1) runJob();
}

void BattleClock::runJob() {
    pauseGame(Pause::Plain);
    const Job job = std::move(jobs_.front());  // it may be done, and leave the queue, before it returns
    job({scope_, [this] {
             jobs_.pop_front();
             resumeGame();
             if (!jobs_.empty()) runJob();
         }});
}
