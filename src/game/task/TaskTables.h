#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <string_view>
#include <vector>

/// What a main or branch task asks.
enum class TaskType {
    None = 0,
    Story = 1,  ///< {stage: 1}
    Dialog = 2,
    Build = 3,  ///< {building: level}
    Harvest = 4,
    LevelUp = 5,  ///< {building: level}
    Train = 6,    ///< {soldier: number}
    Wear = 7,
    Promotion = 8,
    Recruit = 9,  ///< {hero: 1}
    Arena = 21,
    Stage = 23,  ///< like `Story`
    Gather = 34,
    Research = 35,  ///< {technology: level}
};

/// What a growth task asks. Every level is a minimum.
enum class GrowthType {
    None = 0,
    Building = 5,  ///< of one id, or any under the key "build"
    HeroRank = 8,
    HeroStar = 10,
    HeroLevel = 11,
    LordLevel = 12,
    EquipStrength = 17,
    EquipQuality = 18,
    HeroSkill = 20,
    Soldier = 33,
    Technology = 35,
    Talent = 36,
};

/// The columns of the three task tables. Each table leaves out those that are not of its kind.
struct TaskRow {
    std::vector<int> type;             ///< one number: a `TaskType` or a `GrowthType`
    std::vector<Amounts<int>> params;  ///< what it asks
    int lord_lv = 0;                   ///< that the player needs
    std::string next_id;               ///< empty at the end of a chain, and for branch tasks
    Amounts<double> reward;            ///< items; those of a growth task are never granted
    Amounts<double> res;
    int lord_exp = 0;
    int auto_reward = 0;  ///< 1: the quick panel hands it in by itself

    // --- Main and branch tasks
    std::string npc_a;                                    ///< who offers it
    std::string npc_b;                                    ///< who takes it back
    std::string task_id;                                  ///< the task whose hand-in opens this one
    int max_num = 0, end_condition = 0, reward_type = 0;  ///< for the game server

    // --- Growth tasks
    int sort = 0;             ///< 1 city, 2 heroes, 3 lord
    std::optional<int> s_id;  ///< its place in the chain

    int typeNumber() const { return type.empty() ? 0 : type.front(); }
    TaskType getType() const { return static_cast<TaskType>(typeNumber()); }
    /// Each key of `params` with its number, in their order.
    Amounts<int> getNeeds() const;
};

extern const ConfigTable<TaskRow> task_main, task_branch, task_growth;

/// From the table of the id's kind; an empty row when that lacks it.
const TaskRow& taskRowOf(std::string_view id);
/// The branch task that the hand-in of this task opens; empty for none.
std::string findUnlockBranchTask(std::string_view id);

/// The condition of a growth task: `num` things of `key` at `level`.
struct GrowthCondition {
    GrowthType type = GrowthType::None;
    std::string key;  ///< "B3", "TCM1" …, or "build", "hero", "lord" or "EQ"; empty without `params`
    int level = 0;
    int num = 0;  ///< 0 where the row gives none

    static GrowthCondition of(std::string_view id);
    /// The number that screens show as needed: the level where one thing is to reach it, else the count.
    int getParamsTimes() const;
};
