/*
 * Shows the lord's head and state, the player's numbers and the VIP sign, and opens the matching
 * screens on a tap. show fetches the data once and ties the labels, bars and the VIP sign to its
 * fields, so these follow later changes by themselves. The lord's state and the energy aren't
 * followed: show sets them once, and refershLordState and updateActionPower have to be called
 * again when they change.
 */
#include "game/hud/views/LordPanel.h"

#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/hud/views/PlayerGauges.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

namespace {

const LayoutKind<LordPanel> kind("lordPanel");

}  // namespace

// The page has to be added first, as the panel takes its size from it.
LordPanel::LordPanel() : page_(add(Layout::load("lordPanel.layout"))) { setSize(page_.size()); }

void LordPanel::show() {
    // Kept in members because showVip reads playerInfo_ again on later changes.
    playerInfo_ = orEmpty(gUser->getUserInfo());
    lordInfo_ = orEmpty(gUser->getModuleData("lordInfo"));

    followNumber(page_.part<Label>("power"), lordInfo_, "sword");
    followNumber(page_.part<Label>("level"), lordInfo_, "lv");
    followNumber(page_.part<Label>("diamonds"), playerInfo_["score"], "D");
    followStamina(page_.part<Bar>("stamina"), lordInfo_);
    // Time and level both redraw the whole sign, since its colour hangs on the one and its number
    // on the other.
    follow(scope(), playerInfo_, "vip_time", [this](const Data&) { showVip(); });
    follow(scope(), playerInfo_, "vip_lv", [this](const Data&) { showVip(); });

    page_.part("head").onTap([] { gSceneMgr->getScene().openView(LordMain{}); });
    page_.part("vip").onTap([] { gSceneMgr->getScene().openView(VipEntry{}); });
    page_.part("pay").onTap([] { _GSN(SHOW_PAYMENT_VIEW{}); });
    page_.part<QVButton>("btnPay").onClicked([] { _GSN(SHOW_PAYMENT_VIEW{}); });

    // Must come before refershLordState, which shows or hides this head.
    head_ = showLordHead(page_.part("head"), lordInfo_);
    refershLordState();
    updateActionPower();
}

void LordPanel::refershLordState() {
    const auto state = _GPHC<HLordCommand>()->getLordState();
    const bool isDead = state == LordState::LORD_STATE_DIED;
    // Death takes the head away, while prison leaves it in view and only adds its own sign. There
    // may be no head at all, hence the check.
    if (head_) head_->setVisible(!isDead);
    page_.part("dead").setVisible(isDead);
    page_.part("prison").setVisible(state == LordState::LORD_STATE_PRISON);
}

void LordPanel::updateActionPower() {
    // Without an answer the bar stays as it was. A limit of 0 or less shows a full bar, which also
    // avoids dividing by zero.
    if (const auto energy = ask(ActionPower{}))
        page_.part<Bar>("energy").setShare(energy->limit > 0 ? float(energy->power / energy->limit) : 1);
}

/// Grey while it isn't running.
void LordPanel::showVip() {
    const bool isOn = playerInfo_["vip_time"].number() > 0;
    Node& vip = page_.part("vip");
    // A null shader takes the grey off again when the VIP time starts to run.
    const auto look = isOn ? nullptr : Shader::grey();
    page_.part<Sprite>("vipGround").setShader(look);
    page_.part<Sprite>("vipIcon").setShader(look);

    // The number is built anew each time, as its look is chosen when it is created. The old one is
    // found by the name set below; without that name the numbers would pile up.
    if (Node* old = vip.child("vipLevel")) old->remove();
    constexpr int coloured = 5, grey = 6;
    auto& level =
        vip.add(createAtlasNum({.cfgId = isOn ? coloured : grey, .num = playerInfo_["vip_lv"].number()}));
    level.setName("vipLevel");
    // Placed where the layout has its vipLevelPlace and aligned at the left, so a longer number
    // grows to the right.
    level.align(anchor::left, page_.part("vipLevelPlace").position());
}
