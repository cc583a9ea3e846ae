/*
 * Covers an area with a grid of mask sprites and swaps their pictures as places are cleared. The
 * constructor lays out the cells once; after that onUpdateSprite finds the grid corner nearest to
 * a point and calls changeSprite for the four cells that meet there. A cell keeps a value for each
 * of its corners, and their sum, 0 to 15, names its mask picture.
 */
#include "game/world/map/views/older/FogWarMap.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>
#include <numeric>

namespace {

Picture maskOf(int sum) { return engine().pictures().get(text::of("#", sum, ".png")); }

}  // namespace

int FogWarMap::Cell::sum() const { return std::accumulate(corners.begin(), corners.end(), 0); }

FogWarMap::FogWarMap(const FogOptions& options) : grid_(options.gridSize) {
    const Size area = options.mapSize.value_or(engine().screen());
    setSize(area);
    // Rounded up, so that cells which are only partly needed still cover the far edges: 640 over
    // 60 gives 11 columns.
    rows_ = int(std::ceil(area.height / grid_.height));
    columns_ = int(std::ceil(area.width / grid_.width));
    engine().pictures().loadSheet("fog_war_mask");
    cells_.resize(std::size_t(rows_) * std::size_t(columns_));
    for (int row = 1; row <= rows_; ++row)
        for (int column = 1; column <= columns_; ++column) {
            Cell& cell = *at(row, column);
            cell.mask = &make<Sprite>(maskOf(0));
            cell.mask->align(anchor::leftBottom,
                             {float(column - 1) * grid_.width, float(row - 1) * grid_.height});
            cell.mask->setScale(
                {grid_.width / cell.mask->size().width, grid_.height / cell.mask->size().height});
            if (options.isDebug) addLabels(cell, row, column);
        }
}

void FogWarMap::addLabels(Cell& cell, int row, int column) {
    const auto label = [&](const std::string& text, float size, Vec2 share) {
        Label& made = add(createLabel(
            {.text = Finished{text}, .size = size, .color = QVColor::red, .align = Align::Centre}));
        made.setPosition(cell.mask->position() + grid_.at(share));
        return &made;
    };
    // In the order of DIR, which serves as the index; y runs upwards.
    constexpr Vec2 places[] = {{0.25f, 0.75f}, {0.25f, 0.25f}, {0.75f, 0.75f}, {0.75f, 0.25f}};
    for (const DIR corner : {eLeft_top, eLeft_bottom, eRight_top, eRight_bottom})
        cell.labels[corner] = label("0", 10, places[corner]);
    label(text::of(row, ",", column), 15, anchor::centre);
}

void FogWarMap::onUpdateSprite(Vec2 point) {
    // The cell whose right bottom corner is nearest. With a grid of 60, the point (130, 70) gives
    // column 2 and row 2, whose corner lies at (120, 60); the other three cells lie to its right
    // and below.
    const int column = int(std::ceil((point.x - grid_.width / 2) / grid_.width));
    const int row = int(std::ceil((point.y + grid_.height / 2) / grid_.height));
    changeSprite(at(row, column), eRight_bottom, 4);
    changeSprite(at(row, column + 1), eLeft_bottom, 8);
    changeSprite(at(row - 1, column), eRight_top, 1);
    changeSprite(at(row - 1, column + 1), eLeft_top, 2);
}

void FogWarMap::changeSprite(Cell* cell, DIR corner, int value) {
    // Cells beside the grid come as null, so points near the edge need no test of their own.
    if (!cell || cell->corners[corner] == value) return;
    cell->corners[corner] = value;
    if (Label* label = cell->labels[corner]) label->setText(Finished{std::to_string(value)});
    // The scale worked out in the constructor is carried over, so masks of one size go on filling
    // their cells.
    const Vec2 scale = cell->mask->scale();
    cell->mask->setPicture(maskOf(cell->sum()));
    cell->mask->setScale(scale);
}

FogWarMap::Cell* FogWarMap::at(int row, int column) {
    if (row < 1 || row > rows_ || column < 1 || column > columns_) return nullptr;
    return &cells_[std::size_t(row - 1) * std::size_t(columns_) + std::size_t(column - 1)];
}

std::optional<int> FogWarMap::getTagSprite(int row, int column) const {
    const Cell* cell = const_cast<FogWarMap*>(this)->at(row, column);
    return cell ? std::optional(cell->sum()) : std::nullopt;
}
