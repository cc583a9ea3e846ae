#include "game/research/views/TechnologyTree.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/nodes/NineSlice.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/TechnologyCell.h"
#include "ui/effects/GuideArrow.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Size cellSize = TechnologyNode::usualSize;
constexpr Vec2 lineAnchor{98, 106};  // in a cell
constexpr float lineWidth = 10;
constexpr float viewHeight = 520, rowPitch = 214, topMargin = 9, bottomMargin = 34;
constexpr int mostRows = 30;
// Where the lower edge of a task's row is scrolled to, on the screen.
constexpr float taskRowAt = 150, lastTaskRowAt = 60;
enum Order { Lines, Cells, Arrow };

float columnPitch(const Branch& branch) { return branch.columns == 3 ? 250 : 200; }
float widthOf(const Branch& branch) {
    return float(branch.columns - 1) * columnPitch(branch) + cellSize.width;
}

bool canBeShown(const Technology& technology, const Branch& branch) {
    const auto [column, row] = technology.pos;
    if (column >= 1 && column <= float(branch.columns) && row >= 1 && row <= mostRows &&
        technology.level(TechnologyMgr::shownLevel(technology.id)))
        return true;
    log::error("the technology ", technology.id, " has no place in its tree, or no row for its level");
    return false;
}

}  // namespace

TechnologyTree::TechnologyTree(const Branch& branch, std::string screenName)
    : ScrollView({.size = {widthOf(branch), viewHeight}}),
      branch_(branch),
      screenName_(std::move(screenName)) {
    setName("tree");
    addTechNode();
    scrollToTop();
}

void TechnologyTree::refershUI() {
    const Vec2 scrolled = offset();
    content().removeChildren();
    cells_.clear();
    addTechNode();
    setOffset(scrolled);
}

void TechnologyTree::addTechNode() {
    std::vector<const Technology*> shown = technologies::getConfig(branch_.type);
    if (shown.empty()) return showMsg(Finished{text::of("error ", screenName_, ":addTechNode")});
    std::erase_if(shown, [this](const Technology* technology) { return !canBeShown(*technology, branch_); });
    for (const Technology* technology : shown) rows_ = std::max(rows_, int(technology->pos.y));

    const float height = std::max(viewHeight, topMargin + float(rows_) * rowPitch + bottomMargin);
    content().setSize({widthOf(branch_), height});
    for (const Technology* technology : shown) {
        auto& cell = content().add(std::make_unique<TechnologyCell>(*technology), Cells);
        cell.setPosition({(technology->pos.x - 1) * columnPitch(branch_),
                          height - topMargin - technology->pos.y * rowPitch});
        cells_[technology->id] = &cell;
    }
    refershLine();
}

void TechnologyTree::refershLine() {
    // Lines to one prerequisite share a stretch. The yellow ones come last, so that none is cut by a blue
    // one.
    for (const bool reached : {false, true})
        for (const auto& [id, cell] : cells_)
            for (const auto& [needed, lv] : technologies::getConfigByIdLv(id, cell->getLv())->need_tech) {
                if (!cells_.contains(needed) || TechnologyMgr::checkTechnologyIsGetLv(needed, lv) != reached)
                    continue;
                const char* image = reached ? "tech_line_yellow.png" : "tech_line_blue.png";
                const Vec2 from = cell->position() + lineAnchor,
                           to = cells_.at(needed)->position() + lineAnchor;
                if (from.x == to.x) {
                    addLine(from, to, image);
                    continue;
                }
                const float middle = (from.y + to.y) / 2;
                addLine(from, {from.x, middle}, image);
                addLine({from.x, middle}, {to.x, middle}, image, lineWidth);
                addLine({to.x, middle}, to, image);
            }
}

void TechnologyTree::addLine(Vec2 from, Vec2 to, const char* image, float longer) {
    const float length = std::abs(to.x - from.x) + std::abs(to.y - from.y) + longer;
    auto& line = content().add(std::make_unique<NineSlice>(image, Size{lineWidth, length}), Lines);
    line.setName(image);
    line.setPosition({(from.x + to.x) / 2, (from.y + to.y) / 2});
    if (from.x != to.x) line.setRotation(90);
}

void TechnologyTree::pointAt(const std::string& id) {
    const auto found = cells_.find(id);
    if (found == cells_.end()) return;
    const Vec2 corner = found->second->position();
    addTaskArrow(content(), corner + Vec2{cellSize.width / 2, 50});

    const int row = int(technologies::getPosById(id).y);
    if (row != rows_ && row <= 2) return;
    // On a tall screen the view begins above these heights.
    const float wanted = std::max(row == rows_ ? lastTaskRowAt : taskRowAt, toScreen(Vec2{}).y);
    setOffset(offset() + Vec2{0, wanted - content().toScreen(corner).y});
}

void addTaskArrow(Node& parent, Vec2 target) {
    auto& arrow = parent.add(std::make_unique<GuideArrow>(GuideArrowOptions{.target = {0, 60}}), Arrow);
    arrow.setName("taskArrow");
    arrow.setPosition(target);
    arrow.showRd(true);
}
