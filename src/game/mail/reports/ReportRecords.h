#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "game/world/WorldEnums.h"

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

// What the mails about the player's marches tell. Sides are 1 for the attacker and 2 for the defender.

struct ReportPlace {
    std::string k;
    int x = 0, y = 0;
};

struct ReportLord {
    std::string uid, uidk;
    std::string name;
    std::string g_shortname, gname;  ///< of his guild
    std::string head = "1001";
    std::string img;
    int lv = 0, vip = 0;
    std::string k;
    int x = 0, y = 0;
    Data on;
    std::optional<std::string> id;  ///< of the nest, when he is none
    std::optional<std::string> lair_id;
    int lair_lv = 0;
    int wonder_id = 0;  ///< `WonderType`, for whoever holds it
};

/// What the player's soldiers have brought home from one field.
struct GatheringReport {
    double oneDate = 0;
    std::string oneResourceId;
    int oneResourceLv = 0;
    ReportPlace pos;
    Amounts<double> oneList;
};

struct TransportReport {
    ReportPlace pos;
    double Tone_date = 0;
    std::optional<std::string> Tone_from_name;  ///< when the player has received, else:
    std::string Ttwo_to_name;
    Amounts<double> Olist;

    void completed();
};

struct ReportHero {
    int lv = 1;
    int star = 1;
};
using ReportHeroes = std::vector<std::pair<std::string, ReportHero>>;

/// What the player's scouts have seen. What they could only guess at ends in "_e".
struct ScoutingReport {
    int map_type = 1;  ///< `TerrainType`
    ReportLord lord;   ///< or the wonder
    ReportPlace pos;
    double wall_hp = 0, wall_hp_e = 0;
    int soldier_num = 0, soldier_num_e = 0;
    int soldier_hurt_num = 0;
    int trap_num = 0, trap_num_e = 0;
    int help_soldier_num = 0, help_soldier_num_e = 0;
    int hole_soldier_num = 0, hole_soldier_num_e = 0;  ///< hidden in the sanctuary
    int station_soldier_num = 0, station_soldier_num_e = 0;
    std::string station_lord_name;
    std::optional<Amounts<int>> soldier, soldier_e, trap, trap_e;
    std::optional<Amounts<int>> help_soldier, help_soldier_e, hole_soldier, hole_soldier_e;
    std::optional<Amounts<int>> station_soldier, station_soldier_e;
    std::optional<ReportHeroes> hero;
    std::optional<Amounts<double>> resource;
    std::optional<std::vector<std::pair<std::string, Data>>> buff_info;
};

/// Somebody's scouts have looked at the player.
struct ScoutedReport {
    int map_type = 0;
    int side = 0;
    ReportLord lord;
};

struct ReportLosses {
    int soldier_num = 0;
    int hurt = 0, dead = 0;
    double destrength = 0;  ///< power lost
};

/// One lord's soldiers on one side of a battle.
struct ReportArmy {
    struct Soldiers {
        int sum = 0, hurt = 0, dead = 0;
    };
    struct Kills {
        std::optional<int> kill, kill_trap;
    };
    std::string name;
    Kills kill_total;
    std::vector<std::pair<std::string, Soldiers>> soldier;
};

struct BattleSide {
    struct Wall {
        double hp = 0, wall_def = 0, max_hp = 0;
    };
    struct Traps {
        int trap_num = 0, hurt = 0, dead = 0;
    };
    ReportLord lord{.head = "0"};
    ReportLosses total;
    std::optional<ReportHeroes> hero;
    std::vector<ReportArmy> soldier_info;
    std::optional<Wall> wall;
    std::optional<Amounts<double>> buff;
    std::optional<Traps> total_trap;
    bool captureLord = false;
};

struct BattleReport {
    struct Basic {
        int win = 0;   ///< the side that has won
        int side = 0;  ///< the player's
        std::optional<Amounts<double>> item;
    };
    Basic basicData;
    std::array<BattleSide, 2> detailData;  ///< the attacker first

    static BattleReport read(const Data& report);
};

/// A fight with a monster of the map.
struct HuntReport {
    struct Hunter {
        std::string head = "0";
        double atk_num = 0, real_num = 0;
    };
    struct Monster {
        int id = 0;
        int lv = 0;
        double rate = 0;     ///< what is left of it, in percent
        double de_rate = 0;  ///< what this fight has taken
    };
    Amounts<double> reward;
    ReportHeroes hero;
    Hunter lord;
    Monster boss;
};
