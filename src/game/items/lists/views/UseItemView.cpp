/*
 * Shows the items of one kind under the header that suits the request, and keeps both up to date
 * while the view is open. Changes of the bag and of the lord's fields end in one delayed refresh,
 * which builds the offers anew from current counts and prices. A tap on an offer goes to flow_,
 * whose signals come back to close the view or to hold it open for a while. A work's timer is
 * watched separately and closes the view when it runs out.
 */
#include "game/items/lists/views/UseItemView.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListOrders.h"
#include "game/items/lists/ItemOffers.h"
#include "game/items/lists/views/CountDownBar.h"
#include "game/items/lists/views/ItemOfferRow.h"
#include "game/lord/LordTables.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ItemSellTable.h"
#include "ui/icons/ItemTexts.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

namespace {

const ViewRow<UseItemView> row{
    "app.city.view.UseItemView",
    UseItemOfType{.showKind = UseItemOfType::UnderStamina, .item_type = ITEM_TYPE::PW}};

constexpr float flightTime = 1;
/// The count-down is read this often instead of listened to: a work that items end loses its timer without
/// a last tick.
constexpr float lookInterval = 0.1f;

/// The lists of speed-ups and potions give a description its figure in minutes or hours.
Finished describe(const std::string& id, ITEM_TYPE listed) {
    using enum ITEM_TYPE;
    if (listed != SPDS && listed != SPDR && listed != SPDB && listed != SPD && listed != PW)
        return describeItem(id);
    // Divides until the figure is at most 60: 7200 becomes 120 and then 2, while 3600 stops at 60.
    double figure = item::getFirstEffect(id);
    while (figure > 60) figure /= 60;
    return _T(items[id].describe, figure);
}

}  // namespace

// flow_ keeps a reference to asked_, so it gets the member and not the moved-from parameter, and
// asked_ has to stay declared before flow_.
UseItemView::UseItemView(UseItemOfType asked)
    : QVCommonFrame({.title = "word_useItems"}), asked_(std::move(asked)), flow_(asked_) {}

// The end of the flow and the end of the count-down call the base method directly, so this hold
// doesn't stop them.
void UseItemView::onClose() {
    if (!isHeldOpen_) QVCommonFrame::onClose();
}

void UseItemView::createBase() {
    flow_.finished.connect(scope(), [this] { QVCommonFrame::onClose(); });
    flow_.gainShown.connect(scope(), [this] {
        isHeldOpen_ = true;
        after(flightTime, [this] { isHeldOpen_ = false; });
    });

    page_ = &content().add(Layout::load("useItemView.layout"));
    // A count-down without a timer has nothing to show, so its header stays hidden and doesn't
    // count as a header for the list either.
    const std::pair<const char*, bool> headers[] = {
        {"effect", asked_.showKind == UseItemOfType::UnderResource},
        {"countDown", asked_.showKind == UseItemOfType::UnderCountDown && !asked_.work.timer_id.empty()},
        {"stamina", asked_.showKind == UseItemOfType::UnderStamina}};
    for (const auto& [name, isShown] : headers) page_->part(name).setVisible(isShown);
    list_ = &addOfferList(content(),
                          std::ranges::any_of(headers, [](const auto& header) { return header.second; }));

    // Filled whether or not the line is visible; without a resource the picture falls back to that
    // of "W".
    page_->part<Sprite>("effect.icon")
        .setPicture((asked_.needRes.empty() ? "W" : asked_.needRes) + "_28_28.png");
    page_->part<Label>("effect.figure").setText(_N(asked_.needResNum));
    page_->part<LayoutBox>("effect").layOut();
    auto& help = page_->part<QVButton>("btnHelp");
    help.onClicked([&help] {
        const Finished lines{
            text::of(_T("pB_tips1", getDailyPotionLimit()), "\n", _T("pB_tips2"), "\n", _T("pB_tips3"))};
        gTips->show({.data = LabelTips{.label = lines}, .obj = help, .isButton = true});
    });

    // One use can change the bag and both fields. Each change calls this, and refreshSoon makes a
    // single refresh of them.
    const auto changed = [this](const auto&, const auto&) { refreshSoon(); };
    UserItemMgr::bag().bindUpdate(scope(), changed);
    for (const char* field : {"power", "use_power_potion"}) lordInfo().bind(scope(), field, changed);
    refresh();
    setTimer();
}

// The result of the first show() is ignored, so even a timer that has already run out closes the
// view only at the first look, after createBase is done. The captured reference to the timer's id
// holds because asked_ is a const member. A timer given with another kind of header closes the
// view too, though its bar is hidden.
void UseItemView::setTimer() {
    if (asked_.work.timer_id.empty()) return;
    const auto show = [this, &timer = asked_.work.timer_id] {
        const double left = gTimer->getCountDown(timer);
        showCountDown(page_->part<QVProgressBar>("countDown"), left, gTimer->getTotalCount(timer));
        return left > 0;
    };
    show();
    every(lookInterval, [this, show] {
        if (!show()) QVCommonFrame::onClose();
    });
}

void UseItemView::refreshSoon() {
    if (!std::exchange(isDue_, true)) after(0, [this] { refresh(); });
}

void UseItemView::refresh() {
    // Cleared first, so that a change during the refresh can order another one.
    isDue_ = false;
    if (asked_.showKind == UseItemOfType::UnderStamina) showStamina();
    createItem();
}

void UseItemView::showStamina() {
    const LordStamina& stamina = gLordMgr->stamina;
    // With a limit of 5 and 2 potions used this shows 3/5 in green. From 5 used on it stays at 0/5
    // in red, as the difference is kept from going below 0.
    const int limit = getDailyPotionLimit(), left = std::max(0, limit - stamina.getLordUsePowerPotionNum());
    auto& purchases = page_->part<Label>("purchases");
    purchases.setText(Finished{text::of(_TC("purchase_today"), " ", left, "/", limit)});
    purchases.setColor(left > 0 ? QVColor::green : QVColor::red);
    page_->part<Label>("powerCaption").setText(_TC("word_currentManual"));
    page_->part<Label>("power").setText(
        Finished{text::of(stamina.getLordPower(), "/", lordStamina["PW"].power_restore)});
    page_->part<LayoutBox>("powerLine").layOut();
}

// The daily potion's price is asked for whenever its row is made, which is why a change of
// "use_power_potion" has to lead here.
void UseItemView::createItem() {
    showOffers(*list_, offeredItems(asked_.item_type, useItemOffers), [this](const std::string& id) {
        return std::make_unique<ItemOfferRow>(
            ItemOffer{.id = id,
                      .description = describe(id, asked_.item_type),
                      .buyCaption = "prison_8",
                      .price = id == dailyPotion ? UseItemFlow::nextPotionPrice() : itemSell[id].D_purchase,
                      .picked = [this, id](bool isHeld) { flow_.btnUseItemFun(id, isHeld); }});
    });
}
