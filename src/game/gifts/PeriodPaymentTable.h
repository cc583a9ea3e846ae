#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <vector>

/// A gift for buying diamonds within some days.
struct PeriodPaymentRow {
    int diamond_prcie = 0;  ///< diamonds to buy
    int need_lord_lv = 0;
    int need_svip_lv_min = 0, need_svip_lv_max = 0;  ///< who is offered it
    int type = 0;                                    ///< nobody reads it
    Amounts<double> reward;                          ///< in the order of the screen
    std::vector<std::string> reward_sort;            ///< the same order
};

struct PeriodPaymentGift {
    int sendToSer = 0;  ///< its number in the request that claims it
    const PeriodPaymentRow* row = nullptr;
};
namespace period_payment {

/// The gifts that an activity has for players of a super-VIP level.
std::vector<PeriodPaymentGift> getCumulativeBySVip(const std::string& activity, int svip);

}  // namespace period_payment
