#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "game/shop/payment/views/ChargeOfferStrip.h"
#include "game/shop/payment/views/chargeItem.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"

/// The top-up window, to which the stores lead a player who is short of diamonds: diamond packages on the
/// left, special offers on the right. It is empty until the server has told them.
class ChargeMainView : public QVCommonFrame {
public:
    ChargeMainView() : QVCommonFrame({.title = "word_PAYMENT", .style = FRAME_STYLE::eBig}) {}

    void onClose() override {
        closed();
        gChargeMgr->removeView<ChargeMain>();
    }

private:
    void createBase() override {
        page_ = &content().add(Layout::load("chargeMain.layout"));
        packages_ = &addListIn(page_->part("packages"), {0, 5});
        gChargeMgr->changed.connect(scope(), [this] { refreshData(); });
        gChargeMgr->getViewData();
        gEvent->addTaskListener<NewDay>(scope(), [](const auto&) { gChargeMgr->getViewData(); });
    }

    void refreshData() {
        createLeftScroll();
        createRightArea();
    }

    /// The player's place in the list stays.
    void createLeftScroll() {
        packages_->clearBindItem();
        for (const ChargeOffer& offer : gChargeMgr->getNormal())
            packages_->addBindNode(offer.key, std::make_unique<chargeItem>(offer, [offer] {
                                       gChargeMgr->buyItem(offer.package.Android_id, offer.diamonds());
                                   }));
        packages_->layout(QVScrollList::Then::Stay);
    }

    void createRightArea() {
        Node& place = page_->part("offers");
        place.removeChildren();
        if (auto offers = gChargeMgr->getSpecial(); !offers.empty())
            place.make<ChargeOfferStrip>(std::move(offers), [this] { refreshData(); });
    }

    Layout* page_ = nullptr;
    QVScrollList* packages_ = nullptr;
};

static const ViewRow<ChargeMainView> row{"app.charge.view.ChargeMainView", ChargeMain{}};
