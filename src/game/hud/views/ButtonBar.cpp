/*
 * Fills one bar of the main screen with a cell for each function that the unlock table gives it in
 * the present scene. The layout supplies the options, rebuild turns them into a list of cells, and
 * cell finds one of them again by its id. rebuild and places both take their ids from buttonsOf
 * and their measures from sizeFor, so the places foretold match the bar that is built next.
 */
#include "game/hud/views/ButtonBar.h"

#include "core/player/FunctionUnlock.h"
#include "engine/Engine.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/hud/ButtonRules.h"
#include "game/hud/views/MainUiCell.h"
#include "ui/lists/QVScrollList.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>

template <>
Fields<ButtonBarOptions> fieldsOf() {
    // Only the bar has to be named in a layout; the other fields have defaults in
    // ButtonBarOptions.
    return {
        {"bar", &ButtonBarOptions::bar, required},
        {"columns", &ButtonBarOptions::columns},
        {"scrolls", &ButtonBarOptions::scrolls},
        {"cell", &ButtonBarOptions::cell},
    };
}

namespace {

const LayoutKind<ButtonBar, ButtonBarOptions> kind("buttonBar");

std::vector<std::string> buttonsOf(MAINUI_POS bar) {
    auto ids = functions::getButtonByDirection(bar, gSceneMgr->getScene().getSceneId());
    // The bottom bar keeps its functions even when bolFuncWork denies them; every other bar drops
    // those.
    if (bar != MAINUI_POS::MP_Buttom) std::erase_if(ids, [](const auto& id) { return !bolFuncWork(id); });
    return ids;
}

}  // namespace

Size ButtonBar::sizeFor(int buttons) const {
    const int columns = std::min(buttons, options_.columns);
    // Rounds up: 7 buttons in 3 columns give (7 + 2) / 3 = 3 rows. A scrolling bar is one row high
    // whatever it holds, even with no buttons. Columns must be at least 1, as they are the
    // divisor.
    const int rows = options_.scrolls ? 1 : (buttons + options_.columns - 1) / options_.columns;
    return {options_.cell.width * float(columns), options_.cell.height * float(rows)};
}

void ButtonBar::rebuild() {
    // Takes the old list and arrow away, so cells fetched through cell before this must be fetched
    // again.
    removeChildren();
    const auto ids = buttonsOf(options_.bar);
    setSize(sizeFor(int(ids.size())));

    list_ = &make<QVScrollList>(ScrollListOptions{.viewSize = size()});
    list_->setPosition({0, size().height});
    list_->setTouchable(options_.scrolls);
    for (const std::string& id : ids) list_->addBindNode(id, std::make_unique<MainUiCell>(id, options_.cell));
    list_->layout();
    if (options_.scrolls && std::ssize(ids) > options_.columns) addRowArrow();
}

/// Tells of the buttons out of sight. A tap leads to the next row, and from the last one back to the first.
void ButtonBar::addRowArrow() {
    auto& arrow = make<Sprite>("main_ui_more_rows.png");
    arrow.setName("moreRows");
    arrow.align(anchor::top, {size().width / 2, 0});
    list_->moved.connect(arrow.scope(), [this, &arrow] { arrow.setFlipped(false, list_->isAtBottom()); });
    arrow.onTap([this] {
        constexpr float seconds = 0.2f;
        engine().touches().restAfterTap();  // its second half would lead back
        if (!list_->isAtBottom()) return list_->scrollBy({0, options_.cell.height}, seconds);
        list_->scrollToTop();
    });
}

MainUiCell* ButtonBar::cell(std::string_view id) const {
    const auto* item = list_ ? list_->find(std::string(id)) : nullptr;
    // The cast holds because rebuild puts nothing but MainUiCell into the list. Before the first
    // rebuild there is no list, and the answer is null.
    return item ? static_cast<MainUiCell*>(item->node) : nullptr;
}

std::vector<Vec2> ButtonBar::places() const {
    const auto shown = buttonsOf(options_.bar);
    // At least one, or last would become -1 for an empty bar and the slots below would be
    // negative.
    const int count = std::max(int(shown.size()), 1);
    const Size room = sizeFor(count);
    // Reckoned from the size the bar is going to have, since its present size may still be that of
    // the old buttons.
    const Vec2 topLeft = position() - room.at(anchor()) + Vec2{0, room.height};
    const int last = (options_.scrolls ? std::min(count, options_.columns) : count) - 1;

    std::vector<Vec2> places;
    int before = 0;
    for (const std::string& id : functions::getAllOfDirection(options_.bar)) {
        // Counts the shown buttons before this function. If A and C of A, B, C, D are shown, the
        // slots are 0, 1, 1 and 1: B shares the place of C, and D, with nothing after it, is held
        // at the last one.
        const int slot = std::min(before, last);
        // Slot 4 with 3 columns of 90 by 90 lies in column 1 of row 1, so its middle is at 135,
        // -135 from the top left.
        const Vec2 middle{(float(slot % options_.columns) + 0.5f) * options_.cell.width,
                          -(float(slot / options_.columns) + 0.5f) * options_.cell.height};
        places.push_back(parent()->toScreen(topLeft + middle));
        before += int(std::ranges::count(shown, id));
    }
    return places;
}
