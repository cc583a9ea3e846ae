#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ShopKinds.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"

/// A coin store: the goods that the server has drawn, the time until the next ones, and the paid reset.
class ExpeditionShop : public QVCommonFrame {
public:
    explicit ExpeditionShop(const ExpeditionShopScreen& screen)
        : QVCommonFrame({.title = _T(shopKind(screen.kind).title), .style = FRAME_STYLE::eBig}),
          shop_(gExpeditionMgr->shop(screen.kind)) {}

    void onClose() override {
        closed();
        gExpeditionMgr->removeView<ExpeditionShopScreen>();
    }

private:
    static constexpr auto timerName = "EXP_LEFT_REFRESH_TIME";

    void createBase() override;
    void onExit() override {
        gTimer->stop(timerName);
        QVCommonFrame::onExit();
    }
    void createScrollView();
    std::unique_ptr<Node> createLeftItemNode(const ShopOffer& offer);
    void refreshBar();
    void runCountDown();
    void askToReset();

    CoinShop& shop_;
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};

static const ViewRow<ExpeditionShop> row{"app.View.Expedition.ExpeditionShop", ExpeditionShopScreen{}};

void ExpeditionShop::createBase() {
    page_ = &content().add(Layout::load("expeditionShop.layout"));
    list_ = &addListIn(page_->part("goods"), {3, 3});
    page_->part<Label>("coinName").setText(_T(shop_.kind().coinName));
    for (const char* icon : {"coinIcon", "resetIcon"})
        page_->part<Sprite>(icon).setPicture(shop_.kind().coinIcon);
    page_->part<QVButton>("btnReset").onClicked([this] { askToReset(); });

    shop_.goodsChanged.connect(scope(), [this] { createScrollView(); });
    shop_.coinsChanged.connect(scope(), [this] { refreshBar(); });
    shop_.viewed.connect(scope(), [this] { runCountDown(); });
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
    cell->part<Sprite>("coin").setPicture(shop_.kind().coinIcon);
    cell->part<Label>("price").setText(Finished{text::of(goods.price)});
    auto& priceLine = cell->part<LayoutBox>("priceLine");
    priceLine.layOut();

    auto& button = cell->part<QVButton>("btnBuy");
    button.setLabel(QVButton::State::Disabled,
                    {.text = "word_alreadyBuy", .color = QVColor::ricewhite, .align = Align::Centre});
    const Scoped<> showBought(cell->scope(), [&button, &priceLine] {
        priceLine.setVisible(false);
        button.setIsEnabled(false);
    });
    button.onClicked([this, offer, showBought] { shop_.buy(offer, showBought); });
    if (offer.b_num > 0) showBought();
    return cell;
}

void ExpeditionShop::refreshBar() {
    const std::optional<int> price = shop_.resetPrice();
    page_->part<Label>("coins").setText(Finished{text::of(shop_.getEXPCoinNum())});
    auto& button = page_->part<QVButton>("btnReset");
    button.setText(Finished{text::of(_T("word_refresh").text, "(", shop_.resetsLeft(), ")")});
    button.setIsEnabled(price.has_value());
    page_->part("resetCost").setVisible(price.has_value());
    page_->part<Label>("resetPrice").setText(Finished{text::of(price.value_or(0))});
}

void ExpeditionShop::runCountDown() {
    auto& time = page_->part<Label>("timeLeft");
    time.setText(Finished{getTimeString(shop_.getLastTime())});
    if (shop_.isStalled()) return gTimer->stop(timerName);
    gTimer->start(timerName, {.count = double(shop_.getLastTime()), .endsAtZero = true}, scope(),
                  [this, &time](const Timer::Tick& tick) {
                      time.setText(Finished{getTimeString(tick.counts)});
                      if (tick.counts <= 0) shop_.view();
                  });
}

void ExpeditionShop::askToReset() {
    const std::string question =
        _T(shop_.kind().resetPrompt).text + "\n" + _T("Expedition_tips8", shop_.getResetShopTime()).text;
    createMsgBox(scope(), {.text = Finished{question}, .prompt_key = "shop_refresh_prompt_key"},
                 [this](const MsgBoxAnswer& answer) {
                     if (answer.confirmed || answer.bNotPrompt) shop_.reset();
                     answer.close();
                 });
}
