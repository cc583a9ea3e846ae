/*
 * Joins the step graph to the game: it loads the steps at login or for the intro story, works out
 * progress from the stored record and the main task, and writes the record back as steps end. Once
 * a second it also checks whether the player is stuck under the mask. `hasLackedGate_` and
 * `secondsShutOut_` then decide between a return to the city with fresh steps and a restart.
 */
#include "game/guide/GuideMgr.h"

#include "base/Log.h"
#include "battle/BattleBase.h"
#include "core/LorwickConfig.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/general/ClientDataMgr.h"
#include "game/guide/GuideMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskScreenMessages.h"
#include "net/NetMessages.h"
#include "net/ProxyManager.h"
#include "net/gate/SLoginCommand.h"
#include "net/http/RestartPrompts.h"
#include "ui/scenes/GuideMask.h"

#include <algorithm>

namespace {

// With `SKIP_GUIDE` the module isn't registered, so the session handlers below, which use
// `gGuideMgr`, must stay out too.
const auto row =
    SKIP_GUIDE ? nullptr
               : std::make_unique<ModuleRow<GuideMgr>>(13, "guideMgr", "app.Mgr.GuideMgr", AtLogin::Yes);

const SessionStart story("guideSteps", {[](const Scope& session) {
                             if (SKIP_GUIDE) return;
                             gQuestions->obey<PrepareGuideSteps>(session,
                                                                 [](auto&) { gGuideMgr->prepareStory(); });
                             gQuestions->obey<ForgetGuideSteps>(session,
                                                                [](auto&) { gGuideMgr->forgetSteps(); });
                         }});

// Counted in calls of `watchPlayer`, one a second. The shorter limit gives the return to the city
// its chance before the restart.
constexpr int patience = 20;            ///< seconds
constexpr int patienceWithoutGate = 6;  ///< longer than any pause between two steps

/// Dialogs, prompts and the mask of a request lie over the guide mask.
bool hasNothingToTouch(BaseScene& scene) {
    // An opening settles it. Otherwise the centre stands for the whole screen: the player is shut
    // out if the mask is the first thing touched there.
    if (!scene.getLastGuideRect().isEmpty()) return false;
    const auto touched = Touches::touchedAt(scene, engine().screen().at(anchor::centre));
    return !touched.empty() && dynamic_cast<GuideMask*>(touched.front());
}

bool isSomethingUnderWay(const BaseScene& scene) {
    const battle::BattleBase* battle = gBattleMgr->runningBattle();
    // A battle that is paused or decided doesn't count, as it won't move on by itself.
    const bool isFighting = battle && !battle->checkEnd() && !battle->isPaused();
    return scene.getSceneId() == SceneId::TransitionScene || isFighting ||
           gTaskMgr->requests.isAsking(gTaskMgr->getNowMQTaskId());
}

/// Nobody connects it before there is a lord.
bool isAtGate() {
    const SLoginCommand* login = _GPSC<SLoginCommand>();
    return login && login->loginIsSuccess();
}

}  // namespace

void GuideMgr::init() {
    gQuestions->answer<LeadsThePlayer>(scope(), [this](const auto&) { return leadsThePlayer(); });
    gEvent->addTaskListener<SOCKET_BREAK_MSG>(scope(),
                                              [this](const SOCKET_BREAK_MSG&) { hasLackedGate_ = true; });
    engine().every(scope(), 1, [this] { watchPlayer(); });
}

void GuideMgr::onLogin(const LoginData&, Done) {
    isInStory_ = false;
    hasLackedGate_ = true;  // it is only being connected
    startSteps();
}

void GuideMgr::startSteps() {
    // A warning is enough: while the guide line isn't over, `isOver` goes by the main task if
    // there is one.
    if (const std::string stored = progress().stored; !stored.empty() && !recordNumber(stored))
        log::warn("the stored guide record is unreadable: ", stored);
    Rows rows;
    // Copies the table, because `start` takes its rows over and removes the unfit ones.
    for (const auto& [id, step] : GuideStepConfig) rows.emplace(id, step);
    start(std::move(rows), gTaskMgr->guideLine.isGuideTaskOver());
}

void GuideMgr::prepareStory() {
    isInStory_ = true;
    startSteps();
}

void GuideMgr::forgetSteps() {
    isInStory_ = false;
    // Removes nothing if a step is in its action. That step then ends without children, since the
    // graph is emptied next.
    removeAllSteps();
    removeDepends();
}

bool GuideMgr::leadsThePlayer() const {
    return isInStory_ || std::ranges::any_of(runningSteps(), [](const GuideStep* step) {
               return step->row().record > GuideProgress::storyRecord;
           });
}

// --- Progress

GuideProgress GuideMgr::progress() const {
    const Task* task = gTaskMgr->getNowMQTask();
    // Built anew at each call, so a changed task or record counts at once.
    return {.stored = gUser->getModuleData("clientData")["task"].text(),
            .mainTask = task ? std::optional(task->number()) : std::nullopt};
}

void GuideMgr::storeRecord(const std::string& recordId) const {
    gClientData->setDataAtNextRequest("guide_id", recordId);
}

void GuideMgr::onStepStart(const GuideStep& step) { statistics_.addGuideStepExcute(step); }

void GuideMgr::record(const GuideStep& step) {
    statistics_.addGuideStepOver(step);
    // Steps that aren't record points leave both the stored record and the gate flag as they are.
    if (!step.row().isRecord) return;
    storeRecord(step.row().recordId);
    // A record made without the gate keeps the flag, so the return to the city stays possible.
    if (isAtGate()) hasLackedGate_ = false;
}

void GuideMgr::afterStep(const GuideStep& step) {
    secondsShutOut_ = 0;
    // Waits for a later frame: the ended step still has callbacks to run after this returns.
    engine().after(scope(), 0, [this] { releaseGoneSteps(); });
    if (step.row().guideOver) gSceneMgr->getScene().openViewEx(NoviceReward{});
}

// --- The way out

/// The city or the next login takes the group of steps up again.
void GuideMgr::watchPlayer() {
    const bool isShutOut = gSceneMgr->hasScene() && hasNothingToTouch(gSceneMgr->getScene()) &&
                           !isSomethingUnderWay(gSceneMgr->getScene());
    // One second with something to touch or something under way starts the count again.
    secondsShutOut_ = isShutOut ? secondsShutOut_ + 1 : 0;
    // What he was led to may need the gate again, so it has to let him in first; asking connects it.
    if (hasLackedGate_ && secondsShutOut_ >= patienceWithoutGate && checkCanEnterWorld() && isAtGate()) {
        hasLackedGate_ = false;
        // Loads the steps before the city opens, so that they already listen when it does.
        startSteps();
        return gSceneMgr->enterMainCity();
    }
    // Reached when the way through the city wasn't open, for instance because the gate was never
    // lacking.
    if (secondsShutOut_ >= patience) restartGame2("guide_restart");
}
