#pragma once

#include <optional>
#include <string>
#include <vector>

struct BattleResultScreen;

/// What a battle has brought one of the player's heroes.
struct HeroGain {
    std::string id;
    int lv = 0, star = 0;
    std::optional<int> military_lv;
    double exp_rate = 0;    ///< the share of the way through his level
    double exp_obtain = 0;  ///< experience gained
    int lv_up_num = 0;      ///< levels gained
};

/// The heroes of a verdict, in the order of their places in the formation. What the server has left out comes
/// from the last battle's record, the player's heroes and the campaign.
std::vector<HeroGain> getHeroGains(const BattleResultScreen& result);
