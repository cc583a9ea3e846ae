#pragma once

#include "game/core/ConfigTable.h"
#include "game/core/Cost.h"

/// Goods of the merchant ship.
struct ShipRow {
    Amounts<double> exchange;  ///< what the player gets
    Amounts<double> consume;   ///< … and gives
    int star = 0;
    int type = 0;
};
extern const ConfigTable<ShipRow> shipGoods;
