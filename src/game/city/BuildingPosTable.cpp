#include "game/city/BuildingPosTable.h"

#include "engine/GeometryFields.h"

template <>
Fields<BuildingPosRow> fieldsOf() {
    return {
        {"type", &BuildingPosRow::type, required},
        {"build_id", &BuildingPosRow::build_id},
        {"unlock_b1_lv", &BuildingPosRow::unlock_b1_lv, required},
        {"pos", &BuildingPosRow::pos, required},
    };
}

const ConfigTable<BuildingPosRow> buildingPositions{"building_pos"};
