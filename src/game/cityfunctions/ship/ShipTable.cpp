/*
 * Loads the ship's goods, whose rows must name what the player gets.
 */
#include "game/cityfunctions/ship/ShipTable.h"

template <>
Fields<ShipRow> fieldsOf() {
    return {
        {"exchange", &ShipRow::exchange, required}, {"consume", &ShipRow::consume}, {"star", &ShipRow::star}};
}

const ConfigTable<ShipRow> shipGoods{"brannock_boat"};
