/*
 * Builds the engine of the tests together with the services that scenes use, and a session on top
 * of them. A test makes a TestCore, calls enter to show a scene and then works on the reference it
 * gets back. The services live in `services_` and are reached through globals such as gSceneMgr,
 * so a TestCore has to outlive whatever uses them.
 */
#pragma once

#include "base/Tables.h"
#include "core/DebugSwitches.h"
#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/MyApp.h"
#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/TestEngine.h"
#include "game/Session.h"
#include "net/NetworkRun.h"
#include "ui/effects/AnimationManager.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/HeldNotifications.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"

/// An engine with the services that scenes need, to try scenes and views on without a login.
class TestCore : public TestEngine {
public:
    TestCore() {
        // Filled in before any other service is made, so that none of them can meet an edition
        // without these values.
        auto& edition = services_.make<Edition>();
        edition.HTTP_SERVER_URL = "http://127.0.0.1:1/";  // nobody listens there
        edition.allowsPlainHttp = true;
        edition.allowsPlainTcp = true;
        services_.make<MyApp>();
        services_.make<NetworkRun>();
        services_.make<DebugSwitches>();
        services_.make<ServerClock>();
        services_.make<LocalData>();
        services_.make<Tables>(std::vector<std::string>{"assets/config"});
        services_.make<SystemSetting>();
        const auto& language = services_.make<LangManager>();
        // The function keeps a reference to the LangManager that `services_` owns, not a copy.
        engine.setTranslator([&language](const std::string& key) { return language.getData(key); });
        services_.make<AssetManager>();
        services_.make<RemotePictures>(network, "");
        services_.make<AnimationManager>();
        services_.make<GlobalEvent>();
        services_.make<SceneMgr>();
        services_.make<NotificationCenter>();
        services_.make<QVLoading>();
        session_ = std::make_unique<Session>();
    }
    // Runs before the members are destroyed, so the scene ends while the session and the services
    // still exist. After that `session_` goes before `services_`, as it is declared later.
    ~TestCore() { engine.endScene(); }

    template <class Scene = BaseScene, class... Arguments>
    Scene& enter(Arguments&&... arguments) {
        auto scene = std::make_unique<Scene>(std::forward<Arguments>(arguments)...);
        // Taken before the move, since `scene` is empty afterwards. The scene manager owns the
        // scene, and the reference is good only as long as it keeps it.
        Scene& entered = *scene;
        gSceneMgr->replaceScene(std::move(scene));
        frame();
        return entered;
    }

    /// A login ends here, in an empty scene instead of the city, which needs more services than these.
    void stayOutOfTheCity() {
        // Does nothing unless the transition scene is showing; hasScene is asked first because
        // there may be no scene yet.
        if (gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::TransitionScene)
            enter(SceneId::CityScene);
    }

private:
    Services services_;
    std::unique_ptr<Session> session_;
};
