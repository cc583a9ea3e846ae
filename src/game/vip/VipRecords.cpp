/*
 * Names the server's fields for the VIP records and turns a gift's remaining time into an end on
 * the server's clock.
 */
#include "game/vip/VipRecords.h"

#include "base/Record.h"
#include "core/ServerClock.h"

#include <algorithm>

template <>
Fields<SvipInfo> fieldsOf() {
    return {{"svip_lv", &SvipInfo::svip_lv},
            {"diamond_charge", &SvipInfo::diamond_charge},
            {"reward_state", &SvipInfo::reward_state}};
}
template <>
Fields<VipGiftRecord> fieldsOf() {
    return {{"fn", &VipGiftRecord::fn}, {"last_time", &VipGiftRecord::last_time}};
}
template <>
Fields<VipPrize> fieldsOf() {
    return {{"item_id", &VipPrize::item_id, required}, {"item_num", &VipPrize::item_num, required}};
}

// Needs `last_time` to be filled in already; a missing one counts as 0.
void VipGiftRecord::completed() { endTime = getServerTime() + last_time.value_or(0); }

std::optional<double> VipGiftRecord::timeLeft() const {
    // A missing or spent time is handed back as it is. Otherwise at least 1 is returned, even 5
    // seconds past the end, so a wait that has run out here never reads as 0.
    if (!last_time || *last_time <= 0) return last_time;
    return std::max(1.0, endTime - getServerTime());
}
