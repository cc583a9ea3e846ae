/*
 * Draws one barracks on the city map and carries out the orders BeginTraining and EndTraining
 * there. The command's `changed` signal makes a building look up the training of its own slot: a
 * drill is shown while there is one, and a glow with a button joins it once the timer has run out.
 * A tap on that button asks the proxy to finish; a successful reply comes back as EndTraining, and
 * the soldiers walk out. The orders are obeyed for the whole session and come to nothing when the
 * slot has no barracks node.
 */
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/nodes/Sprite.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierTable.h"
#include "game/army/SoldierWalkMessages.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/guide/GuideMessages.h"
#include "net/ProxyManager.h"
#include "ui/effects/AnimationManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

/// Soldiers in the city wear the looks of this level.
constexpr int figureLevel = 2;

HBarracksCommand& barracks() { return *_GPHC<HBarracksCommand>(); }

/// The figure of a soldier's type: "S1" for all infantry.
std::string keyOf(const std::string& soldier_id) {
    return text::of("S", static_cast<int>(soldier::getConfigById_Lv(soldier_id).type));
}

std::unique_ptr<Node> createDrill(const std::string& build_id, const std::string& soldier_id) {
    auto drill = std::make_unique<Node>();
    drill->setName("drill");
    drill->setPosition(build_id == "B10" ? Vec2{0, 20} : build_id == "B7" ? Vec2{5, 10} : Vec2{});
    const std::string animation = text::of("soldier_train_", keyOf(soldier_id), '_', figureLevel);
    for (const Vec2 place : {Vec2{0, 50}, Vec2{-30, 40}, Vec2{30, 40}, Vec2{0, 20}})
        drill->add(gAnimation->getPlayingAnimation(animation)).setPosition(place);
    return drill;
}

}  // namespace

/// Shows the training that the barracks' command holds for its slot: the drill, then the button that
/// collects.
class BarracksBuilding : public BuildingBase {
public:
    using BuildingBase::BuildingBase;

    /// The new soldiers leave for the city. The command has counted them already.
    void playSoldierMoveAnimation(const std::string& soldier_id) {
        tell(SoldierMove{.start = position(),
                         .build_idu = building().build_idu,
                         .soldier = keyOf(soldier_id),
                         .lv = figureLevel});
        gMusic->playEffect("click_" + building().build_id + "_1.mp3");
        gEvent->dispatchTaskEvent(HarvestSoldires{soldier_id});
    }

private:
    std::string idu() const { return text::of(building().build_idu); }
    std::string sign() const { return building().build_id + "_trainFinish.png"; }

    void init() override {
        // The signal does not say whose training has changed, so each building looks up its own by
        // slot.
        barracks().changed.connect(scope(), [this] { refreshState(); });
    }

    void showState() override {
        const SoldierTrainQueueDataStruct* training = barracks().getTrainInfo(idu());
        showDrill(training ? training->soldier_id : "");
        // The entry outlives its timer, so a training without a running job is one that waits to
        // be collected.
        const bool isDone = training && !runningJob();
        glow_.show(isDone);
        collect_.show(isDone && !barracks().isCollecting(idu()));
        // Reports the step from not done to done, not each redraw. wasDone_ starts false, so a
        // training that was already over when the building is made is reported as well. One that
        // is bought off is reported by the command, which removes it before the building looks
        // again.
        if (std::exchange(wasDone_, isDone) != isDone && isDone)
            gEvent->dispatchTaskEvent(TrainComplete{training->soldier_id});
    }

    void showDrill(const std::string& soldier_id) {
        // The same kind again keeps the running animation, which would otherwise start over at
        // each `changed`. An empty id just takes the drill away.
        if (std::exchange(drilled_, soldier_id) == soldier_id) return;
        if (drill_) drill_->remove();
        if (!soldier_id.empty()) drill_ = add(createDrill(building().build_id, soldier_id), 3);
    }

    // A training that is done but not collected still counts as busy. Without one, at least one
    // kind must have soldiers left to train, so barracks that can train nobody are not idle
    // either.
    bool isIdle() const override {
        if (barracks().getTrainInfo(idu())) return false;
        return std::ranges::any_of(
            soldiers_, [](const std::string& id) { return gCityArmy->getLeftTrainNumById(id) > 0; });
    }

    std::optional<BuildingJob> job() const override {
        const BuildingStep step{building().build_id, building().build_idu};
        // The callbacks copy the step, so they hold no pointer to this node and do not depend on
        // its life.
        const auto finish = [step] {
            tell(ClickTrainSoldierImmediatelyConsumeDiamondsComfirmBtn{step});
            _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(text::of(step.build_idu), /*atOnce=*/true);
        };
        return BuildingJob{
            barracks().getTimerID(idu()), sign(),
            JobHurrying{.item_type = ITEM_TYPE::SPDS,
                        .build_idu = step.build_idu,
                        .promptKey = "barracks_soldiers_finish_immed",
                        .finish = finish,
                        .onFinishTapped = [step] { tell(ClickTrainSoldierImmediatelyBtns{step}); }}};
    }

    std::vector<BuildingBtn> ownButtons() override {
        if (building().isWorkedOn()) return {};
        return {{"enter", "icon_train_soldier.png", "word_gI", [this] { enter(); }}};
    }
    void enter() const {
        _GSN(SHOW_BARRACKSVIEW{building().build_idu});
        tell(ClickEnterBarracksBuildingBtns{{building().build_id, building().build_idu}});
    }

    bool onTouchBegan() override {
        // A press that the collect marker takes is kept from the building, so collecting is not
        // also a touch on the building. While the map moves the marker is not asked, and a drag
        // collects nothing.
        return BuildingBase::onTouchBegan() && (isMapMoving() || !collect_.press());
    }

    const std::set<std::string> soldiers_ = building::getCanTrainedSoldier(building().build_id);
    Marker collect_{*this, {.name = "collect", .sign = sign(), .action = [this] {
                                _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(idu(), /*atOnce=*/false);
                            }}};
    BuildingLoop glow_{*this, "ActTrainning", {.isLight = true}};
    Weak<Node> drill_;
    std::string drilled_;  ///< the kind of soldier in `drill_`
    bool wasDone_ = false;
};

/// Null outside the city.
static BarracksBuilding* barracksOn(int slot) {
    const CityView* map = getCityView();
    // The cast gives null as well when another kind of building stands on the slot.
    return map ? dynamic_cast<BarracksBuilding*>(map->getBuilding(slot)) : nullptr;
}

static void showBegin(const BeginTraining& training) {
    BarracksBuilding* node = barracksOn(training.build_idu);
    if (!node) return;
    // Zero seconds means a quick training: its soldiers are ready and walk out now, while the
    // others wait for EndTraining.
    if (training.seconds > 0) {
        gMusic->playEffect("click_train.ogg");
    } else {
        node->playUpgradeAnimation();
        node->playSoldierMoveAnimation(training.soldier_id);
    }
}

static void showEnd(const EndTraining& training) {
    if (BarracksBuilding* node = barracksOn(training.build_idu))
        node->playSoldierMoveAnimation(training.soldier_id);
}

static const SessionStart orders("barracks on the map", {[](const Scope& session) {
                                     gQuestions->obey<BeginTraining>(session, showBegin);
                                     gQuestions->obey<EndTraining>(session, showEnd);
                                 }});

static const BuildingClass<BarracksBuilding> rows[] = {
    {"B7"}, {"B8"}, {"B9"}, {"B10", {.ambients = {{"MagicHouse", {-6, -5}}}}}};
