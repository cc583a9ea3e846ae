/*
 * Shows the count of five resources, each with a bar that tells how full it makes the warehouse.
 * show() paints once and then binds to the player's score record, so a change there repaints the
 * panel. Every repaint reads the limit and all counts afresh, and no earlier value is kept.
 */
#include "game/hud/views/ResourcePanel.h"

#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/LayoutKind.h"
#include "engine/text/Label.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"

#include <algorithm>

namespace {

const LayoutKind<ResourcePanel> kind("resourcePanel");

constexpr const char* resources[] = {"G", "I", "R", "W", "S"};

/// How much of each resource is safe in the warehouse; 0 without one.
double warehouseLimit() {
    const Building* warehouse = gCityMgr->buildings.getBuildingByBuildId(building::warehouse);
    if (!warehouse) return 0;
    return building::getEffectShow(building::warehouse, warehouse->build_lv())["limit_res"].number();
}

}  // namespace

ResourcePanel::ResourcePanel() : page_(add(Layout::load("resourcePanel.layout"))) { setSize(page_.size()); }

void ResourcePanel::show() {
    updateRightUIBar();
    // Without a score record the panel stays as first painted until updateRightUIBar() is called
    // again.
    if (const Data score = gUser->getUserInfo()["score"])
        score.bindUpdate(scope(), [this](const auto&...) { updateRightUIBar(); });
}

void ResourcePanel::updateRightUIBar() {
    constexpr Color usual{255, 229, 196}, full{228, 182, 1};
    const double limit = warehouseLimit();
    for (const std::string code : resources) {
        const double count = gUser->getItem(code);
        // A limit of 0 would divide by zero, so the bars stay empty then. 250 of 1000 gives 0.25,
        // while 1500 of 1000 is held at 1 and takes the other colour.
        const float share = limit > 0 ? float(std::min(count / limit, 1.0)) : 0;
        auto& label = page_.part<Label>(code + ".count");
        label.setText(_N(count));
        label.setColor(share < 1 ? usual : full);
        page_.part(code + ".fill").setScale(Vec2{share, 1});
    }
}

Weak<Node> ResourcePanel::getIcon(const std::string& code) const {
    Node* icon = page_.find(code + ".icon");
    return icon ? Weak<Node>(*icon) : Weak<Node>();
}
