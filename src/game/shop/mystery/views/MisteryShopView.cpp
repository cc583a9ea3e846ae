/*
 * Shows the mystery shop as a grid of cards with a clock and a refresh button, hidden until the
 * first answer has come. Both load() and a paid refresh end in showGoods(), which replaces the
 * cards, the price and the state of the button. The scope offer_ covers a purchase of a refresh
 * that is still being asked about, and showGoods() ends it because its price belongs to the former
 * goods.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/shop/Purchase.h"
#include "game/shop/mystery/MisteryShopMgr.h"
#include "game/shop/stores/views/GoodsCard.h"
#include "game/shop/stores/views/GoodsClock.h"
#include "game/shop/stores/views/StorePages.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVButton.h"

/// Ten goods for diamonds or gold, others three times a day or for diamonds.
class MisteryShopView : public Node {
public:
    MisteryShopView() : page_(add(Layout::load("mysteryShop.layout"))) {
        setSize(page_.size());
        page_.setVisible(false);
        goods_ = &addListIn(page_.part("goods"), {3, 3});
        page_.part<QVButton>("btnRefresh").onClicked([this] { askToRefresh(); });
        load();
    }

private:
    void load() {
        gMisteryShopMgr->getShopView2(
            {scope(), [this](const MysteryStore& store) {
                 showGoods(store);
                 // The clock is started only here, not in showGoods(), because the answer to a
                 // refresh has 0 as its end_time and would spoil the running countdown.
                 clock_.start(page_.part<Label>("timeLeft"), store.end_time, {scope(), [this] { load(); }});
             }});
    }

    void showGoods(const MysteryStore& store) {
        offer_.end();
        page_.setVisible(true);
        goods_->initWithArray(store.list, [this](const MysteryGood& good) { return createCard(good); });
        // Kept for askToRefresh(), so that the player pays the price that is printed on the page.
        nextPrice_ = store.next_price;
        page_.part<Label>("refreshPrice").setText(Finished{text::of(nextPrice_)});
        auto& button = page_.part<QVButton>("btnRefresh");
        button.setText(refreshesLeftText(store.ref_times));
        button.setIsEnabled(store.ref_times > 0);
    }

    std::unique_ptr<Node> createCard(const MysteryGood& good) const {
        PurchaseTerms terms{.price = {{good.res_type, good.price}}};
        if (good.res_type == "D") terms.promptKey = "mys_buy_no_promt";
        // The store is only lent to the callback that shows it, so the handler keeps a copy of the
        // good for a later tap.
        auto card = createGoodsCard("mysteryGood.layout",
                                    {good.item, good.num, good.isBought(), terms,
                                     [good](const Scoped<>& sold) { gMisteryShopMgr->buyMys(good, sold); }});
        card->setName(text::of("good", good.index));
        auto& discount = card->part<Sprite>("discount");
        discount.setPicture(_S("discount_icon_%s_3.png"));
        discount.setVisible(good.discount == 1);
        return card;
    }

    void askToRefresh() {
        // Bound to offer_ rather than to the page: if the clock brings other goods while the
        // question is open, the purchase ends with them.
        purchase(offer_,
                 {.price = {{"D", nextPrice_}}, .promptKey = "mys_refresh_no_promt", .asksFirst = true},
                 [this] {
                     engine().touches().restAfterTap();  // its second half would pay again
                     // This uses the page's scope, since the refresh is already paid for and its
                     // answer must be shown even if offer_ has ended meanwhile.
                     gMisteryShopMgr->refreshStore(
                         {scope(), [this](const MysteryStore& store) { showGoods(store); }});
                 });
    }

    Layout& page_;
    QVScrollList* goods_ = nullptr;
    GoodsClock clock_;
    Scope offer_;           ///< until other goods come
    double nextPrice_ = 0;  ///< of a refresh
};

static const StorePageRow<MisteryShopView> row{"MESTERYSTORE"};
