#pragma once

#include "base/Data.h"
#include "battle/BattleEnums.h"
#include "core/LorwickConfig.h"
#include "core/SceneId.h"

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

using battle::BATTLE_TYPE;

/// Where a battle leads back. Whatever a battle that is begun from a battle leaves out, it takes from that
/// one.
struct WayBack {
    std::optional<SceneId> scene;  ///< unset: the one in which the battle is asked for
    std::function<void()> opens;   ///< opens what the player finds there
};

/// What a screen asks a battle with. Absent values are not sent.
struct BattleStartOptions {
    BATTLE_TYPE battle_type = BATTLE_TYPE::PVP_ARENA;
    DUNGEON_TYPE dungeon_type = DUNGEON_TYPE::NOR;
    std::optional<std::string> b_id;  ///< the stage ("BR2_2"), or the opponent's rank
    std::optional<std::string> map_id;
    std::optional<int> form;               ///< the preset
    std::optional<std::string> form_json;  ///< the formation, when it differs from the stored one
    std::optional<int> dc_lv;              ///< the difficulty in the tower
    std::optional<int> section, index;     ///< of a world challenge
    std::optional<bool> autoFightLock;
    WayBack wayBack;  ///< is never sent
};

/// Names a battle that the server has kept.
struct PlayBackOptions {
    std::optional<BATTLE_TYPE> battle_type;
    std::optional<std::string> pk_key;  ///< nothing is asked without it
    // --- Videos of the tower
    std::optional<int> lv;
    std::optional<std::string> dnf_id, video_type;

    WayBack wayBack;
};

/// How the last battle was started.
struct ReplayInfo {
    bool is_replay = false;
    std::optional<std::string> battle_id;
    std::optional<BATTLE_TYPE> battle_type;
    std::optional<BATTLE_REPLAY_TYPE> replay_type;  ///< `INSTANT` for the last battle once more, else absent
};

/// A hero of the own camp after a battle.
struct BattleHero {
    std::string id;
    std::optional<int> lv, star;
    std::optional<std::int64_t> exp, sword, exp_obtain;
    std::optional<double> exp_rate;
    double vip_add_exp = 0;
};

struct SoldierLosses {
    int dead = 0, hurt = 0;
    std::optional<int> num;  ///< how many there were
};

/// The server's verdict on a battle. A battle's record may bring some of the same fields.
struct BattleResult {
    /// By camp (1 or 2), then by `team_pos`.
    template <class Value>
    using ByTeam = std::map<int, std::map<int, Value>>;

    std::optional<int> win;  ///< 1 won, 2 lost
    int star = 0;
    std::vector<std::pair<std::string, double>> item_list;
    std::optional<std::vector<std::pair<std::string, BattleHero>>> hero_list;
    std::map<int, std::string> names;  ///< by camp; finished text
    ByTeam<double> output;             ///< the damage dealt
    ByTeam<SoldierLosses> soldier_dead_array;
    std::optional<BATTLE_TYPE> pk_type;

    Data info;  ///< the whole as it came, with the fields that only one kind of battle has

    static BattleResult read(const Data& info);
};

/// Who has dealt the guild's boss how much damage.
struct HarmRank {
    struct Row {
        std::string name;  ///< finished text
        double output_num = 0;
    };
    std::vector<Row> rows;  ///< the highest first
    std::optional<int> my_rank;
    Data info;  ///< the whole as it came

    static HarmRank read(const Data& info);
};
