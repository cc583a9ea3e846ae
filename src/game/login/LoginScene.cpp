/*
 * Puts the login screen into the scene on entry and, unless SKIP_GUIDE is set, waits for one
 * PrePlayStory event. For a new user that event either opens LoginStory or just sets the first
 * task, depending on the test group. The story's callback sets the task too and then calls on
 * whoever raised the event.
 */
#include "game/login/LoginScene.h"

#include "base/Guard.h"
#include "game/core/GlobalEvent.h"
#include "game/core/Login.h"
#include "game/core/LorwickConfig.h"
#include "game/core/PlotEvents.h"
#include "game/core/Questions.h"
#include "game/core/Scenes.h"
#include "game/login/LoginMgr.h"
#include "game/login/LoginScreen.h"
#include "game/login/LoginStory.h"
#include "game/login/Updater.h"
#include "game/net/GameNetwork.h"
#include "game/platform/PlatformMessages.h"

namespace {

const SceneRow<LoginScene> row;

struct SetTask {
    static constexpr auto action = "TaskAction.setTask";
    std::string task_id;
    Data fields() const { return Data::map({{"task_id", task_id}}); }
    struct Answer {};
};

}  // namespace

void LoginScene::onEnter() {
    if (!SKIP_GUIDE) listenToStory();
    guarded("the login screen", [this] {
        auto& screen = add(createLoginScreen());
        screen.setName("loginView");
        screen.init();
    });
    constexpr int update = 1;
    if (gUpdater->takeUpdateNote())
        for (const char* phase : {"Begin", "End"}) tell(DownloadResEvent{update, phase});
    BaseScene::onEnter();
}

/// Once: after the story the same event comes for the login that follows.
void LoginScene::listenToStory() {
    // The handler needs its own id to remove itself, but addTaskListener returns that id only
    // after the handler is built, so both share it through a pointer.
    const auto id = std::make_shared<GlobalEvent::ListenerId>();
    *id = gEvent->addTaskListener<PrePlayStory>(scope(), [this, id](const PrePlayStory& event, Done done) {
        gEvent->removeTaskListener(*id);
        if (event.bNewUser) playStory(std::move(done));
    });
}

void LoginScene::playStory(Done done) {
    const auto setFirstTask = [] { gNetwork->request(gLoginMgr->scope(), SetTask{"MQ_1"}, {}, {.mask = false}); };
    const std::string& group = gLogin->getABTest();
    // Groups "a0" and "a3" see the story; "a1", for instance, only gets the task "MQ_1".
    if (group != "a0" && group != "a3") return setFirstTask();
    auto& story = getUILayer().make<LoginStory>([setFirstTask, goOn = std::move(done).asFunction()] {
        setFirstTask();
        goOn();
    });
    story.init();
}
