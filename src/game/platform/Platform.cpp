/*
 * Holds what the bridges of all editions share, above all the rule for when a login may start. One
 * login at most waits in `waitingLogin_`. `startWaitingLogin` runs it when the login scene is
 * shown and no other login is under way, and is tried again when a login is handed in, a scene is
 * entered or a login fails. `enterSession` has to run for each new login, as it connects to that
 * login's signals. Failed sign-ins end in `M_HandleLoginError`.
 */
#include "game/platform/Platform.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "core/MyApp.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/login/Login.h"
#include "game/login/LoginMessages.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/PlatformMessages.h"
#include "game/update/Updater.h"
#include "game/world/WorldMessages.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <utility>

// The first is a reference to the edition's own text, the second a copy taken now, so a later
// change of the channel shows in the first alone.
Platform::Platform() : romSetting_{gEdition->GAME_CHANNEL, gEdition->GAME_CHANNEL} {
    answerTo("M_HandleLoginError", [this](const std::string& json) { handleLoginError(json); });
    engine().machine().phone.answer(scope_, "getGameUid", getGameUid);
    gEvent->addTaskListener<EnterScene>(scope_, [this](const EnterScene&) { startWaitingLogin(); });
}

// A channel without a bridge of its own gets that of Google Play. The entry found is a function,
// and calling it makes the bridge.
PlatformBridge::PlatformBridge()
    : bridge_((*Platforms::findOr("Platform_" + gEdition->GAME_CHANNEL, "Platform_GooglePlay"))()) {}

void Platform::enterSession() {
    // Drops the connections and timers of the previous session before `followLogin` connects new
    // ones.
    session_.end();
    followLogin();

    Questions& questions = *gQuestions;
    questions.obey<CommitInfoToSDK>(
        scope_, [this](const auto& report) { commitInfoToSDK(report.kind, report.info); });
    questions.obey<FastLogin>(scope_, [this](const auto& login) { signInSilently(login.then); });
    questions.obey<SetInitLocalPaymentInfo>(scope_, [this](const auto&) { setInitLocalPaymentInfo(1); });
    questions.answer<GetVersionHash>(scope_, [](const auto&) { return gUpdater->getVersionHash(); });
    questions.obey<SignInWithService>(scope_, [this](const auto& wish) {
        login(session_, LoginType(wish.service), [done = wish.done](const SdkAccount& account) {
            if (done) done({.id = account.id, .userToken = account.userToken});
        });
    });
    questions.answer<ExitGameBySDK>(scope_, [this](const auto&) { return exitGameBySDK(); });
}

float Platform::notchOffset() const {
    const Margins margins = isOffsetMainUI();
    // A left margin of 30 gives 30, a right one of 20 alone gives -20. With both, the left one
    // wins.
    return margins.left > 0 ? margins.left : -margins.right;
}

// --- Sign-in

void Platform::login(const Scope& owner, LoginType type, SignedIn signedIn) {
    if (!signIn(type, owner, signedIn)) reportLoginError();
}

/// The service may never answer, and the player has to get into the game all the same.
void Platform::signInSilently(std::function<void()> then) {
    constexpr float patience = 15;
    // The service and the timer each hold a copy of this function, but share one `then`. It is
    // emptied before it is called, so the first to come goes on, and later calls, even from inside
    // it, find nothing.
    const auto once = [then = std::make_shared<std::function<void()>>(std::move(then))] {
        if (const auto goOn = std::exchange(*then, {})) goOn();
    };
    fastLogin(once);
    // Bound to the session: when that ends, the timer no longer lets anybody in.
    engine().after(session_, patience, once);
}

int Platform::accountHandle(const Scope& owner, SignedIn signedIn) {
    return engine().machine().phone.handle(owner, [signedIn = std::move(signedIn)](const std::string& json) {
        const auto account = readAccount(json);
        if (!account) return reportLoginError();
        if (signedIn) signedIn(*account);
    });
}

std::optional<SdkAccount> Platform::readAccount(const std::string& json) {
    const Data account = readJson(json).data;
    // The whole JSON is kept beside the three fields, for callers that need more of it.
    if (const std::string id = account["id"].text(); !id.empty())
        return SdkAccount{id, account["displayName"].text(), account["userToken"].text(), json};
    log::warn("the phone has given an account without an id");
    return {};
}

void Platform::replaceLogin(std::function<void()> logIn) {
    // The running login has to be left first. While it still counts as taken, the new one would
    // only be stored.
    if (isLoginTaken_) gApp->returnToLogin();
    whenLoginIsFree(std::move(logIn));
}

void Platform::whenLoginIsFree(std::function<void()> logIn) {
    // A login that was waiting already is replaced, not queued.
    waitingLogin_ = std::move(logIn);
    startWaitingLogin();
}

void Platform::followLogin() {
    isLoginTaken_ = false;
    gLogin->started.connect(session_, [this] { isLoginTaken_ = true; });
    gLogin->failed.connect(session_, [this] {
        // Cleared before the retry, which would otherwise return at once.
        isLoginTaken_ = false;
        startWaitingLogin();
    });
}

void Platform::startWaitingLogin() {
    const bool isLoginShown =
        gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::LoginScene;
    if (!isLoginShown || isLoginTaken_) return;
    // Taken out before it runs, so that entering the scene again can't start the same login twice.
    if (const auto logIn = std::exchange(waitingLogin_, {})) logIn();
}

void Platform::handleLoginError(const std::string& json) {
    showLoginError(readJson(json).data);
    reportLoginError();
}

void Platform::showLoginError(const Data& error) {
    // Without a scene there is nothing to show the message in, so just the event follows.
    if (error["LoginType"] && error["msg"] && gSceneMgr->hasScene())
        showMsg(Finished{text::of(error["LoginType"].text(), " ", error["msg"].text())});
}

void Platform::reportLoginError() { gEvent->dispatchTaskEvent(M_HandleLoginError{"error"}); }

std::string Platform::getGameUid() { return ask(OwnUidk{}).value_or(""); }

// --- The phone

void Platform::answerTo(const char* callback, std::function<void(const std::string& text)> answer) {
    engine().machine().phone.listen(scope_, callback, std::move(answer));
}

std::optional<Data> Platform::callStaticMethod(const std::string& method, std::vector<Data> arguments,
                                               const std::string& signature) {
    if (engine().machine().phone.system() == "android")
        return callAndroid("AppActivity", method, std::move(arguments), signature);
    log::info("method ", method, " only supported on Android");
    return {};
}

void Platform::addAndroidEvent(const Scope& owner, const std::string& event,
                               std::function<void(const std::string&)> listener) {
    engine().machine().phone.listen(owner, event, std::move(listener), 1);
}
