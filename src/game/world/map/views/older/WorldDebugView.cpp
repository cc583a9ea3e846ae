/*
 * Shows live numbers of the tile manager as lines of text, with a red dot at the centre of the
 * screen. The constructor creates the lines and binds a list to pools_; refresh then reads the
 * manager every half second, writes the lines and updates pools_, from which the list's rows take
 * their counts. The view keeps only a reference to the manager, which therefore has to outlive it.
 */
#include "game/world/map/views/older/WorldDebugView.h"

#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "game/world/HWorldCommand.h"
#include "game/world/map/views/TilesMgr.h"
#include "net/ProxyManager.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVLabel.h"

namespace {

std::unique_ptr<Label> line(const std::string& text) {
    return createLabel({.text = Finished{text}, .size = QVFont::qv_12, .color = QVColor::ricewhite});
}
std::string placeText(MeshId id) { return text::of("x:", id.x, ",y:", id.y); }

}  // namespace

WorldDebugView::WorldDebugView(const TilesMgr& tiles) : tiles_(tiles) {
    const auto addLine = [this](Vec2 place, const std::string& text = "") {
        Label& label = add(line(text));
        label.setPosition(place);
        return &label;
    };
    const float right = engine().screen().width - 100;
    total_ = addLine({right, 560});
    centre_ = addLine({20, 540});
    // Written once and not kept, as refresh leaves this line alone.
    addLine({20, 520}, "mine: " + placeText(_GPHC<HWorldCommand>()->getSelfMeshId()));
    tilesTotal_ = addLine({20, 500});
    inView_ = addLine({20, 480});

    auto& list =
        add(std::make_unique<QVScrollList>(ScrollListOptions{.viewSize = {35, 150}, .stacked = true}));
    list.setPosition({right, 560});
    list.initWithBindTable(pools_, {.create = [this](const Data&, const std::string& pool) {
                               auto row = line("");
                               // Bound in the row's own scope, because the callback holds a
                               // reference to that row. Returning the unique_ptr doesn't move the
                               // label itself, so the reference stays valid.
                               pools_.bind(row->scope(), pool,
                                           [&row = *row, pool](const auto&, const Data& parked) {
                                               row.setText(Finished{text::of(pool, " : ", parked.whole())});
                                           });
                               return row;
                           }});

    auto& dot = make<Sprite>("com_red_dot");
    dot.setScale(0.2f);
    dot.setPosition(engine().screen().at(anchor::centre));
    // Only after the lines above do all the labels exist that refresh writes to. The direct call
    // fills them without waiting for the timer.
    refresh();
    every(0.5f, [this] { refresh(); });
}

void WorldDebugView::refresh() {
    std::size_t parked = 0;
    Data pools = Data::map();
    for (const auto& [pool, count] : tiles_.getTilePool()) {
        pools.set(pool, count);
        parked += count;
    }
    // Updated in place, since the list and its rows are bound to pools_.
    pools.updateTo(pools_);
    const MeshId centre = tiles_.getCenterMeshId();
    total_->setText(Finished{text::of("pools Number:", parked)});
    centre_->setText(Finished{text::of("Center:", tiles_.getCenterTile() ? placeText(centre) : "nil",
                                       "\nCenter meshId:", placeText(centre))});
    tilesTotal_->setText(Finished{text::of("Tiles Total Number : ", tiles_.getTotalTileNumber())});
    inView_->setText(Finished{text::of("TilesNum In View : ", tiles_.getTilesNumbersInView())});
}
