/*
 * Shows the terms of a month card in a window and starts its purchase. The offer is copied into
 * the view on construction; createBase fills three numbered lines from it and connects the buy
 * button, which closes the window before it calls gChargeMgr.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/activity/welfare/MonthCardOffer.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

namespace {

class ActivityMonthCardView : public QVCommonFrame {
public:
    explicit ActivityMonthCardView(MonthCardOffer offer)
        : QVCommonFrame({.title = "月卡", .style = FRAME_STYLE::eMid}), offer_(std::move(offer)) {}

private:
    void createBase() override {
        constexpr double day = 86400;
        Layout& page = content().add(Layout::load("monthCardOffer.layout"));
        for (int line = 1; line <= 3; ++line) {
            const Finished terms =
                _T(text::of("package_tips", line), offer_.D_daily, std::lround(offer_.duration_time / day));
            page.part<Label>(text::of("line", line)).setText(Finished{text::of(line, ". ", terms.text)});
        }
        page.part<QVButton>("btnBuy").onClicked([this] {
            // A local copy, because closing may end this view, and offer_ with it, before buyItem
            // reads the offer.
            const MonthCardOffer offer = offer_;
            onClose();
            gChargeMgr->buyItem(offer.Android_id, offer.diamond);
        });
    }

    const MonthCardOffer offer_;
};

// The offer given here stands in the row as the view's default arguments.
const ViewRow<ActivityMonthCardView> row{"app.Activity.view.ActivityMonthCardView",
                                         MonthCardOffer{.Android_id = "android_reroruduzur_month_1001",
                                                        .diamond = 350,
                                                        .D_daily = 120,
                                                        .duration_time = 2592000}};

}  // namespace
