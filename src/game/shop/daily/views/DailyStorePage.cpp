/*
 * Fits the daily page into the store window: its constructor asks `gDailyShopMgr` for the shop,
 * and the answer draws the goods through `changed`, to which the base has connected by then.
 */
#include "core/language/LangManager.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/daily/views/DailyPage.h"
#include "game/shop/stores/views/StorePages.h"

/// The goods of the day in the store window.
class DailyStorePage : public DailyPage {
public:
    DailyStorePage() : DailyPage("dailyStorePage.layout") { gDailyShopMgr->getShopView(); }

private:
    PurchaseTerms termsOf(const DailyOffer& offer) const override {
        PurchaseTerms terms = DailyPage::termsOf(offer);
        // Each way has its own key, such as `daily_shop_promt_2`, so stopping the question for one
        // leaves it in place for the other.
        terms.promptKey = text::of("daily_shop_promt_", offer.buy_type);
        return terms;
    }
    void buy(const DailyOffer& offer) override { gDailyShopMgr->buyMys(offer); }
    void refreshStore() override { gDailyShopMgr->refreshStore(); }
    void topUp() override {
        BaseScene& scene = gSceneMgr->getScene();
        scene.openView(ChargeMain{});
        // Comes last, because this page sits in the window that closes.
        scene.removeView<Store>();
    }
    Finished refreshCaption(int left) const override {
        return left > 0 ? DailyPage::refreshCaption(left) : _T("word_refresh");
    }
};

static const StorePageRow<DailyStorePage> row{"DAILYSTORE"};
