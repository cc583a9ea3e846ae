#pragma once

#include "net/http/GameNetwork.h"

#include <string>

/// The boss as the server tells of it, but with times on its clock in place of the seconds left.
struct GuildBossRecord {
    std::string boss_id;
    double boss_hp = 0, boss_hp_max = 0;
    int now_level = 1;
    int max_level = 0;   ///< the highest that can be summoned
    double endTime = 0;  ///< it stays until then
    double reviveTime = 0;
    int inspire_num = 0;
    struct SummonTimes {
        int summon = 0, purchase = 0;  ///< used, and bought besides the free ones
    } summon_time;
    Data boss_form;  ///< its heroes by their places

    /// Applies what a record has and keeps the rest.
    void merge(const Data& told);
};

struct Group_Boss_View {
    static constexpr auto action = "GroupAction.groupBossView";
    using Answer = Data;
};
struct Summon_Group_Boss {
    static constexpr auto action = "GroupAction.summonGroupBoss";
    int level = 1;
    Data fields() const { return Data::map({{"level", level}}); }
    using Answer = Data;
};
struct Add_Summon_Boss {
    static constexpr auto action = "GroupAction.addSummonBoss";
    using Answer = Data;
};
struct Group_Boss_Inspire {
    static constexpr auto action = "GroupAction.groupBossInspire";
    using Answer = Data;
};
struct Clear_Revive_Time {
    static constexpr auto action = "GroupAction.clearUpReviveTime";
    struct Answer {};
};
