/*
 * Leads a move through its stages: begin waits for a building, pick takes one and narrows the
 * pedestals to its type, choose asks for the diamonds, and moveTo sends the order, whose answer
 * calls end. isWaiting_ and picked_ hold the stage, and the banner in prompt_ changes with it.
 */
#include "game/city/views/buildings/BuildingMove.h"

#include "core/language/LangManager.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"
#include "ui/dialogs/UserDiamondTips.h"

void BuildingMove::showPrompt(const MoveBuild& banner) {
    // prompt_ is emptied before the former banner goes, so that its Exit no longer matches prompt_
    // and doesn't end the move when one banner replaces another.
    if (const Weak<Node> former = std::exchange(prompt_, {})) former->remove();
    BaseView* view = gCityMgr->openView(banner);
    if (!view) return;
    prompt_ = *view;
    // The banner is the only way out of a move, which therefore ends when anything else closes it.
    view->onEvent([this, map = Weak<CityView>(map_), view](NodeEvent event) {
        if (event == NodeEvent::Exit && map && prompt_.get() == view) end();
    });
}

void BuildingMove::begin() {
    isWaiting_ = true;
    map_.pedestals().showMoveable();
    showPrompt({"castle_selectArchitecture"});
}

void BuildingMove::end() {
    isWaiting_ = false;
    picked_ = {};
    map_.pedestals().hideAll();
    if (const Weak<Node> banner = std::exchange(prompt_, {})) banner->remove();
}

void BuildingMove::pick(BuildingBase& building) {
    const std::string& type = building::getType(building.building().build_id);
    if (!isWaiting_ || type == "stable") return;
    // The same tap goes on to the slots, and a roof may stand before a neighbour's: that is no choice yet.
    building.after(0, [this, &building, type] {
        // The first building to get here clears the flag, and a second one under the same tap then
        // leaves; so does one whose move has ended meanwhile.
        if (!std::exchange(isWaiting_, false)) return;
        picked_ = building;
        map_.pedestals().showUnlocked();
        map_.pedestals().hideOtherTypes(type);
        map_.pedestals().mark(building.building().build_idu);
        showPrompt({});
    });
}

void BuildingMove::choose(const Pedestal& place) {
    if (!picked_ || !place.isUnlocked()) return;
    const Building& building = picked_->building();
    if (place.row().type != building::getType(building.build_id) || place.slot() == building.build_idu)
        return;
    const int price = gCityMgr->getMoveNeedDiamond();
    spendDiamonds(
        map_.scope(),
        {.price = double(price), .text = _T("build_prompt_M3", price), .promptKey = "move_building_immed"},
        [this, slot = place.slot()] { moveTo(slot); });
}

void BuildingMove::moveTo(int slot) {
    // picked_ is weak and is read again, since the building may be gone by the time the price is
    // confirmed.
    if (!picked_) return;
    gCityMgr->orders.move(picked_->building(), slot, [this, map = Weak<CityView>(map_)] {
        if (map) end();
    });
}
