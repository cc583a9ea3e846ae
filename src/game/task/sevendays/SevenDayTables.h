#pragma once

#include "base/ByNumber.h"
#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// The tasks, offers and score boxes of a newcomer's two events. Days count from 1 to 14 over both; an event's
// flag is 1 or 2. `tools/tables/sevendays.py` writes these tables.

/// The pages of a day, in their order.
enum class TAB_TYPE : ByNumber {
    WEAL = 1,
    DUNGENON_NOR = 2,
    HERO_MIT = 3,
    ARENA_RANK = 4,
    WORLD_MEDAL = 5,
    ADV_SUMMON = 6,
    HERO_STAR_UP = 7,
    HERO_SKILL_UP = 8,
    DNF_CLEAR = 9,
    EQ_STRENGTH = 10,
    GUILD_BOSS = 11,
    GUILD_TECH = 12,
    MOUNT_ADV = 14,
    DUNGENON_HERO = 15,
    MYSTIC_SHOP = 16,
    EQ_ADV = 17,
    LORD_LV = 18,
    CITY_LV = 19,
    SWORD_UP = 20,
    SOLDIER_LV = 21,
    DUNGENON_SPE = 32,
    DISCOUNT = 49,
    RUSH_BUY = 50,
};

/// Where a task's go button leads, and how its text is filled.
enum class FUC_JUMP_TYPE : ByNumber {
    WEAL = 1,
    DUNGENON = 2,
    HERO_MIT = 3,
    ARENA_NPC = 4,
    SUMMON = 6,
    HERO_STAR = 7,
    HERO_SKILL = 8,
    DNF = 9,
    LORD_EQ_STH = 10,
    GUILD_BOSS = 11,
    GUILD_TECH = 12,
    MOUNT_ADV = 14,
    DUNGENON_H = 15,
    MYSTIC_SHOP = 16,
    LORD_EQ_ADV = 17,
    LORD_LV = 18,
    CITY_LV = 19,
    SWORD_UP = 20,
    SOLDIER_LV = 21,
    DUNGENON_WIN = 22,
    DUNGENON_E_WIN = 23,
    DNF_WIN = 24,
    DUNGENON_H_WIN = 26,
    ARENA_WIN = 28,
    DUNGENON_SPE = 32,
    KILL_MONSTER = 101,
    SHIPVIEW = 102,
    TRAP = 104,
};

/// What the rows of tasks and of offers share.
struct SevenDayRow {
    std::string id;  ///< "T2_1", of type and index; unique within its day
    int day = 0;
    int task_type = 0;
    int task_idx = 0;
    TAB_TYPE panel_sort = TAB_TYPE::WEAL;
    int sort = 0;  ///< only the server reads it
};

struct SevenDayTaskRow : SevenDayRow {
    FUC_JUMP_TYPE skip_sort{};
    int task_ck_type = 0;       ///< the event type of the task checker that it follows
    std::string task_key;       ///< its text
    std::string condition;      ///< a number, a stage, "login", or two values joined by "_"
    std::string pre_condition;  ///< a stage
    bool progress_bar = false;  ///< it counts up to `condition`; otherwise it is done or not
    int duration_time = 0;      ///< of a recharge task: seconds from midnight until its deadline
    Amounts<double> reward;
    int point = 0, end_time = 0;  ///< only the server reads them

    bool isLogin() const { return task_type == 1; }
    bool isRecharge() const { return task_type == 2; }
    /// `condition` as a number; 0 when it is none.
    std::int64_t target() const { return text::toWhole(condition).value_or(0); }
    /// Whether a player with this progress has done the task.
    bool isMetBy(std::int64_t state) const;
};

struct SevenDayOfferRow : SevenDayRow {
    int cousume_diamond = 0;  ///< the price
    int oringin_price = 0;    ///< the former price
    int limit = 0;            ///< purchases allowed
    Amounts<double> item;
    // --- Columns of the task rows, which mean nothing for an offer
    int skip_sort = 0, duration_time = 0;
    bool progress_bar = false;

    /// In whole per cent; 0 without a former price.
    int discount() const;
};

/// Both by day, then by id.
extern const ConfigTable<std::map<std::string, SevenDayTaskRow>> payment_sevenday_task;
extern const ConfigTable<std::map<std::string, SevenDayOfferRow>> payment_sevenday_buy;

struct SevenDayBoxRow {
    int point = 0;  ///< the score from which on it opens
    Amounts<double> reward;
};
struct SevenDayBoxList {
    std::vector<SevenDayBoxRow> list;  ///< box 1 first
    int max_point = 0;                 ///< the score at the end of the bar
};

namespace sevenDay {

inline constexpr int days = 7;

constexpr int flagOf(int day) { return (day - 1) / days + 1; }
/// The day of an event's tab, which counts from 1 to 7.
constexpr int dayOf(int flag, int tab) { return (flag - 1) * days + tab; }

/// The pages of a day, in their order. A day without tasks has none.
std::vector<TAB_TYPE> getPanels(int day);
// The rows of one page, by their types, then by their indexes.
std::vector<const SevenDayTaskRow*> getTaskCfgData(int day, TAB_TYPE panel);
std::vector<const SevenDayOfferRow*> getBuyCfgData(int day, TAB_TYPE panel);
/// Empty for an event that the table lacks.
SevenDayBoxList getBoxList(int flag);

}  // namespace sevenDay
