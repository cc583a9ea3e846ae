/*
 * Draws the offers that `gDailyShopMgr` holds and hands taps to the methods that a derived page
 * overrides. Each `changed` of the manager rebuilds the cards and updates the clock and the
 * refresh button, while news from the bag redraws only the purse. The derived class has to start
 * the first drawing or request itself.
 */
#include "game/shop/daily/views/DailyPage.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Touches.h"
#include "engine/text/RichText.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/stores/views/GoodsCard.h"
#include "ui/widgets/QVButton.h"

// `showGoods` is not called here: it uses the virtual `termsOf` and `refreshCaption`, which during
// this constructor would still be those of `DailyPage`.
DailyPage::DailyPage(const char* layout) : page_(add(Layout::load(layout))) {
    setSize(page_.size());
    page_.part<QVButton>("btnRefresh").onClicked([this] {
        tapped();
        engine().touches().restAfterTap();  // its second half would pay again
        refreshStore();
    });
    // A layout may lack either button, so each is looked up before it is connected.
    for (const char* add : {"btnAddD", "btnAddFS3"})
        if (page_.find(add))
            page_.part<QVButton>(add).onClicked([this] {
                tapped();
                topUp();
            });
    gDailyShopMgr->changed.connect(scope(), [this] { showGoods(); });
    UserItemMgr::followAll(scope(), [this] { showPurse(); });
    showPurse();
}

void DailyPage::showPurse() {
    for (const char* code : {"D", "FS3"})
        if (const std::string name = text::of("count", code); page_.find(name))
            page_.part<Label>(name).setText(_N(gUser->getItem(code)));
}

void DailyPage::showGoods() {
    const auto& shop = gDailyShopMgr->shop();
    page_.part("offer").setVisible(shop.has_value());
    if (!shop) return;
    Node& goods = page_.part("goods");
    goods.removeChildren();
    for (const DailyOffer& offer : gDailyShopMgr->offers()) {
        constexpr float across = 289, up = 191;
        // A good at place 2 stands at x 578, its offer for diamonds alone at y 191 and the one
        // with coins at 0.
        goods.add(createCard(offer))
            .setPosition({across * float(offer.place), offer.buy_type == Daily_Shop_Buy::Diamonds ? up : 0});
    }
    // The answer to this request goes to `take`, whose `changed` leads back here and starts the
    // clock with the new time.
    clock_.start(page_.part<Label>("timeLeft"), shop->next_ref_time,
                 {scope(), [] { gDailyShopMgr->getShopView(); }});
    const int left = gDailyShopMgr->refreshesLeft();
    auto& refresh = page_.part<QVButton>("btnRefresh");
    refresh.setText(refreshCaption(left));
    refresh.setIsEnabled(left > 0);
}

Finished DailyPage::refreshCaption(int left) const { return refreshesLeftText(left); }

PurchaseTerms DailyPage::termsOf(const DailyOffer& offer) const {
    PurchaseTerms terms{.price = offer.price()};
    // For one currency the usual question will do, as it shows the first price. For two, such as
    // 50 D and 20 FS3, the text has to name both amounts.
    if (terms.price.size() < 2) return terms;
    terms.question = _T("fashion_buy_tips2", terms.price[0].second, terms.price[1].second);
    terms.okText = "word_ok";
    return terms;
}

std::unique_ptr<Node> DailyPage::createCard(const DailyOffer& offer) {
    // The offer is captured by value, since the list it came from is gone once `showGoods`
    // returns.
    auto card = createGoodsCard("daily_shop_item_cell.layout",
                                {offer.good().item, double(offer.good().num), offer.isSold, termsOf(offer),
                                 [this, offer](const Scoped<>&) { buy(offer); }});
    card->setName(text::of("offer", offer.id, "_", offer.buy_type));
    card->part<QVButton>("btnBuy").clicked.connect(card->scope(), [this](const auto&) { tapped(); });
    auto& discount =
        card->part("discount").make<RichText>(RichTextOptions{.size = 20, .color = QVColor::ricewhite});
    discount.setMarkup(_TM("Sdaytask_tips11", offer.discount()));
    discount.align(anchor::left, {});
    return card;
}
