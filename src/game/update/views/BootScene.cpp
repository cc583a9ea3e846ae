/*
 * Builds the first screen, lets the update run behind it and starts the game at the end. Entering
 * the scene leads through `build` to the splash, whose callback calls `begin`; this starts the
 * game directly or sets `update_` to work. From then on the signals of `update_` drive the scene:
 * progress, an app that is too old, or the end. Failures come separately, over the event bus of
 * the updater, and lead to a notice that restarts the app. `notice_` holds the latest notice, and
 * `startMain` looks at it to decide how long to wait.
 */
#include "game/update/views/BootScene.h"

#include "base/Text.h"
#include "core/Edition.h"
#include "core/MyApp.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/Phone.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/update/Updater.h"
#include "game/update/views/Splash.h"
#include "game/update/views/UpdateNotice.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/TransitionBar.h"
#include "ui/scenes/TransitionSkeletonBg.h"

#include <cstdio>
#include <utility>

namespace {

constexpr float secondsToRead = 3;  ///< a notice that doesn't stop the start

/// Bars, wheel and notice are drawn from these, before anybody else has loaded a sheet.
constexpr const char* sheets[] = {"Loading", "scale9", "frame", "button", "common"};

// The still picture is taken only when it is there and transition_1.jpg isn't. With both files, or
// with neither, the skeleton background is used.
std::unique_ptr<Node> createBackground() {
    const Resources& files = engine().resources();
    const bool hasStillOnly = !files.has("transition_1.jpg") && files.has("transition.png");
    return hasStillOnly ? std::make_unique<Sprite>("transition.png") : createTransitionSkeletonBg();
}

Finished percent(float share) {
    char text[16];
    // 0.4567 gives "45.67%". A full share, "100.00%", needs 8 of the 16 bytes with its terminator,
    // and `snprintf` cuts off whatever would not fit.
    std::snprintf(text, sizeof text, "%.2f%%", double(share) * 100);
    return {text};
}

}  // namespace

void BootScene::onNodeEvent(NodeEvent event) {
    // `page_` also marks that the scene is built: entering again must not add a second page or
    // connect the signals twice.
    if (event == NodeEvent::Enter && !page_) build();
}

void BootScene::build() {
    for (const char* sheet : sheets) engine().pictures().loadSheet(sheet);
    coverScreen(add(createBackground()));
    page_ = &add(Layout::load("bootScene.layout"));
    page_->part<>("progress").setVisible(false);
    page_->part<>("emblem").setVisible(engine().machine().phone.system() != "ios");

    // Everything is connected before the splash, because its callback starts the check and a
    // signal without a listener would be lost.
    update_.progressed.connect(scope(), [this](const auto& progress) { showProgress(progress); });
    update_.appTooOld.connect(scope(), [this](const VersionInfo& version) { offerNewApp(version); });
    update_.finished.connect(scope(), [this] { startMain(); });
    offerRestartAfter<LOAD_VERSION_FAILED>("MB_tips7");
    offerRestartAfter<DOWNLOAD_VERSION_FAILED>("MB_tips6");
    offerRestartAfter<DOWNLOAD_MD5_FAILED>("MB_tips3");
    offerRestartAfter<UNCOMPRESS_MD5_FAILED>("MB_tips3");
    offerRestartAfter<LOAD_MD5_FAILED>("MB_tips3");
    offerRestartAfter<DOWNLOAD_UPDATE_FAILED>("MB_tips3");
    offerRestartAfter<UNCOMPRESS_UPDATE_FAILED>("MB_tips4");
    offerRestartAfter<WRITE_UPDATE_FAILED>("MB_tips5");
    showSplash(*this, [this] { begin(); });
}

void BootScene::begin() {
    if (!gEdition->UPDATE_FROMSERVER) return startMain();
    Node& wheel = add(createLoadingWheel());
    wheel.setPosition(engine().screen().at(anchor::centre));
    wheel_ = wheel;
    update_.checkUpdate();
}

void BootScene::startMain() {
    if (wheel_) wheel_->remove();
    // A notice that is still open gets three seconds. If there was none, or it is gone by now, the
    // weak reference is empty and nothing is waited for.
    after(notice_ ? secondsToRead : 0, [] { gApp->start(); });
}

void BootScene::showProgress(const BootUpdate::Progress& progress) {
    page_->part<>("progress").setVisible(true);
    page_->part<Label>("processLabel").setText(progress.text);
    page_->part<TransitionBar>("processSingle").setShare(progress.file);
    page_->part<Label>("singleLabel").setText(percent(progress.file));
    page_->part<TransitionBar>("processTotal").setShare(progress.all);
    page_->part<Label>("totalLabel").setText(percent(progress.all));
}

void BootScene::offerNewApp(const VersionInfo& version) {
    const auto openStore = [] { engine().machine().phone.open(gEdition->PACKAGE_DOWNLOAD_URL); };
    const auto goOn = [this] { update_.startUpdate(); };
    // With `CompulsoryRenewal` above 0 both ways out open the store, and the update isn't started
    // from here; otherwise closing goes on with this app. The two lambdas have different types, so
    // one is wrapped to give the conditional a common type.
    notice_ = showUpdateNotice(
        *this, {.button = "word_toUpdate",
                .message = tellNewApp(text::of(version.engineVersion)),
                .onConfirm = openStore,
                .onClose = version.CompulsoryRenewal > 0 ? std::function<void()>(openStore) : goOn});
}

template <class Failure>
void BootScene::offerRestartAfter(const char* message) {
    // The flag lives in the listener, so it counts by type of failure and not by text: ten
    // DOWNLOAD_MD5_FAILED give one notice, but an UNCOMPRESS_MD5_FAILED after them gives another
    // with the same words.
    gUpdater->events.listen<Failure>(scope(), [this, message, isTold = false](const Failure&) mutable {
        if (!std::exchange(isTold, true)) showRestartDlg(message);
    });
}

void BootScene::showRestartDlg(const Words& message) {
    const auto restart = [] { gApp->restart(); };
    // Closing counts as confirming, so the notice itself offers no way to go on with this run.
    notice_ = showUpdateNotice(
        *this, {.button = "word_ok", .message = message, .onConfirm = restart, .onClose = restart});
}
