/*
 * Picks the login screen registered for this build's channel and does the set-up that the screens
 * share. init adds the background, then the page, then the version text, and calls build last, so
 * an override of build can already use page().
 */
#include "game/login/views/LoginScreen.h"

#include "base/Text.h"
#include "core/Edition.h"
#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/text/Label.h"
#include "game/login/LoginMessages.h"
#include "game/platform/Platform.h"
#include "game/update/Updater.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/TransitionSkeletonBg.h"

namespace {

/// The layouts' red would look like an error to a player.
constexpr Color quietVersion{150, 156, 184};

}  // namespace

// A channel "X" looks for "LoginView_X"; without such an entry the one named "LoginView" is made.
std::unique_ptr<LoginScreen> createLoginScreen() {
    const std::string name = "LoginView_" + gPlatform->getRomSetting().StaticChannelType;
    return (*LoginScreens::findOr(name, "LoginView"))();
}

void LoginScreen::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Exit) engine().pictures().freeUnused();
}

void LoginScreen::init() {
    coverScreen(add(createTransitionSkeletonBg()));
    page_ = &add(Layout::load(layout_));
    showVersion();
    gEvent->addTaskListener<M_HandleLoginError>(scope(), [this](const M_HandleLoginError&) {
        // The loading display goes first, so that the buttons an override brings back are not left
        // under it.
        gLoading->showLoading(false);
        onLoginFailed();
    });
    build();
}

void LoginScreen::showTitle() { add(Layout::load("loginTitle.layout")); }

void LoginScreen::showVersion() {
    const std::string& files = gUpdater->getVersionHash();
    auto& version = page().part<Label>("version");
    version.setText(Finished{files.empty() ? "v" + gEdition->PKG_VERSION
                                           : text::of("v", gEdition->PKG_VERSION, "(", files, ")")});
    if (!gEdition->hasDeveloperTools) version.setColor(quietVersion);
    // Counted before the call, so the first tap reports 1.
    version.onTap([this] { onVersionTapped(++taps_); });
}
