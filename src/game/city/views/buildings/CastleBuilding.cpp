/*
 * Gives the castle two buttons of its own in the ring, one that requests the city's figures
 * through a proxy and one that opens the boosts, and ties the class to its look.
 */
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityFigures.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "net/ProxyManager.h"

/// Also shows the figures of the whole city, and its boosts.
class CastleBuilding : public BuildingBase {
public:
    using BuildingBase::BuildingBase;

private:
    std::vector<BuildingBtn> ownButtons() override {
        return {{.name = "information",
                 .icon = "icon_res_product.png",
                 .text = "word_information",
                 .onClicked = [] { _GPHP<HCityIncreaseProxy>()->requestCityInfo(); }},
                {.name = "gain", .icon = "icon_city_gain.png", .text = "word_gain", .onClicked = [] {
                     openCityIncrease();
                 }}};
    }
    Vec2 ringOffset() const override { return {-20, 0}; }
};

// The camera looks 250 above the slot here, in place of the usual {50, -20}.
static const BuildingClass<CastleBuilding> row{building::castle, {.picture = {0, -138}, .camera = {0, 250}}};
