/*
 * Builds the page about the king's boxes: the period, the number already taken out of the daily
 * twelve or other limit shown, the rules and a countdown. The countdown needs both drop hours from
 * the event's record; nextDrop() turns them into a moment to count to and says whether a drop is
 * under way. The page is computed once when it is created, so the caption doesn't change by itself
 * when the countdown ends.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVLabel.h"

#include <utility>

namespace {

constexpr int mostBoxes = 12;
constexpr double dropLasts = 900, day = 86400;

struct Wait {
    double end = 0;
    bool isOn = false;  ///< the boxes lie there now
};

double todayAt(int hour) {
    // The hour is padded to two digits to suit the time text: 9 gives " 09:00:00" and 20 gives "
    // 20:00:00", each put behind the server's date of today.
    const std::string time = text::of(hour < 10 ? " 0" : " ", hour, ":00:00");
    return double(changeTimeToSec(getTimeString(getServerTime(), TimeForm::Date) + time));
}

/// Until the next drop, or to the end of one. Nothing comes after the last one.
Wait nextDrop(int first, int second, double periodEnd) {
    const double now = getServerTime();
    // Expects the earlier hour first. With 12 and 20, 11:50 waits for 12:00, 12:05 counts to the
    // end of the drop at 12:15, and 12:20 skips to 20:00.
    for (const double start : {todayAt(first), todayAt(second)}) {
        if (now <= start) return {start};
        if (now <= start + dropLasts) return {start + dropLasts, true};
    }
    // Both drops of today are over. Tomorrow's first one counts only if it begins before the
    // period ends; otherwise the present moment is returned, which leaves nothing to count. A
    // missing end arrives as 0 and has the same effect.
    const double tomorrow = todayAt(first) + day;
    return {tomorrow < periodEnd ? tomorrow : now};
}

}  // namespace

/// When the king strews his boxes, and how many of them the player has got.
std::unique_ptr<Node> createKingGiftPage() {
    const ActivityInfo& info = gThemeActivityMgr->info();
    auto page = Layout::load("themeKingGift.layout");
    showThemeBanner(*page, "king_describe_1");
    page->part("time").setVisible(false);
    const auto moment = [](std::optional<double> time) {
        return getTimeString(time.value_or(0), TimeForm::Moment);
    };
    page->part<Label>("period").setText(
        Finished{text::of(moment(info.king_start), "~", moment(info.king_end), "(HK TIME)")});
    const auto taken = gUser->getModuleData("actorInfo")["king_box_get"].whole();
    showLine(*page, "taken", "M_box_tips28", text::of(taken, "/", mostBoxes));
    page->part<Label>("description")
        .setText(Finished{text::of(_T("word_activityDe"), ": ", _T("activity_rule_1"))});
    page->part<Label>("rulesCaption").setText(_TC("word_ruleDescription"));
    Node& area = page->part("rules");
    auto rules =
        std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = area.size().width});
    rules->setMarkup(_TM("activity_rule_2", mostBoxes).text);
    auto& list = addListIn(area);
    list.addBindNode("rules", std::move(rules));
    list.layout();

    page->part("next").setVisible(info.king_s_1 && info.king_s_2);
    // The optional hours are dereferenced below, so the page has to be returned here when either
    // is missing; the part for the next drop is hidden by then.
    if (!info.king_s_1 || !info.king_s_2) return page;
    const Wait wait = nextDrop(*info.king_s_1, *info.king_s_2, info.king_end.value_or(0));
    page->part<Label>("next.caption").setText(_TC(wait.isOn ? "dekaron_tips5" : "activity_tips3"));
    page->part("next.hint").setVisible(wait.isOn);
    countDownTo(page->part<Label>("next.value"), wait.end);
    return page;
}
