/*
 * Draws one coin store and passes the player's purchases and resets on to it. The goods, coins and
 * times live in the manager's `CoinShop`; the screen keeps none of them and redraws the part that
 * a signal names: the list, the bar or the countdown. Texts, icons and coin come from the store's
 * kind, so the same code serves each store that opens a screen.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ShopKinds.h"
#include "game/shop/Purchase.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/PriceButton.h"

/// A coin store: the goods that the server has drawn, the time until the next ones, and the paid reset.
class ExpeditionShop : public QVCommonFrame {
public:
    explicit ExpeditionShop(const ExpeditionShopScreen& screen)
        : QVCommonFrame({.title = _T(shopKind(screen.kind).title), .style = FRAME_STYLE::eBig}),
          shop_(gExpeditionMgr->shop(screen.kind)) {}

    // The manager opens this screen and therefore also removes it. `closed` is sent first, while
    // the screen still exists.
    void onClose() override {
        closed();
        gExpeditionMgr->removeView<ExpeditionShopScreen>();
    }

private:
    void createBase() override;
    void createScrollView();
    std::unique_ptr<Node> createLeftItemNode(const ShopOffer& offer);
    void refreshBar();
    void runCountDown();
    void askToReset();

    // The manager's own store, not a copy; it outlasts the screen.
    CoinShop& shop_;
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};

static const ViewRow<ExpeditionShop> row{"app.View.Expedition.ExpeditionShop", ExpeditionShopScreen{}};

void ExpeditionShop::createBase() {
    page_ = &content().add(Layout::load("expeditionShop.layout"));
    list_ = &addListIn(page_->part("goods"), {3, 3});
    page_->part<Label>("coinName").setText(_T(text::of("item_name_", shop_.kind().coin)));
    for (const char* icon : {"coinIcon", "resetIcon"})
        page_->part<Sprite>(icon).setPicture(shop_.kind().coinIcon);
    page_->part<QVButton>("btnReset").onClicked([this] { askToReset(); });

    shop_.goodsChanged.connect(scope(), [this] { createScrollView(); });
    shop_.coinsChanged.connect(scope(), [this] { refreshBar(); });
    shop_.viewed.connect(scope(), [this] { runCountDown(); });
    // The signals report later changes only, and the goods are there before the screen opens, so
    // each part is drawn once by hand.
    createScrollView();
    refreshBar();
    runCountDown();
}

void ExpeditionShop::createScrollView() {
    list_->initWithArray(shop_.offers(),
                         [this](const ShopOffer& offer) { return createLeftItemNode(offer); });
}

std::unique_ptr<Node> ExpeditionShop::createLeftItemNode(const ShopOffer& offer) {
    const StoreGoodsRow& goods = shop_.goodsOf(offer);
    auto cell = Layout::load("expeditionShopCell.layout");
    cell->setName(text::of("goods", offer.id));
    cell->part("icon")
        .add(createIcon({.id = goods.item, .num = goods.num}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
        .align(anchor::centre, {});
    cell->part<Label>("name").setText(_T("item_name_" + goods.item));
    auto& button = cell->part<PriceButton>("btnBuy");
    button.setPrice({{shop_.kind().coin, goods.price}});
    // The answer to a purchase may come after the list has been rebuilt and this button is gone.
    // Bound to the button's scope, the callback then does nothing.
    const Scoped<> showBought(button.scope(), [&button] { button.setSold(); });
    // The offer is captured by value, because the store may replace its list while the cell still
    // stands.
    button.onClicked([this, offer, showBought] { shop_.buy(offer, showBought); });
    // An offer already bought is marked as sold from the start, in the same way as after a
    // purchase.
    if (offer.b_num > 0) showBought();
    return cell;
}

void ExpeditionShop::refreshBar() {
    // Without a price there is no reset to buy: the button is disabled and the cost hidden, so the
    // 0 put in its place below is not seen.
    const std::optional<int> price = shop_.resetPrice();
    page_->part<Label>("coins").setText(Finished{text::of(shop_.getEXPCoinNum())});
    auto& button = page_->part<QVButton>("btnReset");
    button.setText(refreshesLeftText(shop_.resetsLeft()));
    button.setIsEnabled(price.has_value());
    page_->part("resetCost").setVisible(price.has_value());
    page_->part<Label>("resetPrice").setText(Finished{text::of(price.value_or(0))});
}

void ExpeditionShop::runCountDown() {
    // When the time is up the store is viewed again, and its `viewed` signal starts the next
    // countdown. A stalled store gets no such callback, or a time that has already run out would
    // send one request after another.
    const Scoped<> ended(scope(), [this] { shop_.view(); });
    countDownTo(page_->part<Label>("timeLeft"), getServerTime() + shop_.getLastTime(),
                {.ended = shop_.isStalled() ? Scoped<>{} : ended});
}

void ExpeditionShop::askToReset() {
    const std::string question =
        _T(shop_.kind().resetPrompt).text + "\n" + _T("Expedition_tips8", shop_.getResetShopTime()).text;
    // The player can switch the question off for the day. Its key is the same for all stores, so
    // switching it off in one holds for the others too.
    createMsgBox(scope(),
                 {.text = Finished{question}, .prompt_key = "shop_refresh_prompt_key", .isOfToday = true},
                 [this](const MsgBoxAnswer& answer) {
                     // With the question switched off the answer comes as `bNotPrompt` without a
                     // press, and counts as a yes.
                     if (answer.confirmed || answer.bNotPrompt) shop_.reset();
                     answer.close();
                 });
}
