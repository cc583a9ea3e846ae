/*
 * Drives the client from the boot scene to the login and back. The constructor makes the lasting
 * and the basic services and shows the boot scene; after that frame() runs the engine and then
 * follows the way that gApp hands over. start() replaces all services but the lasting ones, now
 * reading the updated files, and returnToLogin() replaces only the session. In both, the scene
 * ends first, then the session, then the services, because each relies on the next.
 */
#include "game/Game.h"

#include "base/Tables.h"
#include "core/DebugSwitches.h"
#include "core/Edition.h"
#include "core/GameStart.h"
#include "core/LocalData.h"
#include "core/MyApp.h"
#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "engine/Resources.h"
#include "engine/drawing/Pictures.h"
#include "engine/text/Fonts.h"
#include "game/Session.h"
#include "game/camelot/avatars/ActorAnimationManager.h"
#include "game/hero/ConfigManager.h"
#include "game/platform/Platform.h"
#include "game/platform/PushNotificationInterface.h"
#include "game/platform/ShieldMgr.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/update/Updater.h"
#include "game/update/views/BootScene.h"
#include "net/NetworkRun.h"
#include "net/http/ErrorReports.h"
#include "ui/effects/AnimationManager.h"
#include "ui/prompts/QVLoading.h"
#include "ui/prompts/QVMaskForLongStandby.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/TransitionSkeletonBg.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/sound/MusicManager.h"
#include "ui/sound/VoiceEngine.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVBeautifulLabel.h"

namespace {

UpdateFolders updateFolders(const GameOptions& options) {
    return {.update = options.writableFolder + "/update",
            .packages = options.writableFolder + "/packages",
            .installed = options.assets,
            .packages2 = options.writableFolder + "/packages2"};
}

/// What was fetched is found before what came with the app. The boot scene reads the latter alone: a fault in
/// an update must not keep the next one out.
std::vector<std::string> resourceRoots(const UpdateFolders& folders) {
    return {folders.update + "/res", folders.update + "/src", folders.packages2, folders.packages,
            folders.installed};
}

}  // namespace

// options_ is declared before engine_, so it is already filled when the engine is made from it;
// the moved-from parameter must not be read here.
Game::Game(Machine& machine, GameOptions options)
    : options_(std::move(options)),
      engine_(machine, {.resourceRoots = {options_.assets}, .writableFolder = options_.writableFolder}) {
    auto& edition = lasting_.make<Edition>(
        readEdition(options_.assets, options_.edition, options_.server, options_.developerTools));
    // Without a side server in the options, the one that readEdition() gave stands.
    if (!options_.sideServer.empty()) edition.sideServer = options_.sideServer;
    lasting_.make<MyApp>();
    lasting_.make<Updater>(edition.RES_SERVER_URL, updateFolders(options_));
    // Here the engine's only root is the installed assets, so these services read nothing that was
    // fetched. start() makes them again with all the roots.
    makeBasics();
    engine_.show(std::make_unique<BootScene>());
}

// Members are destroyed from the last to the first, the engine after the services and the session.
// The scene must be ended by hand, or it would outlive them.
Game::~Game() { engine_.endScene(); }

void Game::frame(float seconds) {
    engine_.frame(seconds);
    // Asked only after the engine's frame, so a scene is not torn down while its own code is still
    // running.
    switch (gApp->takeWay()) {
        case MyApp::Way::On:
            break;
        case MyApp::Way::ToGame:
            return start();
        case MyApp::Way::ToLogin:
            return returnToLogin();
        case MyApp::Way::ToBoot:
            // Nothing is taken down here; whoever made this object sees wantsRestart() and
            // replaces it.
            wantsRestart_ = true;
    }
}

void Game::makeBasics() {
    // On the second call this destroys the whole earlier set first, so no reference to one of its
    // services may be kept across makeBasics().
    services_.emplace();
    services_->make<ServerClock>();
    services_->make<LocalData>();
    // The tables are looked for in the same order as other files: a root "assets" becomes
    // "assets/config", behind the folders of the update if those are set.
    std::vector<std::string> tables = engine_.resources().roots();
    for (std::string& folder : tables) folder += "/config";
    services_->make<Tables>(tables);
    services_->make<ConfigManager>(std::move(tables));
    services_->make<SystemSetting>();
    const auto& language = services_->make<LangManager>();
    // The translator refers to the LangManager just made and must be set again whenever that is
    // replaced.
    engine_.setTranslator([&language](const std::string& key) { return language.getData(key); });
    services_->make<GlobalEvent>();
}

void Game::start() {
    engine_.endScene();
    session_.reset();
    // Must come before makeBasics(), which derives the folders of the tables from these roots.
    engine_.resources().setRoots(resourceRoots(gUpdater->folders()));
    engine_.pictures().freeUnused();
    makeBasics();
    services_->make<PlatformBridge>();
    services_->make<ShieldMgr>();
    services_->make<AssetManager>();
    services_->make<RemotePictures>(engine_.machine().network, options_.writableFolder + "/portraits");
    services_->make<SceneMgr>();
    services_->make<NotificationCenter>();
    services_->make<QVLoading>();
    services_->make<NetworkRun>();
    services_->make<ErrorReports>();
    services_->make<DebugSwitches>();
    services_->make<QVMaskForLongStandby>();
    services_->make<AnimationManager>();
    services_->make<ActorAnimationManager>();
    services_->make<TitlePictures>();
    services_->make<MusicManager>();
    services_->make<BattleMusicMgr>();
    services_->make<voiceEngine>();
    services_->make<PushNotificationInterface>();
    // Run last, so that what registered itself finds all the services above and can add its own.
    for (const auto& [name, start] : Registry<GameStartKind>::all()) start.begin(*services_);
    // The login follows from this callback alone. It uses the music and the session's services, so
    // it is given only once everything above stands.
    gPlatform->initSDK([this] {
        gMusic->playMusic("castle.mp3");
        returnToLogin();
    });
}

void Game::returnToLogin() {
    engine_.endScene();  // while the session that it belongs to stands
    // Reset before the new one is made: assigning alone would build the new session while the old
    // one still lived.
    session_.reset();
    engine_.fonts().forgetTexts();  // the chats and mails of another player
    session_ = std::make_unique<Session>();
    gPlatform->enterSession();
    gPushNotificationInterface->enterSession();
    gSceneMgr->loginGame();
    // loginGame() may already have shown a scene; the plain background is only for when it has
    // not.
    if (engine_.scene()) return;
    auto ground = std::make_unique<Node>();  // seen while a service signs the player in without asking
    coverScreen(ground->add(createTransitionSkeletonBg()));
    engine_.show(std::move(ground));
}
