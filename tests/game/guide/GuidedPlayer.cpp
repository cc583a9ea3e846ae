/*
 * Plays the guide as a person would, by looking at the screen and touching what is pointed at.
 * playUntil is the loop: it asks wantedTouch what there is to do, lets the interlude step in,
 * takes a picture and then touches. play runs that loop up to the reward and collects it. The
 * graph is asked only for the name of the leading step, not for where to touch.
 */
#include "game/guide/GuidedPlayer.h"

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/formation/views/HeroDrag.h"
#include "game/guide/TestSteps.h"
#include "game/guide/views/LedMask.h"
#include "ui/effects/QVGuideFinger.h"

// Null if the variable isn't set, which also spares the wait before each picture.
const char* pictureFolder() { return std::getenv("LORWICK_PICTURES"); }

void GuidedPlayer::signIn() {
    for (int tries = 0; tries < 50 && !game_.has("btnTryGame"); ++tries) game_.pass(0.2s);
    game_.tap("btnTryGame");
    game_.pass(0.5s);
}

void GuidedPlayer::playUntil(const std::string& part, const Interlude& interlude) {
    constexpr int patience = 900;  // glances; a battle takes the longest
    int idle = 0;
    for (int touches = 0; !game_.has(part); game_.pass(0.2s)) {
        // Idle rounds are counted from the last touch: 900 of 0.2 s make three minutes. The limit
        // on touches catches a guide that takes taps without getting anywhere.
        const bool isStuck = ++idle > patience || touches > 400 || game_.has("restartPrompt");
        if (isStuck || testing::Test::HasFailure()) look("stuck");
        ASSERT_FALSE(isStuck || testing::Test::HasFailure()) << "at " << runningIds(*gGuideMgr);
        if (!wantedTouch() && !hearsOfEveryStep) continue;
        const std::string step = leadingStep();
        // An interlude that returns true has dealt with this round itself, and the loop goes on to
        // the next glance.
        if (interlude && interlude(step)) continue;
        if (!wantedTouch()) continue;
        if (pictureFolder()) game_.pass(0.8s);
        look(step);
        // Asked again because the wait for the picture may have changed the screen.
        if (const auto touch = wantedTouch()) touch();
        idle = 0;
        ++touches;
    }
}

void GuidedPlayer::play(const Interlude& interlude) {
    ASSERT_NO_FATAL_FAILURE(playUntil("btnRec", interlude));
    game_.pass(1s);
    look("reward");
    game_.tap("btnRec");
    game_.pass(9s);  // the reward, and then the functions that he has got
    look("free");
}

LedMask& GuidedPlayer::ledMask() { return static_cast<LedMask&>(game_.part("ledMask")); }

std::string GuidedPlayer::leadingStep() {
    // A branch is doing together with the step it has chosen, which has started later.
    std::string id;
    for (const GuideStep* step : gGuideMgr->runningSteps())
        if (step->isDoing()) id = step->id();
    return id;
}

/// Empty while there is nothing to do.
std::function<void()> GuidedPlayer::wantedTouch() {
    // The order is one of precedence: a dialog goes before the finger, and the mask's hole comes
    // last. Nothing is touched yet, so the caller can ask without any effect.
    const auto tapAt = [](Vec2 point) { return [point] { engine().touches().tap(point); }; };
    if (game_.has("guideDialog")) return tapAt(engine().screen().at(anchor::centre));
    if (game_.has("guideFinger")) return [this] { followFinger(); };
    if (game_.has("input")) return [this] { giveName(); };
    if (game_.has("btnChoose") && !hasChosen_) return [this] { chooseLord(); };
    if (!game_.has("ledMask")) return {};
    const Rect hole = ledMask().opening();
    // A hole whose centre lies outside the mask can't be tapped, so it counts as nothing to do.
    if (hole.isEmpty() || !ledMask().box().contains(hole.centre())) return {};
    return tapAt(hole.centre());
}

void GuidedPlayer::followFinger() {
    const auto& finger = static_cast<QVGuideFinger&>(game_.part("guideFinger"));
    engine().touches().release(carryHero(game_, finger.from(), finger.to()));
}

void GuidedPlayer::chooseLord() {
    // Set before any time passes, so that the button, while still on the screen, isn't taken for a
    // new choice.
    hasChosen_ = true;
    game_.pass(1s);
    game_.tap("btnChoose");
}

void GuidedPlayer::giveName() {
    game_.pass(0.5s);
    game_.tap("input");
    game_.type("Maud");
    game_.key("Return");
    game_.tap("btn1");
    // Gives the input time to go away before wantedTouch looks for it again.
    game_.pass(1s);
}

void GuidedPlayer::look(const std::string& name) {
    if (pictureFolder()) game_.savePicture(text::of(pictureFolder(), '/', name, ".png"));
}
