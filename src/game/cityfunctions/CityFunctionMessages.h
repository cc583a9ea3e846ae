#pragma once

#include "base/Data.h"

#include <string>

// Screens of the city's functions, and what they are told. They read the present state from the commands.

// --- Prison
struct SC_PERSION_VIEW_DATA {};
struct REMOVE_PERSION_SET_RANSOM_VIEW {};
struct REMOVE_PERSION_DETAIL_VIEW {};
/// The gate tells how many lords the player holds.
struct SetPrisonerNums {
    int num = 0;
};

// --- Altar
struct SC_ALTAR_VIEW_DATA {};

// --- Alchemist
struct REFRESH_ALCHEMY_VIEW {};
/// What has come of an item.
struct SHOW_ALCHEMY_GET_ITEM_VIEW {
    Data item_list;     ///< counts by their ids
    std::string de_id;  ///< the item
};

// --- Sanctuary
/// Who hides, and how long.
struct SHOW_SANCTUARYINFOVIEW {};
struct REMOVE_SANCTUARYINFOVIEW {};
/// Who shall hide.
struct SHOW_SANCTUARYSELECTVIEW {};

// --- Ship
struct UPDATE_SHIPVIEW {};
struct TakeShipData {
    Data view;
};

// --- Watchtower
struct UPDATE_OBSERVATIONTOWERVIEW {};
/// The gate warns of a march.
struct SetTowerPrompt {
    int type = 0;  ///< `ObservationTower_Type`
    double time = 0;
};

// --- Embassy
struct REFERSH_EMBASSYDATA {};

// --- The boosts of the city have to be asked for anew
struct RequestCityIncreaseData {};
