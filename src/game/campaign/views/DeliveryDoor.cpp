/*
 * Registers the city building B30, whose tap opens the campaign map. Its marker appears while the
 * campaign's count of waiting rewards is above zero and follows that count through a binding that
 * lasts as long as the building's scope. Tapping the marker does the same as tapping the building.
 */
#include "game/campaign/CampaignMessages.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/redtips/RedTips.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

/// Leads to the campaign, and tells when a reward waits there.
class DeliveryDoor : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        gRedTips->campaign.totalNums.bind(scope(), [this](int count) { rewards_.show(count > 0); });
    }
    bool hasRing() const override { return false; }
    void onClicked() override { gSceneMgr->getScene().openViewEx(DungeonMap{}); }

    Marker rewards_{*this,
                    {.name = "rewards",
                     .sign = "icon_build_desc.png",
                     .action = [this] { onClicked(); },
                     .waitsForTap = true}};
};

static const BuildingClass<DeliveryDoor> row{
    "B30", {.ambients = {{"summon_top_rotate", {0, 125}, 1.2f, /*followsPackage=*/true}}}};
