/*
 * Turns game events into a queue of hints and runs them one at a time. After login it waits until
 * the lord's level is within the hints' window, then builds the pending lists and subscribes to
 * the events. An event selects pending hints by trigger; those that qualify enter `runList_`, and
 * goToStep starts the first. When its step reports the end, onStepOver takes it off the queue and,
 * after a pause, starts the next. The running hint stays in `runList_` meanwhile, so a repeated
 * event can't queue it twice.
 */
#include "game/guide/hints/MicroGuideMgr.h"

#include "base/Log.h"
#include "core/LorwickConfig.h"
#include "game/guide/hints/HintChecks.h"
#include "game/guide/hints/MicroGuideStep.h"
#include "game/hero/HeroChecks.h"
#include "game/lord/UserLordMgr.h"
#include "ui/prompts/QVMaskForLongStandby.h"

#include <utility>

namespace {

const ModuleRow<MicroGuideMgr> row{36, "microGuideMgr", "app.Mgr.MicroGuideMgr", AtLogin::Yes};

constexpr float sceneDelay = 0.1f, pauseAfterFinish = 0.5f, pauseAfterQuit = 0.05f;

/// The call is dropped with the scene, or with its owner.
void later(const Scope& owner, float seconds, std::function<void()> call) {
    if (!gSceneMgr->hasScene()) return;
    gSceneMgr->performWithDelay(
        [isThere = owner.watch(), call = std::move(call)] {
            if (isThere) call();
        },
        seconds);
}

int lordLv() { return gLordMgr->getLordLv(); }

}  // namespace

// --- Start-up

void MicroGuideMgr::onLogin(const LoginData&, Done) {
    untilLogin_.end();
    gEvent->addTaskListener<LoginComplete>(untilLogin_, [this](const auto&) {
        untilLogin_.end();
        if (MICRO_GUIDE) doRegisterListener();
    });
}

// Within the window, registration waits for the city; below it, for a level-up that reaches the
// window; above it, nothing is registered.
void MicroGuideMgr::doRegisterListener() {
    untilWindow_.end();
    const guide_weak::LevelWindow window = guide_weak::getLimitLordLv();
    if (window.holds(lordLv()))
        gEvent->addTaskListener<EnterCity>(untilWindow_, [this](const auto&) {
            registerListener();
            delayTriggerEnterScene();
        });
    else if (lordLv() < window.lowest)
        gLordMgr->lordLvUp.connect(untilWindow_, [this, window] {
            if (window.holds(lordLv())) registerListener();
        });

    untilLimitLv_.end();
    // Below 25 the lists lack the early hints of the main screen, so they are rebuilt once on
    // reaching it. From 25 on handleCashList holds nothing back, and there is nothing to wait for.
    if (lordLv() >= PendingHints::LORD_LV_OF_LIMIT_SHOW) return;
    gLordMgr->lordLvUp.connect(untilLimitLv_, [this] {
        if (lordLv() < PendingHints::LORD_LV_OF_LIMIT_SHOW) return;
        untilLimitLv_.end();
        pending.handleCashList(lordLv());
    });
}

void MicroGuideMgr::registerListener() {
    untilWindow_.end();
    // A later login can lead here again; the flag keeps the listeners from being connected twice.
    if (std::exchange(isRegistered_, true)) return;
    pending.handleCashList(lordLv());

    GlobalEvent& events = *gEvent;
    events.addTaskListener<EnterScene>(scope(), [this](const auto&) { onSceneChanged(); });
    events.addTaskListener<EnterView>(scope(),
                                      [this](const EnterView& e) { delayTriggerEnterView({e.view}); });
    events.addTaskListener<ViewHeroChange>(scope(), [this](const ViewHeroChange& e) {
        delayTriggerEnterView({e.view, {}, e.h_id});
    });
    events.addTaskListener<ViewTabBarChange>(scope(), [this](const ViewTabBarChange& e) {
        delayTriggerEnterView({e.view, e.index, e.h_id});
    });
    events.addTaskListener<UserLongStandby>(scope(), [this](const auto&) {
        pending.wakeStandbyHints();
        onExitView();
    });
    events.addTaskListener<UserStateChange>(scope(),
                                            [this](const UserStateChange& e) { onUserStateChange(e); });
    events.addTaskListener<MilitarySet>(scope(), [this](const auto&) {
        if (hero::bolEixtHeroCanDo("lv_up_mit")) onExitView();
    });
    events.addTaskListener<FloatMsgShow>(scope(), [this](const FloatMsgShow& e) {
        help_.noteFloatMsg(e);
        delayTriggerEnterScene();
    });
    events.addTaskListener<LordMountChange>(scope(), [this](const LordMountChange& e) {
        if (e.bFstGuideRideEnd) onExitView();
    });
    events.addTaskListener<GuideWeakStepOver>(scope(), [this](const GuideWeakStepOver& e) {
        // `Finished` also covers a hint that was merely dismissed. Whether it was followed, the
        // step has already settled with `pending`.
        if (running_ && e.step_id == running_->id) onStepOver(End::Finished);
    });
    events.addTaskListener<ActivityStateChange>(scope(), [this](const auto&) { onActivityStateChange(); });
}

// --- Triggers

void MicroGuideMgr::onSceneChanged() {
    runList_ = {};  // what would have started them has gone with the old scene
    if (running_) {
        dropStep();
        help_ = {};
        // Rebuilding undoes what the run changed in the lists: lead-ins of an unfollowed root
        // return, and woken idle hints wait for idleness again.
        pending.handleCashList(lordLv());
    }
    delayTriggerEnterScene();
}

void MicroGuideMgr::delayTriggerEnterScene() {
    later(scope(), sceneDelay, [this] {
        if (GuideWeakHelp::bolOnScene()) onEnterScene();
    });
}

void MicroGuideMgr::onEnterScene() {
    if (guide_weak::getLimitLordLvForLongStandby().holds(lordLv())) gMaskStandBy->addMask();
    for (const HintRow* hint : pending.getCashGIds(HintTrigger::EnterScene))
        if (hint->isForScene(GuideWeakHelp::getCurSceneId())) doCheckCondition(*hint);
    gEvent->dispatchTaskEvent(ActivityStateChange{});
}

void MicroGuideMgr::delayTriggerEnterView(const ViewEvent& event) {
    later(scope(), 0, [this, event] {
        // A running hint that no longer fits the screen is ended first. The event is then handled
        // after the pause but before goToStep, so its hints are in the queue when the next one is
        // chosen.
        if (const auto end = running_ ? reCheckCondition() : std::nullopt)
            onStepOver(*end, [this, event] { onEnterView(event); });
        else
            onEnterView(event);
    });
}

void MicroGuideMgr::onEnterView(const ViewEvent& event) {
    if (!event.view || event.view->getBolOnScaleShow()) return;
    GuideWeakHelp::HeroTabInfo& known = help_.heroTabInfo;
    if (event.index) known.cur_tab_idx = event.index;
    if (!known.tag_h_id.empty() && known.tag_h_id != event.h_id) return;
    // A hint with a tab needs an event that names the same tab: for tab 2, an event without an
    // index doesn't match.
    for (const HintRow* hint : pending.getCashGIds(HintTrigger::EnterView))
        if (hint->viewId == event.view->getViewId() && (!hint->tab_index || hint->tab_index == event.index))
            doCheckCondition(*hint);
}

/// Looks at whatever the player has in front of him now.
void MicroGuideMgr::onExitView() {
    if (GuideWeakHelp::bolOnScene())
        onEnterScene();
    else
        delayTriggerEnterView({GuideWeakHelp::getCurViewInfo()});
}

void MicroGuideMgr::onActivityStateChange() {
    // Stops at the first hint whose condition is met, even if that one was queued already.
    for (const HintRow* hint : pending.getCashGIds(HintTrigger::ActivityStateChange))
        if (doCheckCondition(*hint)) return;
}

void MicroGuideMgr::onUserStateChange(const UserStateChange& change) {
    for (const HintRow* hint : pending.getCashGIds(HintTrigger::UserStateChange))
        if (hint->stateKey == change.key && hint->stateValue == change.value && runList_.add(*hint))
            return goToStep();
}

std::string MicroGuideMgr::getLordCurGId() {
    const HintRow &equipment = guide_weak::getConfigById("MG2"), &other = guide_weak::getConfigById("MG5");
    const auto counts = [this](const HintRow& hint) {
        return pending.bolExistMgId(hint.id) && doCheckCondition(hint);
    };
    // Both are evaluated before the comparison, because the check also queues a due hint and may
    // start it. If both are due, the lower `sort` wins; a tie, or neither being due, gives "MG5".
    const bool isEquipmentDue = counts(equipment), isOtherDue = counts(other);
    return isEquipmentDue && (!isOtherDue || equipment.sort < other.sort) ? "MG2" : "MG5";
}

// --- Running

bool MicroGuideMgr::checkCondition(const HintRow& hint) {
    if (lordLv() < hint.open_lv || lordLv() > hint.close_lv) return false;
    // The lookup can't give null here: rows with an unknown `checkMethod` were left out when the
    // table was read.
    return hint.checkMethod.empty() || findHintCheck(hint.checkMethod)(hint, help_);
}

bool MicroGuideMgr::doCheckCondition(const HintRow& hint) {
    const bool isMet = checkCondition(hint);
    if (isMet && runList_.add(hint)) goToStep();
    return isMet;
}

void MicroGuideMgr::goToStep() {
    if (running_) return;
    if (runList_.all().empty()) return log::info("the chain of weak hints has ended");
    running_ = runList_.all().front();
    // The screen may have changed while the hint was queued. If it no longer fits, onStepOver
    // removes it and, after the pause, comes back here for the next.
    if (const auto end = reCheckCondition()) return onStepOver(*end);

    log::info("weak hint ", running_->id, " starts");
    guideStep_ = std::make_shared<MicroGuideStep>(*running_, pending);
    // The step is stored before this call because the hint can end inside it, and dropStep must
    // then find the step. Afterwards `running_` may be null.
    guideStep_->doAction();
}

std::optional<MicroGuideMgr::End> MicroGuideMgr::reCheckCondition() {
    const HintRow& hint = *running_;
    if (hint.trigger == HintTrigger::EnterScene) {
        if (!GuideWeakHelp::bolOnScene() || !hint.isForScene(GuideWeakHelp::getCurSceneId()) ||
            !checkCondition(hint))
            return End::Quit;
    } else if (hint.trigger == HintTrigger::EnterView) {
        const BaseView* top = GuideWeakHelp::getCurViewInfo();
        const std::optional<int> tab = help_.heroTabInfo.cur_tab_idx;
        if (!top || top->getViewId() != hint.viewId || !checkCondition(hint)) return End::Quit;
        // Only a known, different tab ends the hint: for tab 2, a current tab 3 does, an unset one
        // doesn't.
        if (hint.tab_index && tab && tab != hint.tab_index) return End::Quit;
    }
    // A switched-off root is never pending, so without this exception its lead-ins would always be
    // abandoned.
    if (hint.depend_id.empty() || guide_weak::isFiltered(hint.depend_id) ||
        pending.bolExistMgId(hint.depend_id))
        return {};
    log::info("weak hint ", hint.id, " is abandoned: ", hint.depend_id, " is not pending");
    return End::Aborted;
}

void MicroGuideMgr::onStepOver(End end, std::function<void()> action) {
    const HintRow& hint = *running_;
    // A plain root leaves the lists through doRecordGId, once followed; if dismissed, it stays
    // pending. An idle hint leaves the list of its own trigger but stays in the idle list, so the
    // next idle spell wakes it again.
    if (end != End::Quit && (!hint.specialKey.empty() || !hint.depend_id.empty()))
        pending.removeCashGId(hint);
    runList_.remove(hint);
    if (hint.id == "MG1") help_.forgetFloatMsg();
    help_.heroTabInfo = {};
    log::info("weak hint ", hint.id, " is over");
    dropStep();

    continuation_.end();
    later(continuation_, end == End::Finished ? pauseAfterFinish : pauseAfterQuit, [this, action] {
        if (action) action();
        goToStep();
    });
}

void MicroGuideMgr::dropStep() {
    running_ = nullptr;
    if (!guideStep_) return;
    guideStep_->onDestory();
    // It may be the caller, so it lives until the frame ends.
    later(scope(), 0, [step = std::move(guideStep_)] {});
}
