/*
 * Lists the buff items and sends the order when the player uses or buys one. gain_list_ decides
 * which items are shown and for how long their buffs run, and first_ remembers which row is
 * highlighted. Changes of the bag or the diamonds rebuild the offers, while a message that a gain
 * has begun also stores the new times and brings that item to the top.
 */
#include "game/items/lists/views/older/MainBuildingGainView.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/tables/ItemTable.h"
#include "game/city/CityMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/views/ItemOfferRow.h"
#include "game/items/lists/views/older/GainItemLayout.h"
#include "game/shop/ItemSellTable.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Views.h"

#include <algorithm>
#include <tuple>

static const ViewRow<MainBuildingGainView> row{"app.city.view.MainBuildingGainView",
                                               MainBuildingGain{.firstIndex = "SG"}};

void MainBuildingGainView::createBase() {
    QVCommonBigFrame::createBase();
    setTitleLabel("word_mainCityGain");
    setCloseBtnFun([this] { onClose(); });
    list_ = &make<QVScrollList>(ScrollListOptions{.viewSize = {880, 510}, .stacked = true});
    list_->setPosition({-440, 235});
    // Adds the items without a known time; try_emplace leaves the times that came with the options
    // untouched.
    for (const ItemRow* item : item::getConfigByType(ITEM_TYPE::SG)) gain_list_.try_emplace(item->id);

    gQuestions->obey<GainBegan>(scope(), [this](const GainBegan& gain) { onUserItemHandler(gain); });
    const auto changed = [this](const std::string& code, const Data&) {
        if (code == "D" || gain_list_.contains(code)) refresh();
    };
    UserItemMgr::bag().bindUpdate(scope(), changed);
    gUser->getUserInfo()["score"].bindUpdate(scope(), changed);
    // The rows have to exist before setFirstIndex can highlight one and scroll to it.
    refresh();
    setFirstIndex(first_);
}

std::vector<std::string> MainBuildingGainView::combination() {
    std::vector<std::string> ids;
    for (const auto& [id, times] : gain_list_) ids.push_back(id);
    // false sorts before true, hence the negated first part. A running item of which none is held
    // comes before an idle one that is held. Items equal in all three parts keep the map's order
    // by id.
    std::ranges::stable_sort(ids, {}, [this](const std::string& id) {
        return std::tuple(!GainItemLayout::isRunning(gain_list_[id]), gItemMgr->getItemById(id) == 0,
                          items[id].sort);
    });
    return ids;
}

void MainBuildingGainView::refresh() {
    showOffers(*list_, combination(), [this](const std::string& id) {
        auto cell = std::make_unique<GainItemLayout>(id, gain_list_[id], [this, id] { btnUseItemFun(id); });
        // Rows made after setFirstIndex take their highlight from first_.
        cell->setHighlighted(id == first_);
        return cell;
    });
}

void MainBuildingGainView::setFirstIndex(const std::string& id) {
    first_ = id;
    for (const QVScrollList::Item& cell : list_->getAllBindItems())
        static_cast<GainItemLayout*>(cell.node)->setHighlighted(cell.key == id);
    if (list_->find(id)) list_->scrollToItem(id, QVScrollList::Place::Top);
}

// A held item is ordered at once. Otherwise the diamonds are checked first and the player is
// asked, and the order goes out only with the answer. It is copied into the handler, which runs
// after this method has returned.
void MainBuildingGainView::btnUseItemFun(const std::string& id) {
    const bool isHeld = gItemMgr->getItemById(id) > 0;
    if (!isHeld && !hasDiamonds(scope(), itemSell[id].D_purchase, [this] { onClose(); })) return;
    setFirstIndex({});
    const UseBuildingItem order{.item_id = id, .type = UseBuildingItem::CityBuff};
    if (isHeld) return void(tell(order));
    createMsgBox(scope(), {.text = "recharge_tips2", .prompt_key = _T("recharge_tips2_prompt_key").text},
                 [order](const MsgBoxAnswer& answer) {
                     tell(order);
                     answer.close();
                 });
}

void MainBuildingGainView::onUserItemHandler(const GainBegan& gain) {
    // Stored before the refresh, which sorts by these times and hands them to the new row.
    gain_list_[gain.item_id] = gain.times;
    refresh();
    setFirstIndex(gain.item_id);
}
