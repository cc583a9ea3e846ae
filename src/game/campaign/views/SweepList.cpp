/*
 * Turns each result of a sweep into a cell, with a head on top and rows of item icons below, and
 * appends it to a scrolling list. A cell's height is worked out from its items before anything is
 * placed in it. Over the list lies a cover that claims touches whenever it is visible, which is
 * how scrolling and tips are switched off.
 */
#include "game/campaign/views/SweepList.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/NineSlice.h"
#include "engine/text/Label.h"
#include "game/campaign/DropItems.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"

namespace {

constexpr int ITEM_COUNT_PER_LINE = 4;
constexpr float gap = 15, step = float(ICON_SIZE::S80_80) + gap;

/// The title and the heroes' experience, hanging down from the node's position.
std::unique_ptr<Layout> createHead(const SweepRow& row) {
    auto head = Layout::load("sweepRowHead.layout");
    head->part<Label>(row.isBanner ? "bannerTitle" : "title").setText(row.title);
    head->part("banner").setVisible(row.isBanner);
    head->part<Label>("exp").setText(_N(row.heroExp.value_or(0)));
    auto& expLine = head->part<LayoutBox>("expLine");
    expLine.layOut();
    expLine.setVisible(row.heroExp.has_value());
    return head;
}

std::unique_ptr<Node> createCell(const SweepRow& row, float width) {
    // Filtered before counting, so that the height fits the icons really shown.
    const auto items = filterDropItems(row.items, {"lord_exp"}).item;
    // Rounds up: 5 items give (5 + 3) / 4 = 2 lines, and no items give 0, which leaves just the
    // head.
    const int lines = (int(items.size()) + ITEM_COUNT_PER_LINE - 1) / ITEM_COUNT_PER_LINE;
    const float iconsTop = float(lines) * step, headHeight = row.heroExp ? 74 : 46;
    auto cell = std::make_unique<Node>();
    cell->setSize({width, iconsTop + headHeight});

    auto& ground = cell->make<NineSlice>("new_scale9_90_right_texture.png", cell->size());
    ground.setPosition(cell->size().at(anchor::centre));
    ground.setOpacity(229.5f);
    cell->make<NineSlice>("new_scale9_transverse_line.png", Size{width, 2})
        .align(anchor::bottom, {width / 2, 0});
    cell->add(createHead(row)).align(anchor::top, cell->size().at(anchor::top));

    // Centres a full line of four icons and three gaps. A shorter line starts at the same left
    // edge.
    const float left = (width - (ITEM_COUNT_PER_LINE * step - gap)) / 2;
    int place = 0;
    for (const DropItems::Item& item : items) {
        const Vec2 corner{left + float(place % ITEM_COUNT_PER_LINE) * step,
                          iconsTop - float(place / ITEM_COUNT_PER_LINE) * step};
        Node& icon = cell->add(createIcon({.id = item.id, .num = item.num}, {.tips = ShowTips{}}));
        icon.align(anchor::leftTop, corner);
        icon.setName("drop_" + item.id);
        ++place;
    }
    return cell;
}

Node& sized(Node& node, Size size) {
    node.setSize(size);
    return node;
}

}  // namespace

// The size is set before the list is made in it, and the cover is made after the list so that it
// lies above.
SweepList::SweepList(Size size) : list_(addListIn(sized(*this, size))), cover_(sized(make<Node>(), size)) {
    cover_.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    setTouchEnabled(true);
}

void SweepList::append(const SweepRow& row) {
    const std::string key = text::of("row", list_.getAllBindItems().size() + 1);
    auto cell = createCell(row, size().width);
    cell->setName(key);
    list_.addBindNode(key, std::move(cell));
    // The new row needs its position before the list can scroll to it.
    list_.layout();
    list_.scrollToItem(key, QVScrollList::Place::Bottom);
}

void SweepList::clear() {
    list_.clearBindItem();
    list_.layout();
}
