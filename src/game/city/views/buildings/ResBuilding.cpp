/*
 * Runs the buildings that produce a resource: once a second follow moves the producer on and
 * settles whether the harvesters' animation and the button show. A touch on the button, a tap on
 * the building, a sweep of the finger and the harvestNeeded signal all end in harvest, which takes
 * nothing unless a button stands. Construction stops the animation and takes the button away; fire
 * stops the animation only.
 */
#include "game/city/views/buildings/ResBuilding.h"

#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/guide/GuideMessages.h"
#include "ui/rewards/HarvestView.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVLabel.h"

namespace {

const BuildingClass<ResBuilding> rows[] = {{"B3"}, {"B4"}, {"B5"}, {"B6"}, {"B11"}};

/// The amount rises from the building, and icons fly to its counter.
void showHarvest(BuildingBase& building, const std::string& id, double amount) {
    // The amount is cut to a whole number: 12.9 rises as +12.
    auto& label =
        building.getUILayer().add(createLabel({.text = Finished{text::of("+", std::int64_t(amount))},
                                               .color = {0, 232, 22},
                                               .align = Align::Centre}));
    label.setPosition({0, 160});
    label.run(act::sequence({act::together({act::moveBy(1, {0, 80}), act::fadeOut(1)}), act::remove()}));

    // The building is held weakly, because it may be gone when the starting point is asked for;
    // the icons then fly from the middle of the screen.
    gSceneMgr->addTopView(std::make_unique<HarvestView>(id, amount, [from = Weak<Node>(building)] {
        return from ? from->toScreen({0, 100}) : engine().screen().at(anchor::centre);
    }));
}

Vec2 harvestersPlace(const std::string& build_id) {
    return build_id == "B6" ? Vec2{-10, 10} : build_id == "B5" ? Vec2{-15, 25} : Vec2{};
}

}  // namespace

ResBuilding::ResBuilding(std::shared_ptr<Building> state)
    : BuildingBase(std::move(state)),
      producer_(building()),
      harvesting_(*this, building().build_id + "HarvestAni",
                  {.place = harvestersPlace(building().build_id)}) {}

void ResBuilding::init() {
    producer_.begin();
    gCityMgr->orders.harvestNeeded.connect(scope(), [this](const Building& upgraded) {
        // The signal names the building it is for, and the address tells whether it is this one.
        if (&upgraded == &building()) harvest();
    });
    every(1, [this] { follow(); });
}

void ResBuilding::follow() {
    producer_.goOn();
    const bool rests = building().isWorkedOn();
    harvesting_.show(!rests && !burns_);
    if (rests && button_) button_->remove();
    if (!rests && producer_.isReady()) showButton();
}

void ResBuilding::setOnFire(bool burns) {
    BuildingBase::setOnFire(burns);
    // Kept for follow, which would otherwise bring the animation back within a second.
    burns_ = burns;
    harvesting_.show(!burns && !building().isWorkedOn());
}

void ResBuilding::showButton() {
    const bool isFull = producer_.isFull();
    // A standing button is replaced only when the producer turns full or stops being so, since the
    // plate is set when the button is made.
    if (button_ && isFull == isButtonFull_) return;
    if (button_) button_->remove();
    isButtonFull_ = isFull;
    button_ = getUILayer().make<FloatBtn>(*this, producer_.getResource() + "_80_80.png",
                                          isFull ? "100x100_full.png" : "100x100.png");
    button_->setName(text::of("harvest", building().build_idu));
    button_->onTouched([this] { harvest(); });
}

bool ResBuilding::onTouchBegan() {
    if (!BuildingBase::onTouchBegan()) return false;
    if (!isGuideFinished()) follow();  // the led tap can come before the first second has shown the button
    if (!button_ || isMapMoving()) return true;
    harvest();
    // While the guide runs, the answer is false although the harvest has been done.
    return isGuideFinished();
}

void ResBuilding::sweep(Vec2 onScreen) {
    if (button_ && button_->isHit(onScreen)) harvest();
}

void ResBuilding::harvest() {
    tell(ClickBuildHarvestRes{building().build_id, building().build_idu});
    if (!button_) return;
    // Gone before the harvest, so that a second touch or sweep finds no button and takes nothing
    // twice.
    button_->remove();
    const std::string resource = producer_.getResource();
    const double amount = producer_.harvest();
    gMusic->playEffect(text::of("harvest_", building().build_id, ".mp3"));
    showHarvest(*this, resource, amount);
}
