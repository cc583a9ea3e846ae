/*
 * Fills a list with the offers of the moment: a large card for each package in activity, then rows
 * of small diamond cards. Opening the view asks the server for the data, and so does a new day.
 * The offers reach the view through REFRESH_PAYMENT_VIEW, which the mediator passes to refreshUI
 * while the view is shown.
 */
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/shop/HPaymentCommand.h"
#include "game/shop/payment/PaymentMessages.h"
#include "game/shop/payment/views/PaymentItemCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Where diamonds and packages are bought with real money: the packages that are offered now, then the plain
/// diamonds.
class PaymentView : public UiScreen<SHOW_PAYMENT_VIEW> {
public:
    void refreshUI(const PaymentOffers& offers) {
        // Each refresh builds the whole list anew, so the old rows go first; otherwise the cards
        // would appear twice.
        list_->removeRows();
        for (const std::string& id : offers.activity)
            list_->addRow(std::make_unique<PaymentItemCell>(id, offers.end_time));
        addDiamonds(offers.normal);
    }

private:
    void build() override {
        Layout& page = add(Layout::load("BigFrame.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([] { _GSN(REMOVE_PAYMENT_VIEW{}); });
        // refreshUI and addDiamonds use this pointer, so it is set before the request is sent.
        list_ = &page.part<ListView>("list");
        const auto ask = [] { _GPHP<HPaymentProxy>()->requestPaymentViewData(); };
        gEvent->addTaskListener<NewDay>(contentScope(), [ask](const auto&) { ask(); });
        ask();
    }

    /// Three to a row.
    void addDiamonds(const std::vector<std::string>& ids) {
        constexpr std::size_t inRow = 3;
        constexpr float left = 5, step = 295;
        for (std::size_t first = 0; first < ids.size(); first += inRow) {
            auto row = std::make_unique<Node>();
            row->setSize({list_->view().width, 180});
            // The last row may be shorter: 7 ids give rows of 3, 3 and 1. Within a row the cards
            // stand at x 5, 300 and 595.
            for (std::size_t i = first; i < std::min(first + inRow, ids.size()); ++i)
                row->make<NormalItemCell>(ids[i]).setPosition({left + step * float(i - first), 0});
            list_->addRow(std::move(row));
        }
    }

    ListView* list_ = nullptr;
};

namespace {

class PaymentMediator : public Mediator<PaymentView, REMOVE_PAYMENT_VIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<REFRESH_PAYMENT_VIEW>(
            [this](const REFRESH_PAYMENT_VIEW& news) { getView().refreshUI(news.offers); });
    }
};

const ScreenRow<PaymentMediator> row{ScreenTable::Common, 87};

}  // namespace
