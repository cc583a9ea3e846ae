#include "game/login/views/LoginScene.h"

#include "base/Guard.h"
#include "core/LorwickConfig.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/login/Login.h"
#include "game/login/LoginMessages.h"
#include "game/login/LoginMgr.h"
#include "game/login/SetTask.h"
#include "game/login/views/LoginScreen.h"
#include "game/login/views/LoginStory.h"
#include "game/platform/PlatformMessages.h"
#include "game/update/Updater.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/Scenes.h"
#include "ui/scenes/TransitionSkeletonBg.h"
#include "ui/sound/MusicManager.h"

namespace {

const SceneRow<LoginScene> row;

}  // namespace

void LoginScene::onEnter() {
    if (!SKIP_GUIDE) listenToStory();
    showLoginView();
    constexpr int update = 1;
    if (gUpdater->takeUpdateNote())
        for (const char* phase : {"Begin", "End"}) tell(DownloadResEvent{update, phase});
    BaseScene::onEnter();
}

/// A view that fails half way is taken off again.
void LoginScene::showLoginView() {
    const bool stands = guarded("the login screen", [this] {
        auto& screen = add(createLoginScreen());
        loginView_ = screen;
        screen.setName("loginView");
        screen.init();
    });
    if (!stands) removeLoginView();
    gQuestions->obey<RemoveLoginView>(scope(), [this](const auto&) {
        removeLoginView();
        coverScreen(add(createTransitionSkeletonBg(), -1));  // the view has taken its background along
    });
}

void LoginScene::removeLoginView() {
    if (loginView_) loginView_->remove();
}

/// Once: after the story the same event comes for the login that follows.
void LoginScene::listenToStory() {
    gEvent->addTaskListener<PrePlayStory>(scope(), [this](const PrePlayStory& event, Done done) {
        if (event.bNewUser) playStory(std::move(done));
        return Listening::Ends;
    });
}

/// Only two of the test groups are told the story; the others go straight to what follows it.
void LoginScene::playStory(Done done) {
    const auto finish = [goOn = std::move(done).asFunction()] {
        gNetwork->request(gLoginMgr->scope(), SetTask{"MQ_1"}, {}, {.mask = false});
        gMusic->stopMusic();
        goOn();
    };
    const std::string& group = gLogin->getABTest();
    if (group != "a0" && group != "a3") return finish();
    getUILayer().make<LoginStory>(finish).init();
}
