/*
 * Draws a hospital in the city and offers its actions. The state comes from the shared cure and
 * not from the building, so all hospitals show the same curing loop and collect marker. Signals of
 * the cure and of the barracks' data lead to refreshState, and showState picks what is visible.
 */
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/army/hospital/HospitalMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"

namespace {

HospitalCure& cure() { return *gHospitalCure; }

void treat() {
    // Only a running cure refuses the choice of wounded, as the hospitals work on one cure at a
    // time.
    if (cure().state() == HospitalCure::State::Running) return showMsg("hospital_treatmenting");
    gCityMgr->openView(Hospital{});
}

}  // namespace

/// Shows the one cure of all hospitals, and calls the player when wounded soldiers wait.
class HospitalBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        cure().changed.connect(scope(), [this] { refreshState(); });
        // The number of wounded is part of the barracks' data and can change without the cure
        // changing.
        _GPHC<HBarracksCommand>()->changed.connect(scope(), [this] { refreshState(); });
        cure().curedAtOnce.connect(scope(), [this] { playUpgradeAnimation(); });
        cure().collected.connect(scope(), [this] {
            playUpgradeAnimation();
            showMsg("hospital_treatmentC");
        });
    }

    void showState() override {
        const HospitalCure::State state = cure().state();
        // The loop goes on for an ended cure until it is collected, together with the collect
        // marker. The marker for the wounded needs a city without a cure, so those two markers
        // never show together.
        curing_.show(state != HospitalCure::State::None);
        finished_.show(state == HospitalCure::State::Ended);
        wounded_.show(state == HospitalCure::State::None && canTreat());
    }
    // Asked for this building itself: one that is being worked on doesn't call for the wounded,
    // while another hospital still may.
    bool canTreat() const { return !building().isWorkedOn() && _GPHC<HBarracksCommand>()->hasHurtSoldier(); }

    std::optional<BuildingJob> job() const override {
        // The job names the hospital that holds the cure, which needn't be this one. Without a
        // cure it is the highest hospital and the timer id is empty.
        const Building* used = cure().getUsedHospital();
        if (!used) return {};
        return BuildingJob{cure().getTimerID(), "B17Curing.png",
                           JobHurrying{.item_type = ITEM_TYPE::TAP,
                                       .build_idu = used->build_idu,
                                       .promptKey = "hospitalBuilding_finish_immed",
                                       .finish = [] { cure().finishAtOnce(); },
                                       .finishText = "hospital_Itreatment"}};
    }

    std::vector<BuildingBtn> ownButtons() override {
        // No button for treatment while a job runs on the building or when nobody is wounded.
        if (!canTreat() || runningJob()) return {};
        return {{"treat", "B17Curing.png", "hospital_treatment", treat}};
    }

    bool onTouchBegan() override {
        // The order matters: press() is tried only if the base accepts the touch and the map
        // stands still, so dragging the map across a hospital doesn't collect the cure. A touch
        // that the marker takes gives false here.
        return BuildingBase::onTouchBegan() && (isMapMoving() || !finished_.press());
    }

    // Shares its action with the button from ownButtons, so both go through the check in treat.
    Marker wounded_{*this, {.name = "wounded", .sign = "B17Curing.png", .action = treat}};
    Marker finished_{*this,
                     {.name = "collect", .sign = "B17Finished.png", .action = [] { cure().finishCure(); }}};
    BuildingLoop curing_{*this, "Hospital"};
};

static const BuildingClass<HospitalBuilding> row{building::hospital};
