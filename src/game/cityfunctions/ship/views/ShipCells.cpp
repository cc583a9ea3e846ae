/*
 * Makes the cell for one good of the ship. Ordinary goods are paid with a resource and bought
 * through the ship's proxy; packages are bought for real money through the charge manager. Both
 * kinds start from createCell, which fills in icon, name, stars and lock, and then get their own
 * price and button. The handlers keep copies of ids and amounts, because the command may replace
 * its list while the cell is still on the screen.
 */
#include "game/cityfunctions/ship/views/ShipCells.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/city/Costs.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/ship/ShipTable.h"
#include "game/shop/PaymentTable.h"
#include "game/shop/payment/ChargeMgr.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/icons/QVIcons.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

using Good = HShipCommand::Good;

// Exactly one of the two pictures is visible.
void showLock(const Layout& page, bool isLocked) {
    page.part("lock").setVisible(!isLocked);
    page.part("light_lock").setVisible(isLocked);
}

// The wish is the opposite of the state in the command, which changes only with the reply. The
// picture turns at once, before that reply; after a refusal the command sends an update for the
// screen.
void toggleLock(const Layout& page, int id) {
    const bool locks = !_GPHC<HShipCommand>()->isLocked(id);
    const auto& proxy = *_GPHP<HShipProxy>();
    locks ? proxy.requestLockItem(id) : proxy.requestUnlockItem(id);
    showLock(page, locks);
    _GSN(PLAY_DEFAULT_MUSIC{});
}

// What an ordinary good and a package fill in differently.
struct Offer {
    const char* layout;
    std::string item;
    double count = 1;
    int star = 0;
};

/// All that both kinds of goods have.
std::unique_ptr<Layout> createCell(const Good& good, const Offer& offer) {
    auto page = Layout::load(offer.layout);
    page->setName(text::of("good", good.id));
    page->part("icon")
        .add(createIcon({.id = offer.item, .num = offer.count}, {.tips = ShowTips{}}))
        .align(anchor::centre, {});
    page->part<Label>("name").setText(item::getNameById(offer.item));
    // An offer with 3 stars shows star1 to star3 and hides star4 and star5; with 0 all five are
    // hidden.
    for (int star = 1; star <= 5; ++star) page->part(text::of("star", star)).setVisible(star <= offer.star);

    // A bought good can be neither bought again nor locked. One without a state equals neither
    // Bought nor Locked, so it is on sale and shown unlocked.
    const bool isBought = good.state == HShipCommand::Bought;
    page->part<QVButton>("buyBtn").setEnabled(!isBought);
    page->part("lockArea").setVisible(!isBought);
    showLock(*page, good.state == HShipCommand::Locked);
    // The lock area is part of the page that its handler refers to, so the handler needs no
    // ownership of it.
    page->part("lockArea").onTap([&page = *page, id = good.id] { toggleLock(page, id); });
    return page;
}

/// Leads to the items that hold the resource.
void offerResource(const Node& cell, const std::string& code, double amount) {
    const Finished name = _T("word_" + code);
    createMsgBox(cell.scope(),
                 {.text = _T("mail_function_364", name),
                  .titleName = _T("mail_function_365", name),
                  .zorder = SceneMgr::MAXIMUM_LEVEL},
                 [code, amount](const MsgBoxAnswer& answer) {
                     answer.close();
                     openLackResView(code, amount);
                 });
}

// Takes the first entry of exchange and of consume without a check, so both must have one;
// createShipCell makes sure of that. Further entries are not shown in the cell.
std::unique_ptr<Node> createOrdinary(const Good& good, const ShipRow& row) {
    const auto& [item, count] = row.exchange.front();
    const auto& [code, amount] = row.consume.front();
    auto page = createCell(good, {"normal_item_cell.layout", item, count, row.star});
    page->part<Sprite>("resIcon").setPicture(code + "_28_28.png");
    auto& price = page->part<Label>("resNumLabel");
    price.setText(Finished{text::of(amount)});
    // The colour is settled when the cell is made and doesn't follow later changes of the player's
    // stock.
    if (!gUser->checkItem(code, amount)) price.setColor(QVColor::red);

    auto& button = page->part<QVButton>("buyBtn");
    button.setText(good.state == HShipCommand::Bought ? "ship_function_3" : "ship_function_2");
    button.onClicked([&cell = *page, id = good.id, code, amount] {
        _GSN(PLAY_DEFAULT_MUSIC{});
        // Checked again at the tap, as the stock may have changed since the cell was made. If it
        // falls short, the player is led to the resource and no purchase is requested.
        if (!gUser->checkItem(code, amount)) return offerResource(cell, code, amount);
        _GPHP<HShipProxy>()->requestBuyItem(id);
    });
    return page;
}

// Packages share one icon and a count of 1; the reward button opens the view for the good's id.
std::unique_ptr<Node> createPackage(const Good& good, const PaymentRow& package) {
    auto page = createCell(good, {"special_item_cell.layout", "SURPRISE", 1, package.star});
    auto& button = page->part<QVButton>("buyBtn");
    button.setText(Finished{package.shownPrice()});
    // The store is given the Android_id, one of the two names by which HShipCommand::sells knows
    // the package again once the payment has succeeded.
    button.onClicked([product = package.Android_id] {
        gChargeMgr->buyItem(product, 0);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    page->part<QVButton>("rewardBtn").onClicked([id = good.id] {
        _GSN(SHOW_SPECIAL_REWARD_VIEW{id});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    return page;
}

}  // namespace

std::unique_ptr<Node> createShipCell(const Good& good) {
    const std::string id = std::to_string(good.id);
    // The kind decides which table the id belongs to, so the same number can mean a package in one
    // and an ordinary good in the other.
    if (good.isSpecial) {
        if (const PaymentRow* package = getPaymentConfig().find(id)) return createPackage(good, *package);
    } else if (const ShipRow* row = shipGoods.find(id);
               row && !row->exchange.empty() && !row->consume.empty()) {
        return createOrdinary(good, *row);
    }
    // Reached when the id is not in its table, or when an ordinary good lacks a gain or a price.
    // The caller gets a null pointer and has to check for it.
    log::warn("the ship offers the unknown good ", id);
    return nullptr;
}
