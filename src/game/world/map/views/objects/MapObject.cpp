/*
 * Moves map objects between the map and their pools, and starts or stops their motion on the way.
 */
#include "game/world/map/views/objects/MapObject.h"

#include "ui/widgets/QVLabel.h"

void MapObject::setIsActive(bool active) {
    stopAll();
    if (active) play();
}

void MapObject::park() {
    if (!pool_) return remove();
    setIsActive(false);
    // Detaching hands over ownership, which passes to the pool.
    if (auto self = detach()) pool_->emplace_back(static_cast<MapObject*>(self.release()));
}

void MapObject::setOptions(const MapDataStruct& cell) {
    if (!SHOW_TILE_MESHID) return;
    constexpr const char* name = "meshId";
    // A lent object may still carry the label of its last cell.
    if (Node* old = child(name)) old->remove();
    Label& label = add(createLabel({.text = Finished{text::of("x:", cell.x, ",y:", cell.y)},
                                    .size = QVFont::qv_12,
                                    .color = QVColor::red,
                                    .align = Align::Centre}));
    label.setName(name);
    label.setPosition(size().at(anchor::centre) + Vec2{0, 10});
}
