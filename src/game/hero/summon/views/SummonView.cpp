/*
 * Runs the summon screen: it checks the player's scrolls, asks for a draw, replaces the panels by
 * the card sequence and offers another go when the sequence has ended. Both ways to ask, a panel's
 * button and the again button, meet in `summon()`, which goes on to the cards or leaves the
 * caller's undo step in force. The type asked for last is kept, because the sequence, the price at
 * the end and the next go depend on it. Buttons go off before a request or a slide and are turned
 * on again by the callback that follows it.
 */
#include "base/Undo.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "core/player/NewDay.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/summon/SummonDraw.h"
#include "game/hero/summon/SummonRecord.h"
#include "game/hero/summon/views/SummonPanel.h"
#include "game/hero/summon/views/SummonSequence.h"
#include "game/hero/summon/views/SummonTopBar.h"
#include "game/hud/HudMessages.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

using SummonType = SummonRecord::Type;

constexpr float cameraSeconds = 0.05f;

void lookAtTavern(float seconds) {
    tell(LookAtPlace{.build_id = tavernId, .duration = seconds, .offset = {0, 80}});
}

/// False when the player is short of scrolls; he is then told where to get them.
bool checkScrolls(SummonType type) {
    const SummonRecord::Terms terms = SummonRecord::termsOf(type);
    if (terms.lacking == 0) return true;
    showMsg("msg_code_9");
    if (SummonRecord::bolTopSummon(type))
        _GSN(SHOW_BATCHBUYVIEW{.item_id = terms.scroll, .item_num = terms.lacking});
    else
        gCityMgr->openView(ItemAccess{.item = terms.scroll});
    return false;
}

}  // namespace

/// The tavern's screen over the greyed city: two panels that offer the summons, and the cards of a draw in
/// their place.
class SummonView : public BaseView {
    void init() override {
        setSize(engine().screen());
        // Claiming each touch keeps it from reaching the city beneath the screen.
        onTouch([](const Touch&) { return TouchAnswer::Claim; });
        page_ = &add(Layout::load("summonView.layout"));
        // The flag is also the index, so the normal panel is `panels_[0]` and the top one
        // `panels_[1]`.
        for (const bool isTop : {false, true})
            panels_[isTop] = &page_->make<SummonPanel>(isTop, [this](SummonType type) { onSummon(type); });
        sequence_ = &page_->make<SummonSequence>();
        sequence_->setName("sequence");
        sequence_->heroSeen.connect(scope(), [this] { onHeroSeen(); });
        sequence_->ended.connect(scope(), [this] { showEnd(); });
        bar_ = &page_->make<SummonTopBar>();
        bar_->closeButton().onClicked([this] { close(); });
        bar_->returnButton().onClicked([this] { changeViewBack(); });
        page_->part<QVButton>("btnAgain").onClicked([this] { reSummonHandler(); });
        // The summon buttons stay off until the request in `onEnter()` is answered.
        enableButtons(false);
        gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
            // The answer needs no handling here, since the panels read the terms again ten times a
            // second.
            gSummons->requestSummonView({scope(), [](const Data&) {}});
        });
    }

    bool covers() const override { return isVisible(); }

    void onEnter() override {
        // Kept so that `onExit()` can tell whether the scene in which the screen was opened is
        // still running.
        scene_ = gSceneMgr->getScene();
        lookAtTavern(cameraSeconds);
        // The main interface goes and the city turns grey only when the camera's move of 0.05
        // seconds is over.
        after(cameraSeconds, [] {
            _GSN(REMOVE_MAINUIVIEW{});
            tell(ShadeCity{ShadeCity::Shade::Grey});
        });
        BaseView::onEnter();
        gSummons->requestSummonView({scope(), [this](const Data&) { enableButtons(true); }});
    }

    /// However the screen goes, the city is left as it was found.
    void onExit() override {
        // When the scene itself is gone or no longer running, there is no city to restore, and the
        // messages are left out.
        if (scene_ && scene_->isRunning()) {
            sequence_->stopLightning();
            tell(ShadeCity{ShadeCity::Shade::None});
            _GSN(SHOW_MAINUIVIEW{});
        }
        BaseView::onExit();
    }

    void close() { gCityMgr->removeView<Summon>(); }

    void enableButtons(bool enabled) {
        for (SummonPanel* panel : panels_) panel->enableButtons(enabled);
    }

    // --- Asking

    void onSummon(SummonType type) {
        if (!checkScrolls(type)) return;
        // Read before the request goes out, because the summon may use up the free one.
        const bool isFree = SummonRecord::termsOf(type).isFree;
        enableButtons(false);
        // Only a refusal turns the buttons on here. After a draw they stay off until
        // `changeViewBack()` has brought the panels home.
        summon(type, [this] { enableButtons(true); });
        if (type == SummonType::One) tell(ClickSummonNormalFreeBtn{});
        if (type == SummonType::OneTop && isFree) tell(ClickSummonHighFreeBtn{});
    }

    void reSummonHandler() {
        // The test comes first, so a player short of scrolls keeps the cards and the end buttons
        // as they are.
        if (!checkScrolls(lastType_)) return;
        // The old cards must go before the next draw plays, as the sequence appends its cards to
        // those it has. If the request is refused, the bar and the again button come back but the
        // cards don't.
        sequence_->clear();
        hideEnd();
        summon(lastType_, [this] { showEnd(); });
    }

    void summon(SummonType type, std::function<void()> refused) {
        // Set before the request, because `changeViewToShow()` and `showEnd()` read it.
        lastType_ = type;
        const Undo wait(scope(), std::move(refused));
        const auto answered = [this, wait](std::shared_ptr<SummonDraw> draw) {
            // A null draw returns before `forget()`, which leaves the undo step in force; only a
            // real draw cancels it.
            if (!draw) return;
            wait.forget();
            changeViewToShow(std::move(draw));
        };
        gSummons->requestSummon(type, {scope(), answered});
    }

    // --- The result

    void changeViewToShow(std::shared_ptr<SummonDraw> draw) {
        for (SummonPanel* panel : panels_) panel->slideOut();
        // Needed for a draw asked for at a panel; for another go, `reSummonHandler()` has already
        // hidden the end.
        hideEnd();
        // The buttons are swapped here so that the bar comes back with the return button when the
        // cards are done.
        bar_->offerReturn(true);
        gControls->cancelRegisterControlID("btn_summon_close");
        sequence_->play(std::move(draw), SummonRecord::bolTopSummon(lastType_));
    }

    /// The tutorial goes on in the city after the first hero.
    void onHeroSeen() {
        // Once the tutorial is over, closing a hero's reveal changes nothing here, and the
        // sequence goes on with its next card.
        if (isGuideOver()) return;
        restoreCamera();
        close();
    }

    void hideEnd() {
        bar_->slideOut();
        page_->part("again").setVisible(false);
    }

    void showEnd() {
        const SummonRecord::Terms terms = SummonRecord::termsOf(lastType_);
        const bool isSingle = lastType_ == SummonType::One || lastType_ == SummonType::OneTop;
        page_->part<Label>("again.caption").setText(isSingle ? "pub_again" : "pub_tenTimes");
        showScrollPrice(page_->part("btnAgain.price"), terms);
        // The again button waits for the bar, so both choices, another go and the way back, open
        // at the same moment.
        bar_->slideIn([this] {
            page_->part("again").setVisible(true);
            gControls->registerControlID("btn_tavern_close", {bar_->returnButton()});
        });
    }

    void changeViewBack() {
        page_->part("again").setVisible(false);
        sequence_->clear();
        for (SummonPanel* panel : panels_) panel->slideIn();
        // The button that closes the tavern stands at the same place: a second tap must not reach it.
        bar_->returnButton().setIsEnabled(false);
        // The wait is as long as the panels' slide, so the close button and the summon buttons
        // come into use when the panels have reached their places.
        after(SummonPanel::slideSeconds, [this] {
            bar_->offerReturn(false);
            enableButtons(true);
            gControls->registerControlID("btn_summon_close", {bar_->closeButton()});
        });
        restoreCamera();
        tell(ShadeCity{ShadeCity::Shade::Grey});
    }

    static void restoreCamera() {
        lookAtTavern(0.2f);
        tell(ClearSavedPoint{});
    }

    // The pointers down to `bar_` are set in `init()` and lead to nodes that the view's tree
    // holds, so nothing here deletes them.
    Layout* page_ = nullptr;
    SummonPanel* panels_[2]{};  ///< normal and top
    SummonSequence* sequence_ = nullptr;
    SummonTopBar* bar_ = nullptr;
    Weak<Node> scene_;
    SummonType lastType_ = SummonType::One;
};

// The row pairs the view with the same message type that `close()` uses to remove it.
static const ViewRow<SummonView> row{"app.city.view.summon.SummonView", Summon{}};
