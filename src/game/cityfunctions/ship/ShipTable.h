#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

/// Goods of the merchant ship.
struct ShipRow {
    Amounts<double> exchange;  ///< what the player gets
    Amounts<double> consume;   ///< … and gives
    int star = 0;              ///< 1 to 5: how good an offer it is
};
extern const ConfigTable<ShipRow> shipGoods;
