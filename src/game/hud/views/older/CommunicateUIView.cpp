/*
 * Builds the older main screen from its page, the player's panel, the entry bars and the chat
 * strip, and keeps the present main screen hidden meanwhile. init() makes the parts in the order
 * in which they need each other, and onRemove() brings the other screen back. Orders from outside
 * and folds of the bars arrive through handlers bound to the view's scope. Icons are not held here
 * but looked up by name in gCommunicateUIMgr.
 */
#include "game/hud/views/older/CommunicateUIView.h"

#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "game/campaign/CampaignMessages.h"
#include "game/chat/older/ChatMgr.h"
#include "game/formation/FormationDebugMessages.h"
#include "game/hud/OlderHudMessages.h"
#include "game/hud/views/HudButtons.h"
#include "game/hud/views/MainUIView.h"
#include "game/hud/views/older/ChatStrip.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/hud/views/older/EntryBars.h"
#include "game/hud/views/older/ItemUIView.h"
#include "game/hud/views/older/OlderPlayerPanel.h"
#include "game/task/TaskMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVBeautifulLabel.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

const ViewRow<CommunicateUIView> row{"app.communicateUI.CommunicateUIView", OlderMainUI{}};

void goToCamelot() {
    if (gTaskMgr->guideLine.isUnLockCamelot()) return showMsg("camelot_removed");
    gSceneMgr->getScene().openViewEx(DungeonMap{.bAutoOpen = !isGuideOver()});
}

}  // namespace

CommunicateUIView& CommunicateUIView::getInstance() { return gCommunicateUIMgr->createUIViewInstance(); }

void CommunicateUIView::init() {
    const auto* mainUI = gNotificationCenter->getUiViewByName<MainUIView>();
    // This is read before the message below goes out, since that may change the answer. onRemove()
    // uses it to bring back only a screen that was showing.
    hasHiddenMainUI_ = mainUI && mainUI->isShowUI();
    _GSN(REMOVE_MAINUIVIEW{});

    setSize(engine().screen());
    page_ = &add(Layout::load("olderMainUI.layout"));
    player_ = &make<OlderPlayerPanel>();
    // The keys are matched with the flags of the left bar's entries, whose action they replace.
    const EntryBars::Toggles toggles = {{"TASK", [this] { toggleTasks(); }},
                                        {"MARCH", [this] { showMarchQuickGuide(!areMarchesShown_); }}};
    // The strip's height is handed over as the inset, so that the top bars stay clear of the chat.
    bars_ = &make<EntryBars>(toggles, ChatStrip::height);
    // The signal is true when the bar goes, hence the negation: the guild hint leaves and returns
    // with the bar.
    bars_->bottomFolding.connect(scope(), [this](bool goes) { showRecommendGuild(!goes); });
    gChatMgr->open();
    make<ChatStrip>(gChatMgr->channels());

    bindButtons();
    refreshUIView();
    // The panels come after the bars, because placing the target gift asks bars_ whether the left
    // one is empty, and the guild hint needs an icon to point at.
    addPanels();
    gQuestions->obey<UpdateTopMenuBar>(scope(), [this](const auto&) { updateTopMenuBar(); });
    gQuestions->obey<ShowTaskQuickGuide>(scope(),
                                         [this](const auto& order) { showTaskQuickGuide(order.show); });
}

void CommunicateUIView::bindButtons() {
    page_->part<QVButton>("resIsland").onClicked([] { gSceneMgr->enterWorld(); });
    page_->part<QVButton>("battle")
        .onClicked([] { tell(EnterFormation{}); })
        .setVisible(BATTLE_TEMPORARY_ENTRY);
    auto& camelot = page_->part<QVButton>("camelot").onClicked(goToCamelot);
    camelot
        .make<QVBeautifulLabel>(
            BeautifulLabelOptions{.text = "word_CAMELOT_MB", .size = QVFont::qv_25, .outlineSize = 1})
        .align(anchor::top, {camelot.size().width / 2, -20});
}

void CommunicateUIView::onOpened() { UIViewHelp::checkOpenNoviceGift(); }

void CommunicateUIView::onEnter() {
    BaseView::onEnter();
    constexpr float margin = 50;
    Node& world = page_->part("resIsland");
    gControls->registerControlID("btn_menu_res_island",
                                 {.ctrl = world, .pos = world.screenPosition() + Vec2{0, margin}});

    auto& camelot = page_->part<QVButton>("camelot");
    const Rect area = camelot.getCenterRect();
    // The area is made square from the longer edge: 120 by 80 gives 120 + 50 = 170 on both sides.
    const float side = std::max(area.width, area.height) + margin;
    gControls->registerControlID("btn_camelot",
                                 {.ctrl = camelot, .pos = area.origin(), .size = Size{side, side}});
    // The same button is registered under a second id, without a place or size of its own.
    gControls->registerControlID("btn_menu_city_entry", {.ctrl = camelot});
}

void CommunicateUIView::onExit() {
    // The timer may be gone already when the view exits; the release is then left out as well.
    if (gTimer) {
        gTimer->stop("SAFE_TIME_TIMER");
        UIViewHelp::release();
    }
    BaseView::onExit();
}

/// The present main screen takes its tutorial targets back as it is built.
void CommunicateUIView::onRemove() {
    if (hasHiddenMainUI_) _GSN(SHOW_MAINUIVIEW{});
}

void CommunicateUIView::refreshUIView() { player_->bind(); }

void CommunicateUIView::setCurrentScene(int kind) {
    if (kind == 1 || kind == 3) player_->showMaterials(kind == 1);
    // Kind 3 has done its work by now, and kind 2 passes without touching the resources. Other
    // kinds change nothing at all.
    if (kind != 1 && kind != 2) return;
    using enum PushButton::State;
    // Each state has an image of its own, so all three are set; otherwise a press would bring the
    // former picture back.
    for (const auto state : {Normal, Pressed, Disabled})
        page_->part<QVButton>("resIsland").setImage(state, "lord_world_pic.png");
}

// --- Bars

ItemUIView* CommunicateUIView::getIcon(const std::string& name) const {
    const auto found = gCommunicateUIMgr->icons.find(name);
    // The map holds weak handles, so a name can still be listed when its icon is gone. Callers
    // must expect null in both cases.
    return found != gCommunicateUIMgr->icons.end() ? found->second.get() : nullptr;
}

void CommunicateUIView::updateTopMenuBar() {
    bars_->update("top");
    bars_->update("topMore");
}

void CommunicateUIView::updateLeftIcon() {
    bars_->update("left");
    // A refill can empty the left bar or put the first icon into it, which decides the gift's
    // slot.
    placeTargetGift();
}

void CommunicateUIView::addNewIcon() {
    bars_->update("bottom");
    updateLeftIcon();
    bars_->update("right");
    updateTopMenuBar();
}

void CommunicateUIView::toggleTasks() {
    // The flag starts as true, so the first tap hides the tasks. The icon's flag gets the opposite
    // value.
    areTasksShown_ = !areTasksShown_;
    showTaskQuickGuide(areTasksShown_);
    if (ItemUIView* icon = getIcon("task")) showFlagOn(icon->button(), !areTasksShown_);
}
