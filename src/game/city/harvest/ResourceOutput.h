#pragma once

#include <string>
#include <vector>

struct ResThroughput;

/// What the city makes of one resource. All rates are per hour.
struct ResourceOutput {
    struct Share {
        int build_idu = 0;
        std::string build_id;
        int lv = 0;
        double num = 0;    ///< the rate of its level
        double extra = 0;  ///< what research, guild and buffs add
    };
    std::vector<Share> producers;  ///< the highest level first
    double base = 0;               ///< of all producers, with their extras
    double vip = 0, research = 0;  ///< the bonus, as the server tells it

    double bonus() const { return vip + research; }
    double total() const { return base + bonus(); }
};

ResourceOutput resourceOutput(const std::string& code, const ResThroughput& bonuses);
