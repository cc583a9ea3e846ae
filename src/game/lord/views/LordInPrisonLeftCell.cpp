/*
 * Shows a captured or dead lord from the jail record and offers ransom, poison or revival. The
 * constructor sets up the name, the buttons' actions and the figure. The rest goes through
 * refresh(), called for "refershUIIndex" and once a second, which first shows or hides the ways
 * out and then writes the time. The buttons don't touch this display themselves; it follows the
 * lord's data. When the time is over, updateTime() asks for fresh data.
 */
#include "game/lord/views/LordInPrisonLeftCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/city/Costs.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/FashionCell.h"
#include "game/lord/views/LordLabels.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <cmath>

namespace {

HLordCommand& lord() { return *_GPHC<HLordCommand>(); }
HLordProxy& requests() { return *_GPHP<HLordProxy>(); }
bool isDead() { return lord().getLordState() == LordState::LORD_STATE_DIED; }
bool isInPrison() { return lord().getLordState() == LordState::LORD_STATE_PRISON; }

/// What the count-down leads to, with a blank behind it.
std::string captionOf(const LordJailDataStruct& jail) {
    if (isDead()) return _T("prison_9").text + " ";
    return isInPrison() ? _T(text::of("prison_state_", int(jail.state))).text + " " : "";
}

}  // namespace

LordInPrisonLeftCell::LordInPrisonLeftCell() : page_(add(Layout::load("prisonLordNode.layout"))) {
    setName("prisonLeft");
    page_.setAnchor(anchor::centre);
    page_.part<Label>("lordName").setText(lordNameLine());
    bindButtons();
    createFigure();
    lord().getBindData().bind(scope(), "refershUIIndex", [this](const auto&, const Data&) { refresh(); });
    every(1, [this] { refresh(); });
}

void LordInPrisonLeftCell::bindButtons() {
    page_.part<QVButton>("btnPoison").onClicked([] { gItemMgr->useAllItems("POISON", 1); });
    page_.part<QVButton>("btnPay").onClicked([this] { payRansom(); });
    page_.part<QVButton>("btnFreeRevive").onClicked([] { requests().requestPrisonResurrection(true); });
    page_.part<QVButton>("btnReviveNow").onClicked([] { requests().requestPrisonResurrection(false); });
}

// The choice between the figure and a grey portrait is made once. A prisoner who dies needs a new
// cell, which LordMainView makes when it rebuilds its left side.
void LordInPrisonLeftCell::createFigure() {
    page_.part("lock").setVisible(!isDead());
    if (!isDead()) {
        page_.part("figure").make<FashionCell>(FashionCell::ofPlayer());
        return;
    }
    constexpr int headsOfALook = 1000, looks = 3;  // 1001, 2001 and 3001 are those from which players choose
    // Whole division gives the look: 2001 becomes 2. The clamp turns 999 into 1 and 4001 into 3,
    // so the file name gets a number from 1 to 3.
    const int look = std::clamp(gLordMgr->getLordImageId() / headsOfALook, 1, looks);
    page_.part("portrait")
        .make<Sprite>(text::of("lord_player_image_", look, ".png"))
        .setShader(Shader::grey());
}

void LordInPrisonLeftCell::payRansom() {
    // Without a record the ransom counts as 0, and nothing is asked.
    const std::int64_t ransom = lord().getJailData() ? lord().getJailData()->ransom : 0;
    if (ransom <= 0) return;
    if (gUser->getItem("G") < ransom) {
        showMsg("msg_code_3");
        return openLackResView("G", ransom);
    }
    QVMsgBox* query = createMsgBox(scope(), {.text = _T("prison_36", ransom), .type = MsgBoxType::eQuery},
                                   [](const MsgBoxAnswer& answer) {
                                       if (answer.confirmed) requests().requestPrisonDeliverRansom();
                                       answer.close();
                                   });
    // A lord who is freed meanwhile has nothing to pay.
    onEvent([query = Weak<QVMsgBox>(query)](NodeEvent event) {
        // `query` is weak because the player may have answered and closed the box long before this
        // cell goes.
        if (event == NodeEvent::Cleanup && query) query->remove();
    });
}

void LordInPrisonLeftCell::refresh() {
    const auto& jail = lord().getJailData();
    if (!jail) return;
    refershLordStateUI(*jail);
    updateTime(*jail);
}

void LordInPrisonLeftCell::refershLordStateUI(const LordJailDataStruct& jail) {
    constexpr float besidePoison = -30, alone = -12;
    const bool isOver = getServerTime() >= jail.endTime;
    // A prisoner in the poison state is offered neither the ransom nor the poison button.
    const bool canLeave = isInPrison() && jail.state != JailState::JAIL_STATE_POISON;

    page_.part("ransom").setVisible(canLeave && jail.ransom > 0);
    page_.part<Label>("ransomValue").setText(Finished{text::of(jail.ransom)});
    page_.part("btnPoison").setVisible(canLeave);
    page_.part("btnFreeRevive").setVisible(isDead() && isOver);
    page_.part("btnReviveNow").setVisible(isDead() && !isOver);
    Node& loading = page_.part("loading");
    loading.setVisible(!(isDead() && isOver));
    // Moves aside to x = -30 when the poison button is shown and stands at -12 otherwise; y stays
    // as it was.
    loading.setPosition({canLeave ? besidePoison : alone, loading.position().y});
}

void LordInPrisonLeftCell::updateTime(const LordJailDataStruct& jail) {
    const double now = getServerTime(), span = jail.endTime - jail.startTime;
    const double left = std::max(std::floor(jail.endTime - now), 0.0);
    page_.part<Label>("countDown").setText(Finished{captionOf(jail) + getTimeString(left)});
    // Rounded down to whole percents: 75 of 200 seconds are 37.5, shown as 0.37. A record without
    // a span counts as full, which also avoids a division by zero.
    page_.part<Bar>("progress")
        .setShare(span > 0 ? float(std::floor(100 * (now - jail.startTime) / span) / 100) : 1);

    // refresh() comes here every second, so the end asked for is remembered and the request goes
    // out once. A record with another end allows the next one.
    if (now < jail.endTime || jail.uid.empty() || fetchedEnd_ == jail.endTime) return;
    fetchedEnd_ = jail.endTime;
    gLordMgr->getLordInfo(true);
}
