/*
 * Binds the tables of login gifts and of the first payment to their row types, and registers red
 * dot keys for the newcomers' days. The table for total logins is open to other files; the other
 * two stay private and are reached through the functions at the end.
 */
#include "game/gifts/LoginGiftTables.h"

#include "game/redtips/RedTips.h"

template <>
Fields<TotalLoginRow> fieldsOf() {
    return {{"condition_day", &TotalLoginRow::condition_day, required},
            {"condition_vip", &TotalLoginRow::condition_vip},
            {"condition_svip", &TotalLoginRow::condition_svip},
            {"giving_hero", &TotalLoginRow::giving_hero},
            {"to_ss_num", &TotalLoginRow::to_ss_num},
            {"reward", &TotalLoginRow::reward, required}};
}
template <>
Fields<NoviceLoginRow> fieldsOf() {
    return {{"condition", &NoviceLoginRow::condition}, {"reward", &NoviceLoginRow::reward, required}};
}
template <>
Fields<FirstPayGiftRow> fieldsOf() {
    return {{"to_ss_num", &FirstPayGiftRow::to_ss_num}, {"reward", &FirstPayGiftRow::reward, required}};
}

const ConfigTable<TotalLoginRow> payment_login{"payment_login"};

namespace {

const ConfigTable<NoviceLoginRow> noviceLogins{"payment_login_novice"};
const ConfigTable<FirstPayGiftRow> firstPayGifts{"payment_first_giving"};

// One key for each row number of the table, made from the newcomers' gift; try_emplace leaves a
// key that exists already as it is.
const RedTipKeys keys{"novice days", [](RedTips& tips) {
                          for (const auto& [number, row] : noviceLogins)
                              tips.welfare.noviceDays.try_emplace(number, tips.welfare.newPlayerGift);
                      }};

}  // namespace

std::vector<NoviceLoginRow> getNoviceLogins() {
    std::vector<NoviceLoginRow> rows;
    // The size is read before the push, so the rows get 1, 2, 3 in table order, whatever
    // `condition` they held.
    for (const auto& [number, row] : noviceLogins) rows.push_back({int(rows.size()) + 1, row.reward});
    return rows;
}

const FirstPayGiftRow& getFirstPayGift() { return firstPayGifts[1]; }
