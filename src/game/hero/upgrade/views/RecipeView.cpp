/*
 * Draws one recipe as a small tree, with the item on top, its parts in a row below and lines
 * between them. The constructor works out the place of each part once, and the lines, the cells
 * and the flight all use it. Tapping a part is passed on as a signal, and the numbers held follow
 * the bag.
 */
#include "game/hero/upgrade/views/RecipeView.h"

#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/text/Label.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/items/UserItemMgr.h"
#include "ui/icons/QVIcons.h"

#include <algorithm>

namespace {

constexpr float rowWidth = 428, partScale = 0.75f;
constexpr Vec2 itemPlace{0, 140}, meetingPlace{0, 150};
constexpr float barHeight = 65, lineWidth = 2;
constexpr float flightTime = 0.5f;

}  // namespace

RecipeView::RecipeView(std::string item) : item_(std::move(item)) {
    auto recipe = hero_mr::getConfigById(item_).need_item;
    std::ranges::sort(recipe);
    const float count = float(recipe.size());
    // Spreads the parts evenly around the middle: two stand at -107 and 107, three at about -143,
    // 0 and 143, a single one at 0. The size of parts_ serves as the index, as it is read before
    // the push. An empty recipe skips the loop, so there is no division by zero.
    for (const auto& [id, need] : recipe)
        parts_.push_back({id, need, {(float(parts_.size()) - (count - 1) / 2) * rowWidth / count, 0}});

    setName("recipe");
    // Added before the icons, which then cover the ends of the lines.
    createLines();
    add(createIcon({.id = item_}, {.skipEvent = true})).setPosition(itemPlace);
    for (const Part& part : parts_) createPart(part);
}

/// The lines end under the icons.
void RecipeView::createLines() {
    // The second point must not lie left of or below the first, or the size turns negative. From
    // (0, 65) to (0, 140) gives a bar 2 wide and 77 high at (-1, 64).
    const auto line = [this](Vec2 from, Vec2 to) {
        make<ColorLayer>(QVColor::darkgold, Size{to.x - from.x + lineWidth, to.y - from.y + lineWidth})
            .setPosition(from - Vec2{lineWidth / 2, lineWidth / 2});
    };
    line({0, barHeight}, itemPlace);
    // The places rise from left to right, so front to back is a valid direction. A single part
    // needs no crossbar.
    if (parts_.size() > 1) line({parts_.front().place.x, barHeight}, {parts_.back().place.x, barHeight});
    for (const Part& part : parts_) line(part.place, {part.place.x, barHeight});
}

void RecipeView::createPart(const Part& part) {
    Layout& cell = add(Layout::load("recipePart.layout"));
    cell.setName(part.id);
    cell.align(anchor::centre, part.place);
    auto& icon = cell.part("icon").add(createIcon({.id = part.id}));
    icon.setScale(partScale);
    icon.onClicked([this, part] { partClicked(part.id, part.need); });
    cell.part<Label>("need").setText(Finished{text::of("/", part.need)});
    // Lives in the cell's scope, because it refers to the cell. Holding exactly what is needed
    // counts as enough: 3 of 3 is green, 2 of 3 red.
    heroView::followBag(cell.scope(), [&cell, part] {
        const double held = gItemMgr->getItemById(part.id);
        auto& label = cell.part<Label>("held");
        label.setText(Finished{text::ofNumber(held)});
        label.setColor(held >= double(part.need) ? QVColor::green : QVColor::red);
        // The number just written may have changed its width, so the line is set out again.
        cell.part<LayoutBox>("count").layOut();
    });
}

// Flies fresh icons and leaves the cells where they are. The callback hangs on one timer of the
// same length and not on the icons, so it comes once, however many parts there are.
void RecipeView::flyParts(std::function<void()> arrived) {
    for (const Part& part : parts_) {
        auto& icon = add(createIcon({.id = part.id}, {.skipEvent = true}));
        icon.setScale(partScale);
        icon.setPosition(part.place);
        icon.run(act::sequence({act::moveTo(flightTime, meetingPlace), act::remove()}));
    }
    after(flightTime, std::move(arrived));
}
