/*
 * Builds the story's city when the scene is entered and then hands control to `gLoginStoryMgr`.
 * The stage number given at construction decides the look: below `afterBattle` the city has its
 * troops and a siege before it, from there on its buildings burn. The map is the shared ground on
 * which all of this stands, and the manager reaches it and the siege through the scene's
 * accessors.
 */
#include "game/guide/story/views/LoginStoryScene.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/army/parade/views/CityTroops.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"
#include "game/guide/GuideMessages.h"
#include "game/guide/story/StartConfig.h"
#include "game/guide/story/views/LoginStoryMgr.h"
#include "game/login/views/LoginStory.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/Scenes.h"
#include "ui/sound/MusicManager.h"

namespace {

const SceneRow<LoginStoryScene> row;

/// Scenery: it has no lock, no job and no timer, and takes no touch.
class StoryBuilding : public BuildingBase {
public:
    explicit StoryBuilding(std::shared_ptr<Building> building) : BuildingBase(std::move(building)) {
        getSprite().setTouchable(false);
    }
    BuildingLock lock() const override { return {}; }
};

}  // namespace

LoginStoryScene::LoginStoryScene(int stageId) : BaseScene(SceneId::LoginStoryScene), stageId_(stageId) {
    engine().pictures().loadSheet("StoneFire");
}

void LoginStoryScene::onEnter() {
    // Comes first: troops, siege, buildings and fires are all put on this map, and `cityView()`
    // dereferences a null pointer until it exists.
    cityView_ = &make<CityView>(CityView::Backdrop{});
    if (stageId_ < afterBattle) addStoryTroops(*cityView_, startConfig::soldiers());
    BaseScene::onEnter();
    addBuildings();
    tell(ReportReturnToCity{});
    playBGM();
    if (stageId_ < afterBattle) siege_.emplace(*cityView_);
    addWallFires(*cityView_);
    // Comes last, because a stage uses the map at once and the siege must be there for the attack
    // that may follow.
    gLoginStoryMgr->start(*this, stageId_);
}

void LoginStoryScene::addBuildings() {
    // The buildings come from the shipped answer, the same source as the troops.
    buildings_.takeCity(startConfig::info()["maincity"]["building_list"]);
    for (const auto& [slot, building] : buildings_.getBuildings()) {
        auto& node = cityView_->make<StoryBuilding>(building);
        // Stage 4 leaves the buildings whole, stage 5 sets them on fire.
        if (stageId_ >= afterBattle) node.setOnFire(true);
    }
}

/// The scene may go in the middle of the slow motion.
void LoginStoryScene::onExit() {
    engine().setPlaySpeed(1);
    BaseScene::onExit();
}

void LoginStoryScene::startStoryAnimation() {
    // The stage restarts without a new `onEnter`, so map, buildings and siege stay as they are.
    const auto start = [this] { gLoginStoryMgr->start(*this, stageId_); };
    getUILayer().make<LoginStory>(start, LoginStory::Telling::InSiege).init();
}

void LoginStoryScene::playBGM() { gMusic->playMusic("warbg.mp3"); }

void LoginStoryScene::addMask() {
    // A second mask would take the place of the first in `mask_`, and `removeMask` could no longer
    // reach the first.
    if (mask_) return;
    mask_ = add(std::make_unique<Node>(), SceneMgr::MASK_LEVEL);
    mask_->setSize(engine().screen());
    mask_->onTouch([](const Touch&) { return TouchAnswer::Claim; });
}

void LoginStoryScene::removeMask() {
    if (mask_) mask_->remove();
}
