// The actions on the battle screen and on the screens before it.

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/formation/FormationMessages.h"
#include "game/guide/GuideAction.h"
#include "game/guide/GuideHole.h"
#include "game/stage/BattleScreenMessages.h"

namespace {

constexpr const char* battleView = "BattleMainView";
constexpr const char* formationView = "FormationPreWarView";

// A false answer from tell fails the step with the name of the view it needs; otherwise the step
// ends in the same call.
template <class Order>
void tellAndEnd(GuideStep& step, const Order& order, const char* view) {
    tell(order) ? step.endAtOnce() : step.fail(view);
}

// --- The battle

template <bool show>
void showArrow(GuideStep& step, int side, const std::string& hero) {
    // Side 0 means the enemy; any other number gives isEnemy false.
    tellAndEnd(step, ShowBattleArrow{.heroId = hero, .isEnemy = side == 0, .show = show}, battleView);
}

void disableBattleQuit(GuideStep& step, std::optional<int> keepAuto) {
    // Only a 1 keeps auto; a missing value counts like any other number.
    tellAndEnd(step, RemoveBattleQuit{.keepAuto = keepAuto == 1}, battleView);
}

void battleLookAtNoWait(GuideStep& step, float pace, float x, float y) {
    tellAndEnd(step, BattleLookAt{{x, y}, pace}, battleView);
}

void battleLookAt(GuideStep& step, float pace, float x, float y) {
    // Used on both ways out: after a normal arrival it runs last before GuideStepComplete, and
    // after a cut it is all there is to undo.
    const auto resume = [] { gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{false}); };
    gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{true});
    step.whenCutShort(resume);
    // Bound to the step's scope, so an arrival after the step has ended does nothing.
    const Scoped<> arrived{step.scope(), [&step, resume] { step.finish({.afterDone = resume}); }};
    if (!tell(BattleLookAt{{x, y}, pace, arrived})) step.fail(battleView);
}

// --- The formation

template <bool flag>
void highlightEnemyF(GuideStep& step) {
    tellAndEnd(step, showFmtThumbLight{flag}, formationView);
}

void guideFormation(GuideStep& step) {
    // No answer means that the formation screen is missing, which is not the same as the answer
    // false. After true, the default doGuide follows at once, the same message with which leadMove
    // ends its guiding.
    const auto isOn = ask(doGuide{.bGuide = true});
    if (!isOn) return step.fail(formationView);
    if (*isOn) ask(doGuide{});
    step.endAtOnce();
}

// Guides one move of a hero and waits for movedEvent. The event must belong to the kind of move in
// the order, or the step would wait for something that this move doesn't send.
void leadMove(GuideStep& step, std::string_view movedEvent, const doGuide& move) {
    const auto isOn = ask(move);
    if (!isOn) return step.fail(formationView);
    if (!*isOn) return step.endAtOnce();  // the hero stands on the field already, or there is none to move
    GuideHole hole;
    hole.openWholeScreen();
    // A cut step never reaches finish, so the guiding and the hole must both be ended here. The
    // hole is captured by value, as this function has returned long before.
    step.whenCutShort([hole]() mutable {
        ask(doGuide{});
        hole.shut();
    });
    gEvent->addTaskListener(step.scope(), movedEvent, [&step, hole](const PlotEvent&, Done) mutable {
        ask(doGuide{});
        // The hole shuts in beforeDone, when the children already listen and can hear whatever
        // follows from it.
        step.finish({.beforeDone = [&] { hole.shut(); }});
    });
}

void movePosToPos(GuideStep& step, int from, int to) {
    leadMove(step, "FormationMoveEnd_1",
             {.bGuide = true, .guide_step = doGuide::PlaceToPlace, .org_pos = from, .tag_pos = to});
}

void moveHeroToPos(GuideStep& step, const std::string& hero, int to) {
    leadMove(step, "FormationMoveEnd_2",
             {.bGuide = true, .guide_step = doGuide::ListToPlace, .org_hero_id = hero, .tag_pos = to});
}

// An entry holds just a name and a function, so the function's parameters decide what a row's
// actionParam must contain. Changing a signature changes what the table has to supply.
const GuideAction actions[] = {
    {"showArrow", &showArrow<true>},
    {"noShowArrow", &showArrow<false>},
    {"disableBattleQuit", disableBattleQuit},
    {"battleLookAt", battleLookAt},
    {"battleLookAtNoWait", battleLookAtNoWait},
    {"highlightEnemyF", &highlightEnemyF<true>},
    {"nohighlightEnemyF", &highlightEnemyF<false>},
    {"guideFormation", guideFormation},
    {"movePosToPos", movePosToPos},
    {"moveHeroToPos", moveHeroToPos},
};

}  // namespace
