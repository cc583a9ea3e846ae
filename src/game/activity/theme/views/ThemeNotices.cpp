/*
 * Turns the record's log into lines of text and lets them roll upwards in a clipped window. The
 * constructor makes the lines once; roll then moves them, rotates their order and calls itself
 * again.
 */
#include "game/activity/theme/views/ThemeNotices.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/text/RichText.h"
#include "game/activity/theme/ThemeActivityMgr.h"

#include <algorithm>

namespace {

constexpr float lineStep = 60;
constexpr float rest = 4, rise = 1;  // seconds

}  // namespace

ThemeNotices::ThemeNotices(Size window) : ClipBox({0, 0, window.width, window.height}) {
    const ActivityInfo& info = gThemeActivityMgr->info();
    const std::string coin = item::getNameById(theme::coinOf(info.state.coins)).text;
    for (const ThemeNotice& notice : info.log) {
        // Keys 1 to 3 choose the text; notices with another key are skipped.
        if (notice.key < 1 || notice.key > 3) continue;
        auto& line = make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = window.width});
        line.setMarkup(
            _TM(text::of("NationalDay_tips", notice.key), notice.name, text::of(coin, " x", notice.num))
                .text);
        line.setAnchor(anchor::leftTop);
        lines_.push_back(&line);
    }
    place();
    if (lines_.size() > 1) roll();
}

void ThemeNotices::place() {
    float top = size().height;
    for (RichText* line : lines_) {
        line->stopActions();
        line->setPosition({0, top});
        top -= lineStep;
    }
}

void ThemeNotices::roll() {
    for (RichText* line : lines_)
        line->run(act::sequence({act::wait(rest), act::moveBy(rise, {0, lineStep})}));
    after(rest + rise, [this] {
        // After the rise the first line is above the window and goes to the end. In a window 180
        // high, the second has risen from 120 to 180, just where place now puts it, so nothing
        // jumps.
        std::ranges::rotate(lines_, lines_.begin() + 1);
        place();
        roll();
    });
}
