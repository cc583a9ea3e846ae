/*
 * Shows one title with its plate, description and duration, and a button to wear it or take it
 * off. The constructor chooses what the duration says and, for a title that is running out, starts
 * a timer that calls countDown. The buttons only send requests; the panel does not update itself
 * afterwards, but is replaced by TitleView.
 */
#include "game/task/achievements/views/TitleDetails.h"

#include "core/Timer.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/title/views/TitlePlate.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

// One name for every panel: the old panel must be cleaned up before a new one starts its timer, or
// that cleanup would stop the new countdown.
constexpr const char* timer = "TITLE_TIMER";
constexpr const char* guildTitle = "TT135";  ///< has words of its own in the place of a duration

}  // namespace

TitleDetails::TitleDetails(TitleEntry title)
    : title_(std::move(title)),
      page_(add(Layout::load("titleDetails.layout"))),
      wasWorn_(gLordMgr->titles.getLordTitleId() == id()) {
    setName("details");
    page_.part("plate").make<TitlePlate>(id());
    page_.part<Label>("description").setText(Words::key("title_desc_" + id()));

    // The first case that fits decides, so a full length is shown only for a title with no time
    // running. If none fits, the layout's own state stays.
    if (title_.isForever) {
        showDuration("title_forever", false);
    } else if (title_.time() > 0) {
        gTimer->start(timer, {}, scope(), [this](const auto&) { countDown(); });
        // Fills in the time now, without waiting for a tick.
        countDown();
    } else if (id() == guildTitle) {
        showDuration("Maincity_240", true);
    } else if (title_.totalTime > 0) {
        showDuration(Finished{getTimeString(title_.totalTime)}, true);
    }

    auto &wear = page_.part<QVButton>("btnWear"), &takeOff = page_.part<QVButton>("btnTakeOff");
    wear.onClicked([this] { gLordMgr->titles.requestSwearTitle(id()); });
    wear.setIsEnabled(title_.isHave);
    wear.setVisible(!wasWorn_);
    takeOff.onClicked([] { gLordMgr->titles.requestSwearTitle(); });
    takeOff.setVisible(wasWorn_);
}

void TitleDetails::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter)
        gControls->registerControlID("btn_eqp_title", {.ctrl = page_.part("btnWear")});
    if (event == NodeEvent::Cleanup && gTimer) gTimer->stop(timer);
}

void TitleDetails::countDown() {
    const int left = title_.time();
    showDuration(Finished{getTimeString(left)}, true);
    if (left > 0) return;
    // Stopped before the request, so that a title which runs out while worn is taken off once and
    // not at every tick.
    gTimer->stop(timer);
    if (wasWorn_) gLordMgr->titles.requestSwearTitle();
}

void TitleDetails::showDuration(const Words& duration, bool hasClock) {
    page_.part<Label>("duration").setText(duration);
    page_.part("clock").setVisible(hasClock);
    page_.part<LayoutBox>("durationLine").layOut();
}
