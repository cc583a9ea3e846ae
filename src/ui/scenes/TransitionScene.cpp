/*
 * Runs the loading in delayed steps: it releases old pictures after the switch, loads the new ones
 * 0.01 seconds later, and calls `ready_` when the last is done. `load` moves the list away, so it
 * can run only once.
 */
#include "ui/scenes/TransitionScene.h"

#include "base/Guard.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/TransitionView.h"

TransitionScene::TransitionScene(std::vector<std::string> pictures, std::function<void()> ready,
                                 int background)
    : BaseScene(SceneId::TransitionScene),
      pictures_(std::move(pictures)),
      ready_(std::move(ready)),
      background_(background) {}

void TransitionScene::onEnter() {
    view_ = make<TransitionView>(background_);
    after(0, [this] {  // by then the old scene has ended
        gAsset->releaseSource();
        after(0.01f, [this] { load(); });
    });
    BaseScene::onEnter();
    tell(ApplyHeldTasks{});
}

void TransitionScene::load() {
    gAsset->loadResource(scope(), std::move(pictures_), [this](int done, int all) {
        // 3 of 12 gives 0.25; a total of 0 counts as complete.
        if (view_) view_->updatePercent(all > 0 ? float(done) / float(all) : 1);
        // Put off until the loader's callback has returned, because `ready_` replaces this scene.
        if (done == all) after(0, [this] { guarded("the scene after the loading screen", ready_); });
    });
}
