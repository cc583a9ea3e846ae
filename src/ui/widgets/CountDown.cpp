/*
 * Hangs a named, ticking child node on the label, which refreshes text and bar every second. The
 * name lets a later call find the node and remove it.
 */
#include "ui/widgets/CountDown.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"

#include <algorithm>
#include <utility>

namespace {

constexpr const char* tickerName = "countDown";

std::string timeText(double seconds, CountDownDays days) {
    constexpr double day = 86400;
    if (days == CountDownDays::AsHours) return getTimeString(seconds);
    const std::string text = getShortTimeString(seconds);
    // The short text has no days below 86400 seconds, so Always puts the text for 0 days in front.
    return days == CountDownDays::Always && seconds < day ? _T("word_timeTips8", 0).text + text : text;
}

}  // namespace

void countDownTo(Label& label, double end, CountDownOptions options) {
    stopCountDown(label);
    if (!options.caption.empty()) options.caption += ' ';
    auto& ticker = label.make<Node>();
    ticker.setName(tickerName);
    const auto show = [&label, &ticker, end, options = std::move(options)](bool mayEnd) {
        const double now = getServerTime(), left = std::max(end - now, 0.0);
        const std::string time = timeText(left, options.days);
        label.setText(
            Finished{options.caption + (options.textKey.empty() ? time : _T(options.textKey, time).text)});
        const double span = end - options.start;
        // With a start of 100 and an end of 200, the bar is half full at 150. An empty span counts
        // as full.
        if (options.bar) options.bar->setShare(span > 0 ? float((now - options.start) / span) : 1);
        if (left > 0 || !mayEnd) return;
        // Removing the ticker can destroy this closure and its options, so the callback is copied
        // first.
        const Scoped<> ended = options.ended;
        ticker.remove();
        ended();
    };
    // The first showing may not end the count-down, so the caller never gets `ended` from within
    // this call.
    show(false);
    ticker.every(1, [show] { show(true); });
}

void stopCountDown(Label& label) {
    if (Node* ticker = label.child(tickerName)) ticker->remove();
}
