/*
 * Places the technologies of one branch as cells in a scrolling tree, links them to their
 * prerequisites and can lead the player to one of them. addTechNode filters the table's
 * technologies, sizes the tree, places the cells and lastly has refershLine draw the links. Links
 * and pointAt both find cells through cells_, so it has to be filled before either can work.
 */
#include "game/research/views/TechnologyTree.h"

#include "base/Log.h"
#include "base/Text.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/TechnologyCell.h"
#include "ui/effects/GuideArrow.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

// Where the lower edge of a task's row is scrolled to, on the screen.
constexpr float taskRowAt = 150, lastTaskRowAt = 60;
constexpr int arrowOrder = 2;  // above the cells

// Besides the place, a row for the shown level is required, because refershLine dereferences the
// row of a cell's level without a test. In a branch of three columns a technology in column 4 is
// logged and left out.
bool canBeShown(const Technology& technology, const Branch& branch) {
    const auto [column, row] = technology.pos;
    if (column >= 1 && column <= float(branch.columns) && row >= 1 && row <= CellTree::mostRows &&
        technology.level(TechnologyMgr::shownLevel(technology.id)))
        return true;
    log::error("the technology ", technology.id, " has no place in its tree, or no row for its level");
    return false;
}

}  // namespace

TechnologyTree::TechnologyTree(const Branch& branch, std::string screenName)
    : CellTree({.columns = branch.columns, .columnPitch = branch.columns == 3 ? 250.0f : 200.0f}),
      branch_(branch),
      screenName_(std::move(screenName)) {
    addTechNode();
}

void TechnologyTree::refershUI() {
    // Emptied first, since its pointers lead to cells that the redraw replaces.
    cells_.clear();
    addTechNode();
}

void TechnologyTree::addTechNode() {
    std::vector<const Technology*> shown = technologies::getConfig(branch_.type);
    // Tested before the filter, so the prompt appears only when the table has nothing for the
    // branch, not when each entry was refused.
    if (shown.empty()) return showMsg(Finished{text::of("error ", screenName_, ":addTechNode")});
    std::erase_if(shown, [this](const Technology* technology) { return !canBeShown(*technology, branch_); });
    // Counted after the filter, so that a stray row cannot stretch the tree. A redraw starts from
    // the former count and never makes the tree shorter.
    for (const Technology* technology : shown) rows_ = std::max(rows_, int(technology->pos.y));

    clear(rows_);
    for (const Technology* technology : shown)
        cells_[technology->id] = &place(std::make_unique<TechnologyCell>(*technology), int(technology->pos.x),
                                        int(technology->pos.y));
    refershLine();
}

void TechnologyTree::refershLine() {
    // Lines to one prerequisite share a stretch. The yellow ones come last, so that none is cut by a blue
    // one.
    for (const bool reached : {false, true})
        for (const auto& [id, cell] : cells_)
            for (const auto& [needed, lv] : technologies::getConfigByIdLv(id, cell->getLv())->need_tech) {
                // Prerequisites from other branches have no cell here and get no line. One that is
                // needed at level 5 and held at 3 is drawn in the first pass, in blue, and skipped
                // in the second.
                if (!cells_.contains(needed) || TechnologyMgr::checkTechnologyIsGetLv(needed, lv) != reached)
                    continue;
                link(*cell, *cells_.at(needed), reached ? "tech_line_yellow.png" : "tech_line_blue.png");
            }
}

void TechnologyTree::pointAt(const std::string& id) {
    const auto found = cells_.find(id);
    if (found == cells_.end()) return;
    const Vec2 corner = found->second->position();
    addTaskArrow(content(), corner + Vec2{cellSize.width / 2, 50});

    const int row = int(technologies::getPosById(id).y);
    // Rows 1 and 2 are not scrolled to, unless the row is also the last one.
    if (row != rows_ && row <= 2) return;
    // On a tall screen the view begins above these heights.
    const float wanted = std::max(row == rows_ ? lastTaskRowAt : taskRowAt, toScreen(Vec2{}).y);
    // Moves the content by the gap between the wanted and the present height. A corner at -200
    // that should be at 150 shifts the offset by 350.
    setOffset(offset() + Vec2{0, wanted - content().toScreen(corner).y});
}

void addTaskArrow(Node& parent, Vec2 target) {
    auto& arrow = parent.add(std::make_unique<GuideArrow>(GuideArrowOptions{.target = {0, 60}}), arrowOrder);
    arrow.setName("taskArrow");
    arrow.setPosition(target);
    arrow.showRd(true);
}
