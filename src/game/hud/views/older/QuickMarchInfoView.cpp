/*
 * Keeps its lines on a node inside a clipping box and slides that node in from the left. At rest
 * the node lies one full width outside the box, hidden. The constructor fills it once, and
 * `showPop` moves it in and out.
 */
#include "game/hud/views/older/QuickMarchInfoView.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ClipBox.h"
#include "ui/widgets/QVLabel.h"
#include "ui/widgets/QVRichText.h"

#include <utility>

namespace {

std::vector<RichRun> runsOf(const QuickMarchInfoView::Line& line) {
    if (line.type == QuickMarchInfoView::Line::Task)
        return {{.text = _T("quick_task_title").text, .color = QVColor::green, .outline = QVColor::black},
                {.text = text::of(' ', _T("quick_task_kinds").text)}};
    return {{.text = _T("quick_march_title").text, .color = QVColor::green, .outline = QVColor::black},
            {.text = text::of(" X:", line.x, "Y:", line.y, " ")},
            {.text = getTimeString(line.time, TimeForm::TimeOfDay), .color = QVColor::goldwhite}};
}

}  // namespace

QuickMarchInfoView::QuickMarchInfoView() {
    constexpr float room = 500;
    baseNode_ = &make<ClipBox>(Rect{0, -room, DEF_SIZE.width, room}).make<Node>();
    baseNode_->setName("marchLines");
    baseNode_->setSize(DEF_SIZE);
    baseNode_->setPosition({-DEF_SIZE.width, -DEF_SIZE.height});
    baseNode_->setVisible(false);
    baseNode_->onTap([] {});
    creatItemView({{.type = Line::March, .x = 223, .y = 223, .time = 1499568256}, {.type = Line::Task}});
}

void QuickMarchInfoView::creatItemView(const std::vector<Line>& lines) {
    for (const Line& line : lines) {
        if (line.type == Line::None) continue;
        // Rows are stacked by the number already there, so a further call adds below the earlier
        // ones. The first has its top at 100, the second at 55. Lines of type `None` take no
        // place.
        const float above = float(baseNode_->children().size()) * TITLE_SIZE.height;
        Layout& row = baseNode_->add(Layout::load("quickMarchLine.layout"));
        row.align(anchor::leftTop, {0, DEF_SIZE.height - above});
        auto& words = row.part("words").add(
            createRichText({.fontSize = QVFont::qv_16, .fontColor = QVColor::ricewhite}));
        words.setRuns(runsOf(line));
        words.setAnchor(anchor::left);
    }
}

void QuickMarchInfoView::showPop(bool show) {
    constexpr int sliding = 1;
    // Asking for the state it already has must not start the slide again.
    if (std::exchange(isOut_, show) == show) return;
    if (show) baseNode_->setVisible(true);
    const Vec2 place{show ? 0 : -DEF_SIZE.width, baseNode_->position().y};
    // The node is made visible before it slides in but hidden only after it has slid out, so both
    // ways can be seen.
    baseNode_->run(act::sequence({act::moveTo(0.5f, place), show ? act::show() : act::hide()}), sliding);
}
