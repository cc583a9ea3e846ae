#include "game/city/views/buildings/BuildingMove.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/widgets/QVButton.h"

namespace {

/// What to do next, in the lower right of the screen.
std::unique_ptr<Node> createPrompt(const char* text, std::function<void()> cancel) {
    auto ground = std::make_unique<Sprite>("promt_bg.png");
    ground->setName("movePrompt");
    ground->align(anchor::right, {engine().screen().width - 100, 130});
    ground->make<Sprite>("girl_bg.png").setPosition({0, 65});
    ground->add(createLabel({.text = text, .color = QVColor::yellow, .align = Align::Centre}))
        .setPosition({265, 40});
    auto& close =
        ground->add(createButton({.images = {"close_btn_normal.png", std::string("close_btn_press.png")}}));
    close.align(anchor::centre, {550, 70});
    close.setName("btnClose");
    close.onClicked(std::move(cancel));
    return ground;
}

}  // namespace

void BuildingMove::showPrompt(const char* text) {
    if (prompt_) prompt_->remove();
    prompt_ = gSceneMgr->getScene().getUILayer().add(createPrompt(text, [this] { end(); }));
}

void BuildingMove::begin() {
    isWaiting_ = true;
    map_.pedestals().showMoveable();
    showPrompt("castle_selectArchitecture");
}

void BuildingMove::end() {
    isWaiting_ = false;
    picked_ = {};
    map_.pedestals().hideAll();
    if (prompt_) prompt_->remove();
}

void BuildingMove::pick(BuildingBase& building) {
    const std::string& type = building::getType(building.building().build_id);
    if (!isWaiting_ || type == "stable") return;
    isWaiting_ = false;
    picked_ = building;
    map_.pedestals().showUnlocked();
    map_.pedestals().hideOtherTypes(type);
    map_.pedestals().mark(building.building().build_idu);
    showPrompt("build_prompT_M2");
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
    if (!picked_) return;
    gCityMgr->orders.move(picked_->building(), slot, [this, map = Weak<CityView>(map_)] {
        if (map) end();
    });
}
