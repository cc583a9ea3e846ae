/*
 * Binds the table of payment gifts, which keeps a list of rows under the name of an activity, and
 * picks from it what one super-VIP level is offered.
 */
#include "game/gifts/PeriodPaymentTable.h"

#include "base/Log.h"

template <>
Fields<PeriodPaymentRow> fieldsOf() {
    return {{"diamond_prcie", &PeriodPaymentRow::diamond_prcie, required},
            {"need_lord_lv", &PeriodPaymentRow::need_lord_lv},
            {"need_svip_lv_min", &PeriodPaymentRow::need_svip_lv_min},
            {"need_svip_lv_max", &PeriodPaymentRow::need_svip_lv_max},
            {"type", &PeriodPaymentRow::type},
            {"reward", &PeriodPaymentRow::reward, required},
            {"reward_sort", &PeriodPaymentRow::reward_sort}};
}

static const ConfigTable<std::vector<PeriodPaymentRow>> activities{"period_payment2"};

std::vector<PeriodPaymentGift> period_payment::getCumulativeBySVip(const std::string& activity, int svip) {
    const auto* rows = activities.find(activity);
    // An unknown activity is logged and yields an empty list.
    if (!rows)
        return log::warn("error period_payment ", activity, " ", svip), std::vector<PeriodPaymentGift>();
    std::vector<PeriodPaymentGift> gifts;
    int number = 0;
    for (const PeriodPaymentRow& row : *rows) {
        // Counted before the filter: if only the second row fits the level, its gift still carries
        // number 2.
        ++number;
        if (row.need_svip_lv_min <= svip && svip <= row.need_svip_lv_max) gifts.push_back({number, &row});
    }
    return gifts;
}
