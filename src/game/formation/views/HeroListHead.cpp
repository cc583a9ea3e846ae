/*
 * Wraps a hero's icon in a drag box and turns the states placed, fallen and selected into flags of
 * the icon's data. Whether the hero has fallen is settled once, from rate_hp at construction.
 */
#include "game/formation/views/HeroListHead.h"

HeroListHead::HeroListHead(const HeroRecord& hero, bool bShowHpAnger)
    : DragBoxBase({ICON_SIZE::S80_80, ICON_SIZE::S80_80}), id_(hero.id), fallen_(hero.rate_hp <= 0) {
    constexpr double fullAnger = 1000;
    const HeroIconData look{
        .id = hero.id, .lv = hero.lv, .star = hero.star, .military_lv = hero.military_lv, .bGary = fallen_};
    icon_ = &add(createIcon(look, {.skipEvent = true}));
    icon_->align(anchor::centre, size().at(anchor::centre));
    // The icon takes anger as a share of fullAnger: 250 becomes 0.25.
    if (bShowHpAnger) icon_->update({.hp_rate = hero.rate_hp, .anger_rate = hero.anger / fullAnger});
}

void HeroListHead::setPlaced(bool placed) {
    if (placed == placed_) return;
    placed_ = placed;
    icon_->data().bGary = placed || fallen_;
    // A fallen hero gets no tick, even when placed.
    icon_->data().bCheck = placed && !fallen_;
}
