/*
 * Ties the keys of the server's messages to the members of the map records, one specialization of
 * fieldsOf for each record. The records fall into cells as the map shows them, details of a single
 * cell, and short forms of resource, power and creeps cells. Keys and members often differ in
 * name, and the same key can fill different members in different records, so each pair has to be
 * checked on its own. A record comes before the one that contains it, because an explicit
 * specialization must be declared before a use that would instantiate it.
 */
#include "game/world/WorldRecords.h"

#include "base/Record.h"

// Two keys are easily confused: "id" fills `type`, the id that names and tables are looked up by,
// while "type" fills the number `npcType`. One record serves all kinds of cells, so members such
// as `hp` or `pkEndTime` mean something for some of them only.
template <>
Fields<MapCellInfo> fieldsOf() {
    return {
        {"id", &MapCellInfo::type},
        {"eT", &MapCellInfo::endTime},
        {"num", &MapCellInfo::num},
        {"hp", &MapCellInfo::hp},
        {"power", &MapCellInfo::power},
        {"shield", &MapCellInfo::shield},
        {"jail", &MapCellInfo::jail},
        {"attack", &MapCellInfo::attack},
        {"title", &MapCellInfo::title},
        {"type", &MapCellInfo::npcType},
        {"gImg", &MapCellInfo::gImg},
        {"state", &MapCellInfo::state},
        {"nextOpenTime", &MapCellInfo::nextOpenTime},
        {"pkEndTime", &MapCellInfo::pkEndTime},
    };
}

// The coordinates are required, each with a message of its own, since they make the key by which a
// cell is found. `info` is required as well, as names of resources, creeps and wonders are built
// from its id.
template <>
Fields<MapDataStruct> fieldsOf() {
    return {
        {"uid", &MapDataStruct::uid},
        {"k", &MapDataStruct::kingdom},
        {"x", &MapDataStruct::x, required("MapDataStruct x is nil")},
        {"y", &MapDataStruct::y, required("MapDataStruct y is nil")},
        {"lv", &MapDataStruct::lv},
        {"tp", &MapDataStruct::type},
        {"uN", &MapDataStruct::userName},
        {"gN", &MapDataStruct::guildName},
        {"gid", &MapDataStruct::guildId},
        {"marchId", &MapDataStruct::marchId},
        {"info", &MapDataStruct::info, required},
    };
}

// "lv" is the level of the main city and "lord" the state of its lord. `power` and `killNum` are
// text here, though `power` is a number in MapCellInfo. Soldiers, heroes, prisoners and the lord's
// state are optional, so that an unknown value can be told from an empty list or a 0.
template <>
Fields<MapCityDetailDataStruct> fieldsOf() {
    return {
        {"uid", &MapCityDetailDataStruct::uid},
        {"name", &MapCityDetailDataStruct::name},
        {"gname", &MapCityDetailDataStruct::guildName},
        {"power", &MapCityDetailDataStruct::power},
        {"killNum", &MapCityDetailDataStruct::killNum},
        {"img", &MapCityDetailDataStruct::img},
        {"head", &MapCityDetailDataStruct::head},
        {"gid", &MapCityDetailDataStruct::guildId},
        {"kid", &MapCityDetailDataStruct::kid},
        {"vipLv", &MapCityDetailDataStruct::vipLv},
        {"guildOrder", &MapCityDetailDataStruct::guildOrder},
        {"titleStr", &MapCityDetailDataStruct::titleStr},
        {"hasEmbassy", &MapCityDetailDataStruct::hasEmbassy},
        {"soldier", &MapCityDetailDataStruct::soldier},
        {"hero", &MapCityDetailDataStruct::hero},
        {"lv", &MapCityDetailDataStruct::mainCityLv},
        {"lord", &MapCityDetailDataStruct::lordState},
        {"jailList", &MapCityDetailDataStruct::jailList},
    };
}

// "gid" and "gname" describe the guild of whoever gathers there, whose own id is "uid".
template <>
Fields<MapResDetailDataStruct> fieldsOf() {
    return {
        {"uid", &MapResDetailDataStruct::uid},
        {"gid", &MapResDetailDataStruct::guildId},
        {"gname", &MapResDetailDataStruct::guildName},
        {"maxNum", &MapResDetailDataStruct::maxNum},
        {"startTime", &MapResDetailDataStruct::startTime},
        {"endTime", &MapResDetailDataStruct::endTime},
        {"weight", &MapResDetailDataStruct::weight},
        {"lv", &MapResDetailDataStruct::lv},
    };
}

// Here "id" and "type" go to members of the same name, unlike in MapCellInfo, where "id" fills
// `type`.
template <>
Fields<MapCreepDetailDataStruct> fieldsOf() {
    return {
        {"id", &MapCreepDetailDataStruct::id},           {"hp", &MapCreepDetailDataStruct::hp},
        {"endTime", &MapCreepDetailDataStruct::endTime}, {"power", &MapCreepDetailDataStruct::power},
        {"lv", &MapCreepDetailDataStruct::lv},           {"type", &MapCreepDetailDataStruct::type},
    };
}

// A nest has neither `hp` nor `type`, so it cannot share the record of the creeps.
template <>
Fields<MapNestDetailDataStruct> fieldsOf() {
    return {
        {"id", &MapNestDetailDataStruct::id},
        {"power", &MapNestDetailDataStruct::power},
        {"endTime", &MapNestDetailDataStruct::endTime},
        {"lv", &MapNestDetailDataStruct::lv},
    };
}

// `type` and `state` are enums here, while the cell on the map keeps `state` as a plain number and
// its "type" as `npcType`.
template <>
Fields<MapWonderDetailDataStruct> fieldsOf() {
    return {
        {"id", &MapWonderDetailDataStruct::id},
        {"name", &MapWonderDetailDataStruct::name},
        {"gid", &MapWonderDetailDataStruct::gid},
        {"gImg", &MapWonderDetailDataStruct::gImg},
        {"type", &MapWonderDetailDataStruct::type},
        {"state", &MapWonderDetailDataStruct::state},
        {"nextOpenTime", &MapWonderDetailDataStruct::nextOpenTime},
        {"pkEndTime", &MapWonderDetailDataStruct::pkEndTime},
        {"gFName", &MapWonderDetailDataStruct::gFName},
        {"gSName", &MapWonderDetailDataStruct::gSName},
        {"lv", &MapWonderDetailDataStruct::lv},
        {"kid", &MapWonderDetailDataStruct::kid},
    };
}

// In the three short records "id" fills `type`, as it does in MapCellInfo. Here the id alone is
// required.
template <>
Fields<MapResDataStruct> fieldsOf() {
    return {
        {"id", &MapResDataStruct::type, required("MapResDataStruct id is nil")},
        {"eT", &MapResDataStruct::endTime},
        {"num", &MapResDataStruct::num},
    };
}

// All three values are required, the end time included, in contrast to the short records for
// resources and creeps.
template <>
Fields<MapPowerDataStruct> fieldsOf() {
    return {
        {"id", &MapPowerDataStruct::type, required("MapPowerDataStruct id is nil")},
        {"eT", &MapPowerDataStruct::endTime, required("MapPowerDataStruct e_t is nil")},
        {"power", &MapPowerDataStruct::power, required("MapPowerDataStruct power is nil")},
    };
}

// The hit points are required but the end time is not.
template <>
Fields<MapCreepsDataStruct> fieldsOf() {
    return {
        {"id", &MapCreepsDataStruct::type, required("MapCreepsDataStruct id is nil")},
        {"eT", &MapCreepsDataStruct::endTime},
        {"hp", &MapCreepsDataStruct::hp, required("MapCreepsDataStruct hp is nil")},
    };
}

// Two details arrive under other names than their members: "mapNpcDetail" is the creeps' and
// "mapBossDetail" the nest's. The coordinates are not required here, unlike those of
// MapDataStruct.
template <>
Fields<MapMeshDetailDataStruct> fieldsOf() {
    return {
        {"k", &MapMeshDetailDataStruct::kingdom},
        {"x", &MapMeshDetailDataStruct::x},
        {"y", &MapMeshDetailDataStruct::y},
        {"tp", &MapMeshDetailDataStruct::type},
        {"mapCityDetail", &MapMeshDetailDataStruct::mapCityDetail},
        {"mapResDetail", &MapMeshDetailDataStruct::mapResDetail},
        {"mapNpcDetail", &MapMeshDetailDataStruct::mapCreepDetail},
        {"mapBossDetail", &MapMeshDetailDataStruct::mapNestDetail},
        {"mapWonderDetail", &MapMeshDetailDataStruct::mapWonderDetail},
    };
}
