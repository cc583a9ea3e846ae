/*
 * A floating button without a sign, dressed with a pulsing halo and a word, that orders the free
 * finish as soon as it is touched; other code can call press to the same effect.
 */
#include "game/city/views/buildings/FreeBuildBtn.h"

#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "ui/widgets/QVLabel.h"

FreeBuildBtn::FreeBuildBtn(BuildingBase& building) : FloatBtn(building, ""), building_(building.building()) {
    if (building_.build_id == "B2") setPosition(position() + Vec2{20, 120});
    const Vec2 middle = size().at(anchor::centre);

    auto halo = std::make_unique<Sprite>("building_circle.png");
    halo->setPosition(middle);
    halo->setScale(1.2f);
    // Half a second out and half a second in: one pulse a second.
    halo->run(act::forever(act::sequence({act::fadeTo(0.5f, 0), act::fadeTo(0.5f, 255)})));
    add(std::move(halo), -1);

    Label& text = add(createLabel(
        {.text = "word_freeofcharge", .size = 30, .color = {255, 232, 192}, .align = Align::Centre}));
    text.setPosition(middle + Vec2{0, 15});
    text.setScale(1.25f);
    onTouched([this] { press(); });
}

void FreeBuildBtn::press() const { gCityMgr->orders.finishForFree(building_); }
