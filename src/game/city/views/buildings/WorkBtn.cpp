/*
 * Builds the button over a building and carries out its tap, by the kind fixed at construction.
 * Both kinds get a glow; `press` then asks for help or has the work finished for free.
 */
#include "game/city/views/buildings/WorkBtn.h"

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/construction/WorkHelp.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "ui/widgets/QVLabel.h"

WorkBtn::WorkBtn(BuildingBase& building, Kind kind)
    : FloatBtn(building, kind == Kind::Help ? "icon_team_help.png" : ""),
      building_(building.building()),
      kind_(kind) {
    setName(kind == Kind::Help ? "help" : "free");
    // The wall's button stands 20 further right and 120 higher than `FloatBtn` puts it.
    if (building_.build_id == building::wall) setPosition(position() + Vec2{20, 120});
    const Vec2 middle = size().at(anchor::centre);
    add(pulsingGlow(), -1).setPosition(middle);
    onTapped([this] { press(); });
    // The help button is complete with its icon; the caption below is for the free one.
    if (kind == Kind::Help) return;

    Label& text = add(createLabel(
        {.text = "word_freeofcharge", .size = 30, .color = {255, 232, 192}, .align = Align::Centre}));
    text.setPosition(middle + Vec2{0, 15});
    text.setScale(1.25f);
}

void WorkBtn::press() const {
    kind_ == Kind::Help ? askForHelp(building_) : gCityMgr->orders.finishForFree(building_);
    engine().touches().restAfterTap();  // its second half would reach what lies behind the button
}
