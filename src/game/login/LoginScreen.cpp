/*
 * Picks the login screen for the channel and builds what the variants share: background, layout,
 * version label and the handling of login errors. A variant adds its own parts in build() and
 * reacts through onLoginFailed() and onVersionTapped().
 */
#include "game/login/LoginScreen.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Label.h"
#include "engine/Pictures.h"
#include "game/core/Edition.h"
#include "game/core/GlobalEvent.h"
#include "game/core/LoginMessages.h"
#include "game/core/TransitionSkeletonBg.h"
#include "game/login/Updater.h"
#include "game/platform/Platform.h"
#include "game/ui/QVLoading.h"

std::unique_ptr<LoginScreen> createLoginScreen() {
    // A channel type "IOS" looks for "LoginView_IOS"; a name without an entry falls back to
    // "LoginView".
    const std::string name = "LoginView_" + gPlatform->getRomSetting().StaticChannelType;
    return (*LoginScreens::findOr(name, "LoginView"))();
}

void LoginScreen::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Exit) engine().pictures().freeUnused();
}

void LoginScreen::init() {
    coverScreen(add(createTransitionSkeletonBg()));
    // Must be set before showVersion(), which finds its label through page().
    page_ = &add(Layout::load(layout_));
    showVersion();
    gEvent->addTaskListener<M_HandleLoginError>(scope(), [this](const M_HandleLoginError&) {
        gLoading->showLoading(false);
        onLoginFailed();
    });
    build();
}

void LoginScreen::showVersion() {
    const std::string& files = gUpdater->getVersionHash();
    auto& version = page().part<Label>("version");
    // Version 1.13 shows as "v1.13" without a hash, and with the hash in brackets behind it
    // otherwise.
    version.setText(Finished{files.empty() ? "v" + gEdition->PKG_VERSION
                                           : text::of("v", gEdition->PKG_VERSION, "(", files, ")")});
    version.onTap([this] { onVersionTapped(++taps_); });
}
