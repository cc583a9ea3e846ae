/*
 * Maps the columns of the ride table to `RideRow`, with only type and grade required, and defines
 * that table and the one of effects.
 */
#include "game/lord/mount/RideTable.h"

template <>
Fields<RideRow> fieldsOf() {
    return {{"type", &RideRow::type, required},
            {"grade", &RideRow::grade, required},
            {"key", &RideRow::key},
            {"name", &RideRow::name},
            {"advance", &RideRow::advance},
            {"exchange", &RideRow::exchange}};
}

const ConfigTable<RideRow> rides{"brannock_mount_FB"};
const ConfigTable<std::vector<GearEffect>> rideEffects{"brannock_mount_effect_FB"};
