// What the older main screen shows of other features, beside its bars.

#include "core/Edition.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "game/campaign/MisteryBoxMessages.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/gifts/targets/TargetGiftMgr.h"
#include "game/gifts/targets/views/TargetGiftView.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildRecommendMessages.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/guild/joining/views/GuildRecommendView.h"
#include "game/hud/views/LordSwordChangeEft.h"
#include "game/hud/views/PlayerGauges.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/hud/views/older/CommunicateUIView.h"
#include "game/hud/views/older/EntryBars.h"
#include "game/hud/views/older/FpsReadOut.h"
#include "game/hud/views/older/ItemUIView.h"
#include "game/hud/views/older/KingBoxPanel.h"
#include "game/hud/views/older/QuickMarchInfoView.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMessages.h"
#include "game/task/panel/views/QuickLeadTaskView.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

namespace {

bool isOwn(const std::string& uid) { return uid == gLordMgr->getLordUid(); }

// The root owns the guest and the caller gets only a weak handle. A maker that returned nothing
// gives an empty handle, which callers must test.
Weak<Node> addGuest(Node& root, std::unique_ptr<Node> guest) {
    return guest ? &root.add(std::move(guest)) : nullptr;
}

}  // namespace

void CommunicateUIView::addPanels() {
    if (isDeveloperBuild) make<FpsReadOut>().setPosition(page_->part("fpsPlace").position());
    addHelpAll();
    addRecommendGuild();
    addMysteryBox();
    addTargetGift();
    marches_ = &page_->part("marchPlace").make<QuickMarchInfoView>();
    addKingBoxUi();
    // The effect is put into getUIView() as it is when the message comes, so a later setUIView()
    // counts.
    gEvent->addTaskListener<HISTORY_SWORD_UP>(scope(), [this](const HISTORY_SWORD_UP& rise) {
        constexpr float height = 170;
        LordSwordChangeEft::showRecord(getUIView(), rise.sword, height);
    });
}

void CommunicateUIView::addMiniChat() {
    BaseScene& scene = gSceneMgr->getScene();
    // A scene that has the bar already doesn't get a second one.
    if (!scene.getView<ChatMiniBar>()) scene.openView(ChatMiniBar{});
}

// --- Tasks and marches

void CommunicateUIView::onOpenTaskBtn() {
    // The handle is weak, so it blocks a second panel only while the first exists; after that a
    // new one can be made.
    if (taskPanel_) return;
    taskPanel_ = addGuest(getUIView(), newQuickLeadTaskView());
    if (taskPanel_) taskPanel_->setPosition(page_->part("taskPlace").position());
}

void CommunicateUIView::showTaskQuickGuide(bool show) {
    if (taskPanel_) tell(PopQuickLeadTaskView{show});
}

void CommunicateUIView::showMarchQuickGuide(bool show) {
    // The flag is kept even before marches_ is made, since the MARCH toggle of init() works by
    // negating it.
    areMarchesShown_ = show;
    if (marches_) marches_->showPop(show);
}

// --- Two buttons that share their places

void CommunicateUIView::addHelpAll() {
    page_->part<QVButton>("helpAll").onClicked([this] {
        // The answer may come after this screen has closed, so the callback holds a weak handle.
        // The message goes out either way, for other listeners.
        gGuildMgr->help.helpAll([view = Weak<CommunicateUIView>(*this)](bool hasHelped) {
            if (!hasHelped) return;
            if (view) view->showHelpAll(false);
            tell(ShowHelpAllBtn{false});
        });
    });
    // The entries are keyed by the asker's uid. The player's own request doesn't count, so a list
    // with nobody but him leaves the button hidden.
    const auto askers = gUser->getModuleData("guildInfo")["assistInfo"]["help_list"].entries();
    showHelpAll(std::ranges::any_of(askers, [](const auto& asker) { return !isOwn(asker.first); }));
    gEvent->addTaskListener<HAVEHELPALL>(scope(), [this](const auto&) { showHelpAll(false); });
    gEvent->addTaskListener<GuildAskHelp>(scope(), [this](const GuildAskHelp& asker) {
        if (!isOwn(asker.uid)) showHelpAll(true);
    });
}

void CommunicateUIView::showHelpAll(bool shown) {
    page_->part("helpAll").setVisible(shown);
    // The mystery box moves up into the place of a hidden help button, so each change here must
    // place it again.
    resertThreeFunPos();
}

void CommunicateUIView::addMysteryBox() {
    // In other scenes the button is neither bound nor followed.
    if (!UIViewHelp::bolOnScenes({SceneId::CityScene})) return;
    auto& button = page_->part<QVButton>("mysterybox");
    button.onClicked([] { gSceneMgr->getScene().openView(MysteryboxHelp{}); });
    page_->part("mysteryGlow").run(act::forever(act::sequence({act::scaleTo(1, 1.2f), act::scaleTo(1, 1)})));
    // The listener keeps a plain reference to the button. That holds because it is bound to this
    // view's scope and the button belongs to the view's page.
    const auto show = [&button](const auto&...) {
        button.setVisible(!gMisteryBoxMgr->getListData().empty());
    };
    // The first call is made by hand, for the listener hears only of later changes.
    show();
    gEvent->addTaskListener<MisteryBoxesChanged>(scope(), show);
}

void CommunicateUIView::resertThreeFunPos() {
    // With the help button visible the box stands in slot2, otherwise in slot1.
    const char* slot = page_->part("helpAll").isVisible() ? "slot2" : "slot1";
    page_->part("mysterybox").setPosition(page_->part(slot).position());
}

// --- A guild for who has none

void CommunicateUIView::addRecommendGuild() {
    constexpr int fromLevel = 20;
    // The method runs again from its own listener, so the earlier one is dropped first; otherwise
    // listeners would pile up. A lord of level 18 waits, waits anew at 19 and goes on at 20.
    untilGuildLevel_.end();
    if (gLordMgr->getLordLv() < fromLevel) {
        gEvent->addTaskListener<LORD_LVUP>(untilGuildLevel_, [this](const auto&) { addRecommendGuild(); });
        return;
    }
    // The exchange must stay last: it sets the flag that allows one hint per login, and it is
    // reached only when the other conditions hold. Moved forward, it would use up the hint for a
    // player who may not see it yet.
    if (!functions::bolUnlockByLordLv("UNION") ||
        gUser->getModuleData("guildInfo")["isMember"].whole() == 1 ||
        !gUser->getModuleData("actorInfo").has("recommend_group") ||
        std::exchange(gCommunicateUIMgr->HAS_SHOW_RECOMMEND_GUILD, true))
        return;
    const ItemUIView* icon = getIcon("union");
    if (icon) recommendedGuild_ = addGuest(getUIView(), newGuildRecommendView());
    if (!recommendedGuild_) return;
    // While the more panel is folded, the icon lies below the screen's edge.
    Vec2 tip = icon->toScreen(icon->size().at(anchor::top));
    // Heights grow upwards, so the maximum lifts a tip that is too low: one at -60 with the lowest
    // place at 90 becomes 90.
    tip.y = std::max(tip.y, page_->part("lowestGuildPlace").screenPosition().y);
    // The tip is in screen coordinates and has to be turned into those of the node that holds the
    // panel.
    recommendedGuild_->align(anchor::bottom, getUIView().fromScreen(tip));
    isGuildShown_ = true;
}

void CommunicateUIView::showRecommendGuild(bool show) {
    // The message goes out only when the state changes; asking twice for the same does nothing.
    if (recommendedGuild_ && std::exchange(isGuildShown_, show) != show) tell(ShowGuildRecommendView{show});
}

// --- Gifts

void CommunicateUIView::addTargetGift() {
    if (!OPEN_TARGET_GIFT || !UIViewHelp::bolOnScenes({SceneId::CityScene, SceneId::MiniCamelotScene}))
        return;
    follow(scope(), gTargetGiftMgr->data(), "cur_id", [this](const Data& target) {
        // Without a current target, which includes the id -1, the panel is left as it is.
        if (!target || target.whole() == -1) return;
        const bool isOver = gTargetGiftMgr->bolTargetFinish();
        // A finished target takes its panel away, and an unfinished one gets a panel only if there
        // is none. Moving from one unfinished target to the next thus keeps the same panel.
        if (isOver && targetGift_) targetGift_->remove();
        if (!isOver && !targetGift_) targetGift_ = addGuest(getUIView(), newTargetGiftView());
        placeTargetGift();
    });
}

void CommunicateUIView::placeTargetGift() {
    // The place depends on whether the left bar has icons, so it must be worked out again after
    // that bar is refilled, as updateLeftIcon() does.
    const char* slot = bars_->isEmpty("left") ? "target_gift_1" : "target_gift_2";
    if (targetGift_) targetGift_->align(anchor::centre, page_->part(slot).position());
}

void CommunicateUIView::addKingBoxUi() {
    const auto state = UIViewHelp::checkKingBoxState();
    // No panel is made without a state or when its time has run out.
    if (state && state->seconds > 0) page_->part("kingBoxPlace").make<KingBoxPanel>(*state);
}
