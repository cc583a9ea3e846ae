/*
 * Shows how far the full package of resources has come and leads the player from download to
 * reward with one button. Clicks go to the global updater, and what comes of them returns as
 * events that `listen` ties to the scope of this view. Progress events move the bar and bring up
 * the pause controls; the finish event takes these away and calls `refresh`, which works out the
 * button anew from the updater and the state of the reward. The page has to be loaded before any
 * of this, since the handlers look up their parts in it unchecked.
 */
#include "game/update/views/BigPackageMainView.h"

#include "base/Clock.h"
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/hud/HudMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/platform/ShieldMgr.h"
#include "game/update/DownloadReward.h"
#include "game/update/Updater.h"
#include "game/update/views/UpdateNotice.h"
#include "ui/effects/AnimationManager.h"
#include "ui/effects/GuideArrow.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

const ViewRow<BigPackageMainView> row{"app.View.BigPackage.BigPackageMainView", BigPackageMain{}};

const ConfigTable<std::map<std::string, int>> rewards{"complete_res_reward"};

constexpr int fullPackage = 2;  ///< for the statistics
constexpr int speedTag = 1;
constexpr float glowBehindFill = 12;

// True from the start in an edition that isn't a small package, otherwise once every package of
// the version file is here. A newer version of a package doesn't make it false again: the updater
// asks whether it has the package, not whether the hash is current.
bool isComplete() { return !gUpdater->isNeedDownloadPackage(); }
// Rounded down: 5.9 MB gives 5, and anything below 1,048,576 bytes gives 0, which `showSize`
// relies on.
long megabytes(double bytes) { return static_cast<long>(std::floor(bytes / 1024 / 1024)); }

}  // namespace

BigPackageMainView::BigPackageMainView()
    : QVCommonFrame({.title = "word_DownloadPolite", .style = FRAME_STYLE::eBig}) {}

void BigPackageMainView::createBase() {
    const Vec2 middle = content().size().at(anchor::centre);
    // This variant has a title and one line of text, and no listeners. `page_` stays null.
    if (gShieldMgr->isIOSReviewe()) {
        setTitleName(Finished{});
        content()
            .add(createLabel(
                {.text = "word_funnOpen", .size = 24, .color = QVColor::ricewhite, .align = Align::Centre}))
            .setPosition(middle);
        return;
    }
    page_ = &content().add(Layout::load("bigPackageNode.layout"));
    page_->align(anchor::centre, middle);
    const std::string tips = "BigPackageTips_" + gLanguage->getNowLang() + ".png";
    page_->part<>("language")
        .add(std::make_unique<Sprite>(engine().pictures().get(tips, "BigPackageTips_zh_tw.png")))
        .align(anchor::centre, {});
    page_->part<QVButton>("btnDownload").onClicked([this] { onButton(); });
    page_->part<QVButton>("btnPause").onClicked([this] { pause(); });
    createRewards();
    listen();
    // No progress event may come before the player clicks, so the first numbers are asked for.
    // Packages that are here count in full, the others with the bytes fetched so far.
    showSize(gUpdater->getDownloadSize(), gUpdater->getBigPackSize());
    refresh();
}

void BigPackageMainView::createRewards() {
    constexpr float distance = 100;
    engine().pictures().loadSheet("first_pay_frame_light");
    Node& strip = page_->part<>("rewards");
    // Centres the row on the strip: three places stand at -100, 0 and 100, a single one at 0.
    float x = -distance * (float(rewards.size()) - 1) / 2;
    for (const auto& [place, reward] : rewards) {
        for (const auto& [id, count] : reward) {
            auto& icon = strip.add(createIcon({.id = id, .num = count}, {.tips = ShowTips{}}));
            icon.align(anchor::centre, {x, 0});
            auto& glow = strip.add(gAnimation->getPlayingAnimation("first_pay_frame_light"));
            glow.align(anchor::centre, {x, 0});
        }
        x += distance;
    }
}

void BigPackageMainView::listen() {
    MessageBus& events = gUpdater->events;
    events.listen<DOWNLOAD_EVENT_PRO>(scope(), [this](const auto& progress) { showProgress(progress); });
    events.listen<DOWNLOAD_EVENT_START>(scope(), [this](const DOWNLOAD_EVENT_START& file) {
        // "res/ui/a.png" becomes "a.png". Without a slash `rfind` gives npos, and adding 1 wraps
        // to 0, so the whole name is kept.
        const std::string name = file.filename.substr(file.filename.rfind('/') + 1);
        page_->part<Label>("labelFile").setText(_T("download_tips7", name));
    });
    events.listen<DOWNLOAD_MD5_FAILED>(scope(), [](const auto&) { showMsg("MB_tips3"); });
    events.listen<DOWNLOAD_VERSION_FAILED>(scope(), [](const auto&) { showMsg("MB_tips6"); });
    events.listen<NOTHING_TO_DOWNLOAD>(scope(), [](const NOTHING_TO_DOWNLOAD& answer) {
        // `newApp` is filled when the version file is for another version of the app; otherwise
        // there is just nothing to fetch.
        showMsg(answer.newApp ? Words(tellNewApp(text::of(*answer.newApp))) : "MB_tips8");
    });
    events.listen<WRITE_PRE_FAILED>(scope(), [](const auto&) { showMsg("MB_tips5"); });
    events.listen<DOWNLOAD_EVENT_FINISH>(scope(), [this](const auto&) {
        // The order matters: `setDownLoading(false)` shows the download button whatever the state,
        // and `refresh` hides it again if the reward has been taken.
        setDownLoading(false);
        refresh();
    });
}

/// The button starts the download, then claims the reward, then makes room for a last word.
void BigPackageMainView::refresh() {
    const bool isOver = isComplete() && isDownloadRewardTaken();
    auto& button = page_->part<QVButton>("btnDownload");
    button.setVisible(!isOver && !isDownloading_);
    button.setText(isComplete() ? "word_GETNOW" : "download_tips4");
    page_->part<>("labelDone").setVisible(isOver);
    // `isComplete()` is tested first, so calls made while packages are missing don't use up the
    // flag.
    if (isComplete() && !std::exchange(hasToldEnd_, true)) tell(DownloadResEvent{fullPackage, "End"});
    if (isComplete() && wayOut_) wayOut_->remove();
    if (isOver) _GSN(UPDATE_MAINUI_BUTTON{});
}

void BigPackageMainView::onButton() { isComplete() ? claimReward() : startDownload(); }

// --- The download

void BigPackageMainView::startDownload() {
    tell(DownloadResEvent{fullPackage, "Begin"});
    // A paused download is only resumed, not asked for again. Neither way changes the buttons
    // here: that waits until `showProgress` sees something arrive.
    if (gUpdater->isPreDownloadPaused()) return gUpdater->resumePreDownload();
    gUpdater->startDownloadBigPack();
    // One arrow for each view, however often the button is clicked; `refresh` removes it when
    // everything is here.
    if (std::exchange(hasPointed_, true)) return;
    auto& arrow =
        make<GuideArrow>(GuideArrowOptions{.dir = GuideArrowOptions::From::Below, .target = {50, 50}});
    arrow.setPosition(size().at(anchor::rightTop) - Vec2{35, 35});
    arrow.setOrder(100);
    arrow.showRd(true);
    wayOut_ = arrow;
}

/// The file that is under way still comes.
void BigPackageMainView::pause() {
    gUpdater->pausePreDownload();
    setDownLoading(false);
}

void BigPackageMainView::setDownLoading(bool on) {
    isDownloading_ = on;
    page_->part<>("progress").setVisible(on);
    page_->part<>("btnPause").setVisible(on);
    page_->part<>("btnDownload").setVisible(!on);
}

void BigPackageMainView::showProgress(const DOWNLOAD_EVENT_PRO& progress) {
    // Progress also comes from packages fetched without this button, and from the last file after
    // a pause. Neither may bring up the pause controls, though both still move the bar.
    if (!isDownloading_ && !gUpdater->isPreDownloadPaused() && gUpdater->isStartDownloadBigPack())
        setDownLoading(true);
    // With 30 MB in `hasDownloadSize`, 12 MB in `totalBytesReceived` and a `sizeCount` of 120 MB,
    // the share is 0.35. A total of 0 gives 0 instead of a division by zero, and surplus bytes
    // stop at 1.
    const double done = progress.hasDownloadSize + progress.totalBytesReceived;
    const double share = progress.sizeCount > 0 ? std::min(1.0, done / progress.sizeCount) : 0;
    auto& bar = page_->part<Bar>("bar");
    bar.setShare(float(share));
    // The glow stays 12 behind the end of the fill: on a bar 400 wide that is half full, it sits
    // at 188.
    page_->part<>("glow").setPosition(
        {float(share) * bar.size().width - glowBehindFill, bar.size().height / 2});
    // Rounded down, so 99.9 still reads 99% and 100% has to wait for the last byte.
    page_->part<Label>("labelPercent").setText(Finished{text::of(std::floor(share * 100), "%")});
    showSize(done, progress.sizeCount);

    auto& speed = page_->part<Label>("labelSpeed");
    // A copy of this goes into the delayed call below and outlives the method. It refers to the
    // label, not to a local value, and the label itself runs that action.
    const auto show = [&speed](double kilobytes) {
        speed.setText(Finished{text::of("(", kilobytes, "kb/s)")});
    };
    if (speed.text().empty()) show(0);
    // Not every call yields a measurement; without one the label keeps its number.
    const auto measured = speed_.take(progress.bytesReceived, engine().clock().now());
    if (!measured) return;
    show(*measured);
    // Two seconds after a measurement the label falls to 0, so that a stalled download doesn't go
    // on showing its last speed.
    speed.run(act::sequence({act::wait(2), act::call([show] { show(0); })}), speedTag);
}

void BigPackageMainView::showSize(double done, double all) {
    const std::string text = text::of(_T("download_tips1", megabytes(done)).text, "M/", megabytes(all), "M");
    // A total below 1 MB leaves the label empty, as when no sizes are known yet, instead of
    // showing "0M".
    page_->part<Label>("labelSize").setText(Finished{megabytes(all) > 0 ? text : ""});
}

// --- The end

void BigPackageMainView::claimReward() {
    // The answer may come after the view is gone, so the callback holds it weakly and then does
    // nothing.
    claimDownloadReward([view = Weak<BigPackageMainView>(*this)] {
        if (view) view->onClose();
    });
}

void BigPackageMainView::onClose() {
    // Only a download of everything is worth the message; missing packages that are fetched on
    // their own go on without a word.
    if (page_ && gUpdater->isStartDownloadBigPack() && gUpdater->isPreDownloading())
        showMsg("download_tips8");
    QVCommonFrame::onClose();
}
