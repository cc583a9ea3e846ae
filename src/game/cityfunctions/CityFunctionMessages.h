#pragma once

#include "base/Data.h"
#include "game/army/SoldierMessages.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

// Screens of the city's functions, and what they are told. They read the present state from the commands.

// --- Prison
struct SHOW_PERSION_MAIN_VIEW {};
struct REMOVE_PERSION_MAIN_VIEW {};
struct SC_PERSION_VIEW_DATA {};
struct REMOVE_PERSION_SET_RANSOM_VIEW {};
struct REMOVE_PERSION_DETAIL_VIEW {};

// --- Altar
struct SHOW_ALTAR_VIEW {};
struct REMOVE_ALTAR_VIEW {};
/// The experience that the altar has gathered, for heroes. No tap leads there.
struct ExperiencePool {};
struct SC_ALTAR_VIEW_DATA {};

// --- Alchemist
struct SHOW_ALCHEMY_VIEW {};
struct REMOVE_ALCHEMY_VIEW {};
struct REFRESH_ALCHEMY_VIEW {};
/// One place of the workshop.
struct SHOW_ALCHEMY_DETAIL_VIEW {
    std::string pos_id;  ///< "1" to "3"
};
struct REMOVE_ALCHEMY_DETAIL_VIEW {};
/// What has come of an item.
struct SHOW_ALCHEMY_GET_ITEM_VIEW {
    Data item_list;     ///< counts by their ids
    std::string de_id;  ///< the item
};
struct REMOVE_ALCHEMY_GET_ITEM_VIEW {};

// --- Sanctuary
/// Who hides, and how long.
struct SHOW_SANCTUARYINFOVIEW {};
struct REMOVE_SANCTUARYINFOVIEW {};
/// Who shall hide.
struct SHOW_SANCTUARYSELECTVIEW {};
struct REMOVE_SANCTUARYSELECTVIEW {};

// --- Ship
struct REMOVE_SHIPVIEW {};
struct UPDATE_SHIPVIEW {};
/// What a package of the ship holds.
struct SHOW_SPECIAL_REWARD_VIEW {
    int id = 0;
};
struct REMOVE_SPECIAL_REWARD_VIEW {};
struct TakeShipData {
    Data view;
};

// --- Watchtower
struct SHOW_OBSERVATIONTOWERVIEW {};
struct REMOVE_OBSERVATIONTOWERVIEW {};
struct UPDATE_OBSERVATIONTOWERVIEW {};

/// An older list of marches, with fixed examples.
struct OlderWatchTower {
    int build_idu = 0;
    int lv = 0;
};
/// Tells the player who has attacked his city, and what he has lost.
struct AttackNotice {
    struct Attacker {
        std::string head, img, name;
        int lv = 0;
        std::string group_name;  ///< his guild; empty without one
        double sword = 0;
    };
    Attacker offensive;
    std::vector<std::pair<std::string, double>> res;  ///< lost resources and items
    std::optional<double> medal_change;               ///< lost medals
    bool is_world_protect = false;                    ///< the city has a shield now
};

// --- Embassy
/// The embassy as it stands; id and level name its rows in the building table.
struct EmbassyData {
    std::string id;
    int lv = 0;
    int build_idu = 0;
};
struct SHOW_EMBASSY_REFINFOREC_VIEW : EmbassyData {};
struct REMOVE_EMBASSY_REFINFOREC_VIEW {};
struct SHOW_EMBASSY_STATION_VIEW : EmbassyData {};
struct REMOVE_EMBASSY_STATION_VIEW {};
struct REFERSH_EMBASSYDATA {};
/// An older screen of the embassy, with fixed examples.
struct OlderEmbassy : EmbassyData {
    enum class Shows { Reinforcements, NoReinforcements, Upgrade } shows{};
};
/// What the player reads there before he sends soldiers to an ally; for a kind of soldiers, their dismissal.
struct ReinforceTip {
    std::optional<FireSoldier> soldier;
};
