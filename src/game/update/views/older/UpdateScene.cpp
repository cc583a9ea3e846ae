/*
 * Leads the player from the splash to the running game as a chain of steps, each started by the
 * answer to the one before. The manifest update comes first, then the big packages, then the start
 * of the game. A refusal or a skipped step leads on to the next one, so the chain doesn't stop
 * there. The wheel and the progress bar take turns: showing progress removes the wheel.
 */
#include "game/update/views/older/UpdateScene.h"

#include "base/Text.h"
#include "core/Edition.h"
#include "core/MyApp.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/update/Updater.h"
#include "game/update/views/Splash.h"
#include "game/update/views/UpdateNotice.h"
#include "game/update/views/older/UpdateSceneMgr.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/TransitionBar.h"
#include "ui/scenes/TransitionSkeletonBg.h"

#include <algorithm>
#include <cstdio>

// The page doubles as the mark that the scene is built, so entering a second time doesn't add the
// layout and run the splash again.
void UpdateScene::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter && !page_) build();
}

void UpdateScene::build() {
    engine().pictures().loadSheet("Loading");
    coverScreen(make<Sprite>("transition_1.png"));
    page_ = &add(Layout::load("bootScene.layout"));
    page_->part<>("progress").setVisible(false);
    for (const char* ofOneFile : {"processSingle", "singleLabel"}) page_->part<>(ofOneFile).setVisible(false);
    // An edition that doesn't update from the server skips the packages too, not only the
    // manifests.
    showSplash(*this, [this] { gEdition->UPDATE_FROMSERVER ? checkUpdate() : startGame(); });
}

// --- The files of the game

void UpdateScene::checkUpdate() {
    // The handlers are connected before the check begins, so that an answer given during the call
    // finds them in place.
    update_ = std::make_unique<ManifestUpdate>();
    update_->consentNeeded.connect(scope(), [this](double bytes) { askAboutSize(bytes); });
    update_->appTooOld.connect(scope(), [this](const std::string& version) { offerNewApp(version); });
    update_->progressed.connect(scope(), [this](float share) { updatePercent(share); });
    update_->updated.connect(scope(), [this] { finishUpdate(); });
    update_->skipped.connect(scope(), [this] { checkBigPackageUpdate(); });
    loading(true);
    update_->checkUpdate();
}

// Closing the box gives up the manifest update only; the packages are still checked.
void UpdateScene::askAboutSize(double bytes) {
    loading(false);
    char size[32];
    // The size comes in bytes and is shown in units of 1024 with two decimals: 1536 bytes give
    // "1.50K".
    std::snprintf(size, sizeof size, "%.2fK", bytes / 1024);
    constexpr std::size_t mostPlaces = 9;  // whichever the text has, each takes the size
    showUpdateNotice(*this, {.button = "word_toUpdate",
                             .message = _T_A("toUpdate_tips3", std::vector<std::string>(mostPlaces, size)),
                             .onConfirm =
                                 [this] {
                                     update_->allowMobileData();
                                     startUpdate();
                                 },
                             .onClose = [this] { checkBigPackageUpdate(); }});
}

// Needs no scene of this class, as it is static. The size is in kilobytes here, where
// `askAboutSize` takes bytes.
void UpdateScene::openNonWifiViewTips(double kilobytes, std::function<void()> onLeave,
                                      std::function<void()> onUpdate) {
    UpdateSceneMgr::openNonWifiViewTips(_T("toUpdate_tips3", text::of(kilobytes, "KB")), std::move(onLeave),
                                        std::move(onUpdate));
}

// The box stays after the link is opened, so a player who comes back can still close it and go on
// with the files for the app they have.
void UpdateScene::offerNewApp(const std::string& version) {
    loading(false);
    showUpdateNotice(*this,
                     {.button = "word_toUpdate",
                      .message = tellNewApp(version),
                      .onConfirm = [] { engine().machine().phone.open(gEdition->PACKAGE_DOWNLOAD_URL); },
                      .onClose = [this] { startUpdate(); },
                      .staysOpen = true});
}

void UpdateScene::startUpdate() {
    loading(true);
    update_->startUpdate();
}

// Sets the bar to the end by hand and keeps it there for a moment, because the next step puts the
// wheel back.
void UpdateScene::finishUpdate() {
    constexpr float secondsOfFullBar = 0.05f;
    updatePercent(1);
    after(secondsOfFullBar, [this] { checkBigPackageUpdate(); });
}

// --- The packages

void UpdateScene::checkBigPackageUpdate() {
    loading(true);
    // No version means that there is nothing to fetch, and the game starts directly.
    gUpdater->askForVersion(scope(), [this](const std::optional<VersionInfo>& version) {
        version ? fetchPackages(*version) : startGame();
    });
}

// The updater has to know the version before it starts on the packages. If no download is under
// way after that, the game starts here instead of in the listener for the finish.
void UpdateScene::fetchPackages(const VersionInfo& version) {
    gUpdater->takeVersion(version);
    gUpdater->startDownloadBigPack();
    if (!gUpdater->isPreDownloading()) return startGame();
    gUpdater->events.listen<DOWNLOAD_EVENT_PRO>(scope(), [this](const DOWNLOAD_EVENT_PRO& progress) {
        // Adds what was on the device before to what has come in now: 30 and 20 of 200 give 0.25.
        // The cap keeps the bar from running over, and a total of 0 shows an empty bar instead of
        // dividing by it.
        const double done = progress.hasDownloadSize + progress.totalBytesReceived;
        updatePercent(progress.sizeCount > 0 ? float(std::min(done / progress.sizeCount, 1.0)) : 0);
    });
    gUpdater->events.listen<DOWNLOAD_EVENT_START>(scope(), [this](const DOWNLOAD_EVENT_START& file) {
        // A new file changes only the label with its name; the bar is given the share that it has
        // already.
        updatePercent(page_->part<TransitionBar>("processTotal").share(), Finished{file.filename});
    });
    gUpdater->events.listen<DOWNLOAD_EVENT_FINISH>(scope(), [this](const auto&) { startGame(); });
}

void UpdateScene::startGame() {
    loading(false);
    gApp->start();
}

// --- What the player sees

void UpdateScene::loading(bool on) {
    // The old wheel goes first even when a new one is wanted, so steps that each turn it on don't
    // pile up wheels.
    if (wheel_) wheel_->remove();
    if (!on) return;
    Node& wheel = add(createLoadingWheel());
    wheel.setPosition(engine().screen().at(anchor::centre));
    wheel_ = wheel;
}

// The percentage is cut, not rounded: 0.999 shows "99%", and "100%" needs a full share. Without a
// text the label keeps the name of the file shown last.
void UpdateScene::updatePercent(float share, const Words& text) {
    loading(false);
    page_->part<>("progress").setVisible(true);
    page_->part<TransitionBar>("processTotal").setShare(share);
    page_->part<Label>("totalLabel").setText(Finished{text::of(int(share * 100), "%")});
    if (!text.text().empty())
        page_->part<Label>("processLabel")
            .setText(Finished{text::of(_T("word_loading"), " ", engine().textOf(text))});
}
