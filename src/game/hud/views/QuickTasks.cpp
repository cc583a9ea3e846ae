/*
 * Creates and removes the task panel and holds whether it is out. The queues are shown and hidden
 * along with it, and `slid` tells the main screen.
 */
#include "game/hud/views/QuickTasks.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Touches.h"
#include "game/army/ArmyMessages.h"
#include "game/city/CityMgr.h"
#include "game/hud/HudMessages.h"
#include "game/task/TaskMessages.h"
#include "game/task/panel/views/QuickLeadTaskView.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const LayoutKind<QuickTasks> kind("quickTasks");

}  // namespace

void QuickTasks::createQuickLeadTask() {
    if (panel_ || !gCityMgr->inited()) return;
    auto panel = newQuickLeadTaskView();
    // Nothing has changed yet, so a later call can try again.
    if (!panel) return;
    panel_ = add(std::move(panel));
    showTaskQuickGuide(true);
}

void QuickTasks::removeQuickLeadTask() {
    if (panel_) panel_->remove();
    panel_ = {};
}

void QuickTasks::checkQuickLeadTaskGuide() {
    constexpr int lastOfGuide = 151, lastWithArrow = 320;
    const std::string task = ask(NowMQTaskId{}).value_or("");
    // "MQ_152" gives 152 and renews the panel; "MQ_151" and "MQ_321" lie just outside. A missing
    // or unreadable number counts as 0.
    const auto number = task.size() > 3 ? text::toWhole(task.substr(3)).value_or(0) : 0;
    if (!isOut_ || number <= lastOfGuide || number > lastWithArrow) return;
    // Removal has to come first, as creating does nothing while a panel stands.
    _GSN(REMOVE_TASKQUICKGUILDVIEW{});
    _GSN(SHOW_QUICK_LEAD_TASK{});
}

void QuickTasks::showTaskQuickGuide(bool out) {
    // Only a call with false, a panel that is out and a finished guide together slide it in.
    isOut_ = out || !isOut_ || !isGuideOver();
    isOut_ ? _GSN(SHOW_QUEUE_VIEW{}) : _GSN(REMOVE_QUEUE_VIEW{});
    tell(PopQuickLeadTaskView{isOut_});
    slid();
    if (!out) engine().touches().restAfterTap();  // its second half would turn it back
}
