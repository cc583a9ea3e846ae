/*
 * Explains the building on one slot and offers to tear it down or, at the castle, to start moving
 * buildings. Only the slot number is kept, and building() looks the building up afresh, so its
 * absence can be noticed while the page is open. The precondition stops the overlay when the slot
 * is empty, which is why focus() and build() use the building without a check. The button handlers
 * run later and can't rely on that.
 */
#include "base/Log.h"
#include "engine/layout/Layout.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/city/views/overlays/CityOverlay.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// Explains a building. It is also where one is torn down, and where the castle offers to move them.
class QVBuildInfo : public CityOverlay {
public:
    explicit QVBuildInfo(const BuildInfo& options)
        : CityOverlay("buildInfo.layout"), slot_(options.build_idu) {}

private:
    const Building* building() const { return gCityMgr->buildings.getBuildingById(slot_); }

    bool checkPrecondition() const override {
        if (!building()) log::warn("no building to explain on slot ", slot_);
        return building() != nullptr;
    }

    /// Where the screen's lower edge would cut the building, the camera comes down as far as the roof allows.
    Focus focus() const override {
        constexpr Vec2 screenRatio{0.5f, 0.5f};
        const Vec2 foot = CityView::placeOf(slot_);
        // The look's camera offset counts from the foot of the building. Without a node on the map
        // for this slot, this point is used as it is.
        Vec2 place = foot + buildingLook(building()->build_id).camera;
        if (const BuildingBase* node = map().getBuilding(slot_)) {
            const Rect picture = node->child("picture")->box();
            const float seen = size().height / zoom, seenBelow = seen * screenRatio.y / 2;
            // A picture that fits the seen height gives its own lower edge; a taller one gives the
            // point one seen height below its top. With 900 units of screen and a zoom of 1.5, 600
            // are seen: a picture from -50 to 150 gives -50, one from -50 to 650 gives 50.
            const float lowestSeen = std::max(picture.y, picture.y + picture.height - seen);
            // The minimum can only lower the camera, so a look that already aims lower is kept.
            place.y = std::min(place.y, foot.y + lowestSeen + seenBelow);
        }
        return {place, screenRatio};
    }

    void build() override {
        const std::string& id = building()->build_id;
        const int lv = building()->build_lv();
        // The flag comes from the row of the present level. Without it the title is the bare name,
        // with no level.
        const bool isUpgradeable = building::getConfigById_Lv(id, lv).upgrade;
        showAbout((isUpgradeable ? withLevel(buildingName(id), lv) : buildingName(id)).text, id);
        page()
            .part<QVButton>("btnRemove")
            .onClicked([this] { btnRemoveFun(); })
            .setVisible(BuildOrders::isRemovable(*building()));
        page()
            .part<QVButton>("btnMove")
            .onClicked([this] { btnMoveFun(); })
            .setVisible(id == building::castle);
    }

    void btnRemoveFun() {
        if (!building()) return;
        // A building for which a cure is needed is refused before the player is asked anything.
        if (HospitalCure::needs(*building())) return showMsg("Maincity_171");
        createEnquiry(scope(), {.text = "build_prompt_M5"}, [this](bool yes) {
            // The building may have gone while the question was open, so it is looked up again
            // before it is dereferenced.
            if (yes && building()) gCityMgr->orders.remove(*building(), closer());
        });
    }

    void btnMoveFun() {
        close();
        // The map comes from getCityView() and not from map(), so no member of the overlay is used
        // after close().
        getCityView()->move().begin();
    }

    int slot_;
};

const ViewRow<QVBuildInfo> row{"app.ui.QVBuildInfo", BuildInfo{71}};

}  // namespace
