#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <optional>
#include <string>
#include <vector>

/// A gift for so many days of login. A VIP or super-VIP level unlocks it as well.
struct TotalLoginRow {
    int condition_day = 0;
    std::optional<int> condition_vip, condition_svip;
    std::string giving_hero;  ///< may be empty
    int to_ss_num = 0;        ///< soul stones for a player who has the hero
    Amounts<double> reward;
};
/// Numbered from 1, by days.
extern const ConfigTable<TotalLoginRow> payment_login;

/// The gift of a newcomer's login.
struct NoviceLoginRow {
    int condition = 0;  ///< its number, from 1, and not the day of the table
    Amounts<double> reward;
};
std::vector<NoviceLoginRow> getNoviceLogins();

/// What the player gets once he has paid for the first time.
struct FirstPayGiftRow {
    int to_ss_num = 0;  ///< soul stones for a player who has the hero
    Amounts<double> reward;

    /// Its first part; the items follow.
    std::string getHeroItem() const { return reward.empty() ? "" : reward.front().first; }
    Amounts<double> getRewardItem() const {
        return reward.empty() ? reward : Amounts<double>(reward.begin() + 1, reward.end());
    }
};
const FirstPayGiftRow& getFirstPayGift();
