/*
 * Changes the engine's current scene and offers shortcuts to features. Entering the city or the
 * world looks up a factory by class name, shows a loading scene with the pictures, and runs the
 * factory once they are loaded; the login scene is shown without that step. `addView`,
 * `addTopView` and `performWithDelay` forward to the current scene, so they throw while `hasScene`
 * is false.
 */
#include "ui/scenes/SceneMgr.h"

#include "base/Guard.h"
#include "core/Channel.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/scenes/Scenes.h"
#include "ui/scenes/TransitionScene.h"
#include "ui/scenes/TransitionView.h"
#include "ui/screens/NotificationCenter.h"

#include <stdexcept>

bool SceneMgr::hasScene() const { return dynamic_cast<BaseScene*>(engine().scene()); }

BaseScene& SceneMgr::getScene() const {
    if (auto* scene = dynamic_cast<BaseScene*>(engine().scene())) return *scene;
    throw std::logic_error("there is no scene of the game yet");
}

void SceneMgr::replaceScene(std::unique_ptr<BaseScene> scene) {
    gEvent->dispatchTaskEvent(SceneReplaceTransitionDidStart{});
    engine().show(std::move(scene));
}

void SceneMgr::enterNextScene(std::vector<std::string> pictures, std::function<void()> ready,
                              int background) {
    replaceScene(std::make_unique<TransitionScene>(std::move(pictures), std::move(ready), background));
}

void SceneMgr::enter(const char* name, std::vector<std::string> pictures, int background) {
    // An unknown name leaves the current scene as it is. The lambda holds `make` until loading is
    // over, so the registry's entry must stay in place that long.
    if (const auto* make = Scenes::find(name))
        enterNextScene(
            std::move(pictures), [this, make] { replaceScene((*make)()); }, background);
}

void SceneMgr::enterMainCity(int background) {
    if (hasScene() && getScene().getSceneId() == SceneId::WorldScene) {
        // Sent before `enter`, because the notification center drops everything once the loading
        // scene is current.
        _GSN(REMOVE_WORLDMAPUIVIEW{});
        _GSN(REMOVE_WORLDMAP_KERNEL{});
    }
    enter("CityScene", gAsset->getCityResource(), background);
}

void SceneMgr::enterWorld() {
    tell(PrepareWorld{});
    enter("WorldScene", gAsset->getResWorldResource(), TransitionView::Land);
}

void SceneMgr::loginGame() {
    const auto show = [this] {
        if (const auto* make = Scenes::find("LoginScene")) replaceScene((*make)());
    };
    const bool isPlayEdition =
        engine().machine().phone.system() == "android" && isChannel(ChannelType::PLATFORM_ZintGooglePlay);
    bool signsIn = false;
    // An error leaves `signsIn` false, so the login scene still appears. If the message is taken,
    // `show` isn't called here, as its receiver has it.
    if (isPlayEdition) guarded("the silent sign-in", [&] { signsIn = tell(FastLogin{show}); });
    if (!signsIn) show();
}

void SceneMgr::goToArenaNPC(bool force) const {
    constexpr int fromLevel = 17;
    // Without an answer the level counts as 0, and only `force` leads on.
    if (force || ask(LordLevel{}).value_or(0) >= fromLevel) tell(OpenCrossArenaView{});
}

void SceneMgr::gotoKingGiftInOtherScene(const std::function<void()>& then) const {
    showMsg("卡美洛已经删除");
    then();
}

void SceneMgr::goToTransferDungeon(std::function<void()> then) const {
    // Copied into the message, since `then` is still needed here if nobody takes it.
    if (!tell(ChangeToDungenon{then})) then();
}

Node& SceneMgr::addView(std::unique_ptr<Node> node) const { return getScene().add(std::move(node)); }

Node& SceneMgr::addTopView(std::unique_ptr<Node> node, int level) const {
    return getScene().add(std::move(node), level);
}

void SceneMgr::performWithDelay(std::function<void()> call, float seconds) const {
    getScene().after(seconds, std::move(call));
}

int SceneMgr::raiseZOrder() {
    constexpr int highest = 100'000'000;
    // The first call gives 2. The call that passes the limit still returns 100,000,001, and the
    // next one gives 2 again.
    const int given = ++zOrder_;
    if (zOrder_ > highest) zOrder_ = 1;
    return given;
}
