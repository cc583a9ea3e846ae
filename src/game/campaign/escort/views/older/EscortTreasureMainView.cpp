/*
 * Shows the escort's counts and waiting times and counts the times down second by second. The
 * lines are filled from the manager's overview, at once if it is already there and again after
 * each fetch, while a cleared wait restarts its own line alone. Each countdown is a repeating
 * action on its label.
 */
#include "game/campaign/escort/views/older/EscortTreasureMainView.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/campaign/escort/EscortTreasureMgr.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

// One tag serves both lines, since an action is stopped on its own label.
constexpr int countDownTag = 1;

template <class Value>
void showLine(Label& line, const char* caption, const Value& value) {
    line.setText(Finished{text::of(_T(caption).text, " ", value)});
}

}  // namespace

/// The escort button has no action: the client knows no request that starts an escort.
EscortTreasureMainView::EscortTreasureMainView() : page_(add(Layout::load("escortMain.layout"))) {
    page_.align(anchor::centre, {});
    page_.part<QVButton>("btnReturn").onClicked([] { gSceneMgr->enterMainCity(); });
    gEscortTreasureMgr->viewFetched.connect(scope(), [this] { refresh(); });
    gEscortTreasureMgr->waitCleared.connect(
        scope(), [this] { countDown(page_.part<Label>("robWait"), "escort_tips25", 0); });
    refresh();
}

void EscortTreasureMainView::refresh() {
    if (!gEscortTreasureMgr->viewInfo()) return;
    const EscortViewInfo& info = *gEscortTreasureMgr->viewInfo();
    showLine(page_.part<Label>("escorts"), "escort_tips2", info.escort_num);
    showLine(page_.part<Label>("robberies"), "escort_tips24", info.rob_num);
    countDown(page_.part<Label>("robWait"), "escort_tips25", info.rob_next_time);

    const bool isUnderWay = info.fn == EscortViewInfo::UnderWay;
    auto& state = page_.part<Label>("state");
    // Without this, a countdown left from an escort under way would write over the text of arrival
    // at its next tick.
    state.stop(countDownTag);
    if (isUnderWay) countDown(state, "escort_tips26", info.last_time);
    if (info.fn == EscortViewInfo::Arrived) showLine(state, "escort_tips26", _T("escort_tips27").text);
    page_.part("btnEscort").setVisible(!isUnderWay);
    page_.part("tips").setVisible(isUnderWay);
}

void EscortTreasureMainView::countDown(Label& line, const char* caption, int seconds) {
    // The end is fixed once as a server time, so late ticks do not lengthen the wait. With 90
    // seconds from time 1000 the end is 1090, and a tick at 1003 shows 87.
    const auto show = [&line, caption, end = getServerTime() + seconds] {
        const double left = std::max(0.0, std::round(end - getServerTime()));
        showLine(line, caption, getTimeString(left));
        if (left == 0) line.stop(countDownTag);
    };
    line.run(act::forever(act::sequence({act::wait(1), act::call(show)})), countDownTag);
    // Fills the line before the first tick, a second away. It comes after `run` so that a wait of
    // 0 stops the action just started.
    show();
}
