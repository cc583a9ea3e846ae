/*
 * Fills the page of the test console and ties its controls straight to the shared `mDebug` and to
 * a debug switch, so the choices are kept outside the view. Handlers change that state first and
 * then call `refresh()`, which redraws the page from it. Opening the page also moves the round on
 * and, while a batch is running, starts a count-down that ends in the next battle. `stopWaiting()`
 * ends the count-down wherever it would come amiss: before a manual start, when the fights are
 * switched off and when the console closes.
 */
#include "core/DebugSwitches.h"
#include "core/Timer.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/TextField.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/gm/FormationEditorMessages.h"
#include "game/gm/OpenTool.h"
#include "game/gm/battletest/DebugMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr const char *timer = "DEBUG_BATTLE_TIMER", *fighting = "direct_fight";

// Ties the name of a check box in the layout to the flag it governs. A further flag needs a row
// here and a box of the same name in the layout.
constexpr std::pair<const char*, bool Shuffles::*> shuffleBoxes[] = {{"formation", &Shuffles::formation},
                                                                     {"heros", &Shuffles::heros},
                                                                     {"level", &Shuffles::level},
                                                                     {"soldier", &Shuffles::soldier}};

/// The console of the test battles. During a batch it opens after each battle and begins the next one.
class DebugMainView : public QVCommonFrame {
public:
    void onClose() override {
        // The end of the count-down starts a battle, so it must not outlast the console.
        stopWaiting();
        QVCommonFrame::onClose();
    }

private:
    void createBase() override {
        // Comes first, so that the count shown by `refresh()` and the question for a running batch
        // are asked after the round has moved on.
        mDebug->nextRound();
        page_ = &content().add(Layout::load("battleTests.layout"));
        button("btnFight", [this] { allowBattles(!(*gDebug)[fighting]); });
        button("btnMode", [this] {
            mDebug->type = mDebug->type == DebugMgr::PVP ? DebugMgr::PVE : DebugMgr::PVP;
            refresh();
        });
        button("btnOwn", [] { editFormation(false); });
        button("btnEnemy", [] { editFormation(true); });
        button("btnAgainstStages", [] { editFormation(false); });
        button("btnStart", [this] { start(); });
        for (const auto& [part, shuffled] : shuffleBoxes) {
            // Flag and box are set together and so begin in step. A box cleared at an earlier
            // opening is ticked again.
            mDebug->config.*shuffled = true;
            auto& box = page_->part<CheckBox>(part);
            box.setChecked(true);
            box.changed.connect(scope(), [shuffled](bool on) { mDebug->config.*shuffled = on; });
        }
        refresh();
        if (mDebug->isRunning()) waitForNext();
    }

    void button(const char* part, std::function<void()> job) {
        page_->part<QVButton>(part).onClicked(std::move(job));
    }

    static void editFormation(bool isEnemy) {
        BaseScene& scene = gSceneMgr->getScene();
        if (scene.getView<FormationEditor>()) scene.removeView<FormationEditor>();  // of another formation
        openTool(FormationEditor{.mode = mDebug->type, .isEnemy = isEnemy});
    }

    void refresh() {
        // At most one of the two mode panels shows: with the fights on and PVP chosen it is "pvp",
        // with the fights off neither.
        const bool isOn = (*gDebug)[fighting], isPvp = mDebug->type == DebugMgr::PVP;
        page_->part<QVButton>("btnFight").setText(Finished{isOn ? "开" : "关"});
        page_->part<QVButton>("btnMode").setText(Finished{isPvp ? "PVP" : "PVE"});
        page_->part<Label>("count").setText(Finished{text::of("次数：", mDebug->loop)});
        page_->part("mode").setVisible(isOn);
        page_->part("pvp").setVisible(isOn && isPvp);
        page_->part("pve").setVisible(isOn && !isPvp);
    }

    void allowBattles(bool on) {
        gDebug->set(fighting, on);
        if (!on) stopWaiting();
        refresh();
    }

    void start() {
        stopWaiting();
        mDebug->setBarrier(page_->part<TextField>("stages").text());
        // An empty field keeps the present count. Text that is no whole number counts as 0, and so
        // does a negative number.
        if (const std::string loop = page_->part<TextField>("loop").text(); !loop.empty())
            mDebug->loop = std::max<std::int64_t>(text::toWhole(loop).value_or(0), 0);
        refresh();
        mDebug->startBattle();
    }

    // --- The count-down to the next battle

    void waitForNext() {
        constexpr int seconds = 3;
        count_ = page_->part("waiting").add(createLabel({.text = Finished{text::of(seconds)},
                                                         .size = 48,
                                                         .color = QVColor::white,
                                                         .align = Align::Centre}));
        count_->setName("secondsLeft");
        // The label starts at 3. A tick with counts left redraws the number, and the one with 0
        // left clears the label and begins the battle.
        gTimer->start(timer, {.count = seconds}, scope(), [this](const Timer::Tick& tick) {
            if (tick.counts > 0) return showCount(int(tick.counts));
            stopWaiting();
            mDebug->startBattle();
        });
    }

    void showCount(int left) {
        constexpr float rest = 0.5f, growth = 0.3f, size = 15;
        count_->setText(Finished{text::of(left)});
        // The animation of the number before has left the label 15 times as large and invisible,
        // so both are put back first. Rest and growth take 0.8 seconds together.
        count_->setScale({1, 1});
        count_->setOpacity(255);
        count_->run(act::sequence(
            {act::wait(rest), act::together({act::scaleTo(growth, size), act::fadeOut(growth)})}));
    }

    // May be called with no count-down under way: the label is removed only while the weak handle
    // still holds one.
    void stopWaiting() {
        gTimer->stop(timer);
        if (count_) count_->remove();
    }

    Layout* page_ = nullptr;
    Weak<Label> count_;
};

const ViewRow<DebugMainView> row{"app.battle.debug.DebugMainView", BattleTestConsole{}};

}  // namespace
