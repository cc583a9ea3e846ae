/*
 * Keeps the upper edge of the battle in step with the clock and turns taps on its buttons into
 * calls to the clock and the auto-fight switch. The constructor wires everything once; afterwards
 * events and callbacks call small methods that redraw parts of the layout. Whether the game is
 * paused by this bar is told by `overlay_` alone, which the button and the overlay itself both
 * change through `togglePause()`. The setup order matters, because the opponent's card is placed
 * by what the earlier steps have shown.
 */
#include "game/stage/views/screen/BattleTopBar.h"

#include "battle/BattleBase.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/BattleOffers.h"
#include "game/stage/ServerLevelTables.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/settings/BattleSettingMessages.h"
#include "game/stage/views/screen/BattleClock.h"
#include "game/stage/views/screen/BattlePauseView.h"
#include "game/stage/views/screen/BattlePlayerView.h"
#include "ui/effects/AnimationManager.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

BattleTopBar::BattleTopBar(const BattleStart& start, const battle::BattleBase& battle, BattleClock& clock)
    : battle_(battle), clock_(clock), page_(add(Layout::load("battleTopBar.layout"))) {
    const auto type = start.extInfo.battle_type;
    updateUI(battle::BATTLE_TIME_LIMIT);
    clock_.happened.connect(scope(), [this](const battle::BattleEvent& event) {
        if (const auto* ticked = event.as<battle::event::ClockTicked>()) updateUI(ticked->info.time);
    });
    // This signal carries no event, so the time is read from the battle itself.
    clock_.skipped.connect(scope(), [this] { updateUI(battle_.getUIInfo().time); });

    page_.part("drops").setVisible(!isPvp(type));
    showDrops(0, 0);
    if (!isPvp(type)) askForWorldLevel();

    page_.part<QVButton>("btnPause").onClicked([this] { togglePause(); });
    page_.part<QVButton>("btnSkip")
        .onClicked([] { gBattleMgr->setPressFastPass(true); })
        .setVisible(offersSkip(type));
    setUpAutoFight(start.autoFightLock);
    // Has to follow the setup of the skip button and of auto-fight: `showOpponent()` reads whether
    // the one is visible and how tall the title of the other is.
    if (isDuel(type)) showOpponent(start);
    if (SHOW_MEMORY_DISPLAY_BTN) showFps();
}

void BattleTopBar::updateUI(int secondsLeft) {
    // A negative rest is shown as zero.
    page_.part<Label>("timeLabel")
        .setText(Finished{getTimeString(std::max(secondsLeft, 0), TimeForm::Minutes)});
}

void BattleTopBar::showDrops(double gold, double items) {
    page_.part<Label>("goldLabel").setText(Finished{text::of(gold)});
    page_.part<Label>("rewardBoxLabel").setText(Finished{text::of(items)});
}

Vec2 BattleTopBar::goldPlace() const { return page_.part("spGold").screenPosition(); }
Vec2 BattleTopBar::boxPlace() const { return page_.part("rewardBox").screenPosition(); }

void BattleTopBar::togglePause() {
    engine().touches().restAfterTap();  // its second half would turn it back
    if (overlay_) {
        // `overlay_` is emptied before the removal, so `isButtonPaused()` already says no when the
        // clock resumes.
        std::exchange(overlay_, {})->remove();
        return clock_.resumeGame();
    }
    clock_.pauseGame(BattleClock::Pause::Masked);
    // Under the bar, whose buttons still work.
    overlay_ = add(std::make_unique<BattlePauseView>([this] { togglePause(); }), -1);
}

void BattleTopBar::removeQuit(bool keepAuto) {
    // These two go in either case; `keepAuto` decides only about auto-fight.
    for (const char* name : {"btnPause", "btnSkip"}) page_.part(name).setVisible(false);
    if (keepAuto) return;
    for (const char* name : {"btnAuto", "autoTitle"}) page_.part(name).setVisible(false);
}

// --- Auto-fight

QVButton& BattleTopBar::autoButton() const { return page_.part<QVButton>("btnAuto"); }

void BattleTopBar::setUpAutoFight(bool isLocked) {
    constexpr Vec2 dotsFromTitle{15, 8};
    // Comes before `showAutoFight()` at the end of this method, which reads the state of the
    // switch.
    gAutoFight->beginBattle(isLocked);
    QVButton& button = autoButton().onClicked([this] { toggleAutoFight(); });
    // A replay hides the button altogether, whereas a locked battle shows it disabled under a grey
    // lock.
    button.setVisible(!battle_.isReplay());
    button.setIsEnabled(!isLocked);
    auto& lock = page_.part<Sprite>("btnAuto.lock");
    lock.setShader(Shader::grey());
    lock.setVisible(isLocked);

    auto& title = page_.part<Sprite>("autoTitle");
    title.setPicture(engine().pictures().get("autoBattleTitle_" + gLanguage->getNowLang() + ".png",
                                             "autoBattleTitle_en.png"));
    engine().pictures().loadSheet("find_way_point");
    // The animation is a child of the title, so it appears and vanishes with it. Its place is
    // taken from the title's size, which is why the picture of the current language is set first.
    title.add(gAnimation->getPlayingAnimation("find_way_point"))
        .align(anchor::leftBottom, title.size().at(anchor::rightBottom) + dotsFromTitle);
    showAutoFight();
}

/// Switching it off casts the ready ultimates too.
void BattleTopBar::toggleAutoFight() {
    // In the arena a tap changes nothing, and `showAutoFight()` keeps the button lit there.
    if (battle_.isArena()) return;
    engine().touches().restAfterTap();  // its second half would turn it back
    gAutoFight->toggle();
    showAutoFight();
    clock_.autoBattle();
}

void BattleTopBar::showAutoFight() {
    // The arena lights the button whatever the switch says, but the title follows the switch
    // alone.
    autoButton().setIsSelected(gAutoFight->isOn() || battle_.isArena());
    page_.part("autoTitle").setVisible(gAutoFight->isOn());
}

// --- The bonus of a lord whose level lies far from the server's

void BattleTopBar::askForWorldLevel() {
    constexpr int forBattle = 2;
    // Lords below the unlock level ask nothing, so for them `showWorldLevel()` doesn't run.
    if (gLordMgr->getLordLv() < server_lv_rule::getUnlockLv()) return;
    gLordMgr->serverLevelAddition(forBattle, scope(), [this](int serverLv) { showWorldLevel(serverLv); });
}

void BattleTopBar::showWorldLevel(int serverLv) {
    // Only the distance counts: a lord of level 30 gets the same entry on a server of level 20 as
    // on one of 40, namely that for 10. A bonus of 0.07 then becomes 700 after rounding and 7
    // after the division.
    const double bonus = server_lv_bonus::getLordLvBonusDataByLv(std::abs(gLordMgr->getLordLv() - serverLv));
    // To hundredths of a percent: 0.07 * 100 is no whole number in a double.
    const std::string line =
        text::of(_T("word_experienceofLord"), "+", std::round(bonus * 10'000) / 100, "%");
    const LabelTips tips{Finished{text::of(_T("Pdegree_tips1"), ":", serverLv, "\n", line)}};
    page_.part("worldLevel").setVisible(true);
    page_.part<Label>("worldLevel.bonus").setText(Finished{line});
    // `tips` is captured by value because the tap comes long after this method has returned.
    page_.part("worldLevel.icon").onTap([this, tips] {
        gTips->show({tips, page_.part("worldLevel.ground")});
    });
}

// --- Seldom seen

void BattleTopBar::showOpponent(const BattleStart& start) {
    // The enemy has the other of the two positions: 2 if the player has 1, otherwise 1.
    const int enemyCamp = start.data.record.self_pos == 1 ? 2 : 1;
    constexpr float fromRight = 164, skipButton = 75;
    const BattleResult& given = start.data.given;
    Opponent opponent = Opponent::read(given.info["lord"][enemyCamp]);
    // A name given for that camp takes precedence over the one in the lord's data.
    if (given.names.contains(enemyCamp)) opponent.name = given.names.at(enemyCamp);
    // The card moves left to make room for the skip button: the margin is 164 without it and 164 +
    // 75 = 239 with it.
    const float margin = fromRight + (page_.part("btnSkip").isVisible() ? skipButton : 0);
    auto& card = make<BattlePlayerView>(std::move(opponent));
    card.align(anchor::rightTop, engine().screen().at(anchor::rightTop) - Vec2{margin, 0});

    Node& title = page_.part("autoTitle");
    // The title keeps its x and moves down until its height fits below the card: with the card's
    // lower edge at 500 and a title 40 high, y becomes 460.
    title.setPosition({title.position().x, card.box().y - title.size().height});  // the card has its place
}

void BattleTopBar::showFps() {
    auto& label = page_.part<Label>("fps");
    label.every(1, [&label] {
        engine().machine().phone.memoryFigures(label.scope(), [&label](int used, int, int) {
            // The rate is the inverse of a single frame's length, not an average over the second:
            // 0.02 seconds give 50 fps.
            label.setText(Finished{text::of(std::lround(1 / engine().frameLength()), " fps  ", used, " KB")});
        });
    });
    // This setting and the battle switch below both set the label's visibility, so the one that
    // changed last decides.
    gSystemSetting->bind<bool>(setting::debugShowView, scope(), [&label](bool on) { label.setVisible(on); });
    gEvent->addTaskListener<BATTLE_SETTING_EVENT>(
        scope(), [&label](const auto&) { label.setVisible(gBattleSetMgr->isOn(BattleSwitch::showFps)); });
}
