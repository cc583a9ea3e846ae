/*
 * Shows everything in one package as a list and closes itself once the package isn't offered any
 * more. The view takes the package's id and end time from its options; the mediator hands it the
 * ids of the current offers on every REFRESH_PAYMENT_VIEW that comes while it is shown. Price, buy
 * button and clock come from showTerms, as on the large card.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/shop/payment/PaymentMessages.h"
#include "game/shop/payment/views/PackageParts.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// All that a package holds.
class PaymentDetailView : public UiScreen<SHOW_PAYMENT_DETAIL_VIEW> {
public:
    /// A package that is no longer sold takes no money.
    void closeUnlessIn(const std::vector<std::string>& packages) {
        if (std::ranges::find(packages, options().id) == packages.end()) removeUI();
    }

private:
    void build() override {
        Layout& page = add(Layout::load("payment_detail_node.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([] { _GSN(REMOVE_PAYMENT_DETAIL_VIEW{}); });
        showTerms(page, options().id, options().end_time);

        auto& list = page.part<ListView>("list");
        for (const PackageReward& reward : rewardsOf(packageOf(options().id)))
            list.addRow(createRewardLine("detail_item_cell.layout", reward));
        list.scrollToTop();
    }

    static std::vector<PackageReward> rewardsOf(const PaymentRow& package) {
        const double diamonds = package.diamond, bonus = package.bonusAfter(0);
        std::vector<PackageReward> rewards;
        // A month card adds diamonds and bonus up in one line, the others show two. With 300
        // diamonds and a bonus of 60 that is one line of 360, or one of 300 and a green one of 60.
        if (package.isMonthCard())
            rewards = {{"D", diamonds + bonus, PackageReward::Bonus}};
        else
            rewards = {{"D", diamonds}, {"D", bonus, PackageReward::Bonus}};
        // The items of a month card are marked as daily, which makes createRewardLine add a suffix
        // to their names.
        for (const auto& [id, count] : package.rewards())
            rewards.push_back(
                {id, count, package.isMonthCard() ? PackageReward::Daily : PackageReward::Plain});
        return rewards;
    }
};

namespace {

class PaymentDetailMediator : public Mediator<PaymentDetailView, REMOVE_PAYMENT_DETAIL_VIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<REFRESH_PAYMENT_VIEW>(
            [this](const REFRESH_PAYMENT_VIEW& news) { getView().closeUnlessIn(news.offers.activity); });
    }
};

const ScreenRow<PaymentDetailMediator> row{ScreenTable::Common, 88, {"751"}};

}  // namespace
