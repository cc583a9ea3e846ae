#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// Values by their names, in the order of the table's file.
using VipValues = Amounts<double>;

/// What a VIP level needs and brings.
struct VipLevelRow {
    double need_score = 0;                              ///< VIP points at which it is reached
    int login_score = 0;                                ///< points of a day's first login
    int continue_score = 0;                             ///< more of them for each day in a row before it
    int refresh_period = 0, gift_duration_time = 0;     ///< for the server's rules
    std::optional<int> giving_time;                     ///< seconds of VIP that come with the level
    Amounts<double> item;                               ///< its gift
    VipValues vip_effect;                               ///< privileges that the table of levels shows
    std::map<std::string, double, std::less<>> effect;  ///< those that single features ask for
    std::vector<VipValues> effect_pc;  ///< privileges in an order of their own, each a list of one

    /// Points of the login on the `day`th day in a row.
    int loginPoints(int day) const { return login_score + continue_score * (day - 1); }
};

/// A bonus of a VIP level. The server applies it; screens list it.
struct VipBuffRow {
    int judge = 1, type_num = 0;  ///< 1: a bonus, not a malus; 1: of the troops, 2: of the city
    int target_f = 0;             ///< 9: the troops, 10: city and lord
    VipValues effect;             ///< shares
};

namespace payment_vip_effect {

int getMaxVipLv();
/// Nothing for a level that there isn't.
const VipLevelRow* find(int level);
/// A level beyond the table counts as its last one.
const VipLevelRow& at(int level);
/// How far a player has come on the way through all levels, each of which is as long as the others: 0 to 1.
/// Nothing where the next level needs no points.
std::optional<double> shareOfWay(int level, double score);
/// Points that today's login, the `day`th in a row, has brought. They go by the level before it; `level` and
/// `score` are those after it.
int pointsOfLogin(int day, int level, double score);

}  // namespace payment_vip_effect

/// By level, from 1.
extern const ConfigTable<std::vector<VipBuffRow>> vipBuffs;
