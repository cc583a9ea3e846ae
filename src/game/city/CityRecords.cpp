/*
 * Ties the keys of the server's records to the members of the structs, one table to a type.
 * Whoever reads a record looks up the table of its type and fills the struct from it; the warning
 * of the watchtower holds a march, and the march holds heroes, which have tables of their own. The
 * keys are the server's spelling and must stay letter by letter, while a member can be renamed
 * together with its entry here.
 */
#include "game/city/CityRecords.h"

#include "base/Record.h"

// Neither idu nor unique_id is in this table. The idu is the key of the entry in the server's
// list, so the code that walks the list has to set it.
template <>
Fields<BarrackDataStruct> fieldsOf() {
    return {
        {"build_id", &BarrackDataStruct::build_id, required},
        {"build_lv", &BarrackDataStruct::build_lv, required},
    };
}

template <>
Fields<TrapsDataStruct> fieldsOf() {
    // The server's "sum" holds only the usable traps, whereas the method sum() adds the hurt ones:
    // 30 usable and 5 hurt make 35. The trapId comes from the key of the list, not from here.
    return {
        {"sum", &TrapsDataStruct::currentCanUseNum, required("TrapsDataStruct sum is nil")},
        {"hurt", &TrapsDataStruct::hurt},
    };
}

template <>
Fields<ObservationTowerDataStruct::Hero> fieldsOf() {
    using Hero = ObservationTowerDataStruct::Hero;
    return {{"lv", &Hero::lv}, {"star", &Hero::star}};
}
// A value that is no container, such as "", counts as read and leaves the hero untouched, so a
// fresh one keeps an empty lv and star 0.
bool readValue(ObservationTowerDataStruct::Hero& hero, const Data& data, Reading& reading) {
    return !data.isContainer() || readFields(data, reading, hero);
}

template <>
Fields<ObservationTowerDataStruct::Offensive> fieldsOf() {
    using Offensive = ObservationTowerDataStruct::Offensive;
    // The optional members keep "not told" apart from a real 0, which plain numbers such as x and
    // y can't do.
    return {
        {"end_time", &Offensive::endTime},
        {"arrive_time", &Offensive::arriveTime},
        {"name", &Offensive::name},
        {"img", &Offensive::img},
        {"head", &Offensive::head},
        {"g_name", &Offensive::guildName},
        {"k", &Offensive::kingdom},
        {"x", &Offensive::x},
        {"y", &Offensive::y},
        {"tp", &Offensive::terrainType},
        {"c_k", &Offensive::c_k},
        {"c_x", &Offensive::c_x},
        {"c_y", &Offensive::c_y},
        {"have_lord", &Offensive::haveLord},
        {"hero_num", &Offensive::heroNums},
        {"hero_info", &Offensive::heroInfo},
        {"hero", &Offensive::hero},
        {"soldier_num", &Offensive::soldierNums},
        {"soldier_num_e", &Offensive::soldierNumE},
        {"soldier_type", &Offensive::soldierType},
        {"soldier", &Offensive::soldierInfo},
        {"soldier_info_e", &Offensive::soldierInfoE},
    };
}

template <>
Fields<ObservationTowerDataStruct> fieldsOf() {
    return {
        {"type", &ObservationTowerDataStruct::type},
        {"time", &ObservationTowerDataStruct::time},
        {"marching_id", &ObservationTowerDataStruct::marchId},
        {"offensive", &ObservationTowerDataStruct::info},
    };
}

template <>
Fields<PrisonCellDataStrcut> fieldsOf() {
    // No field is required here, so the defaults of the struct, such as guildId "0", stand in for
    // what isn't sent.
    return {
        {"uid", &PrisonCellDataStrcut::uid},
        {"name", &PrisonCellDataStrcut::name},
        {"head", &PrisonCellDataStrcut::head},
        {"img", &PrisonCellDataStrcut::img},
        {"lv", &PrisonCellDataStrcut::lv},
        {"k", &PrisonCellDataStrcut::kingdom},
        {"x", &PrisonCellDataStrcut::x},
        {"y", &PrisonCellDataStrcut::y},
        {"ransom", &PrisonCellDataStrcut::ransom},
        {"state", &PrisonCellDataStrcut::state},
        {"sTime", &PrisonCellDataStrcut::startTime},
        {"eTime", &PrisonCellDataStrcut::endTime},
        {"gid", &PrisonCellDataStrcut::guildId},
        {"gName", &PrisonCellDataStrcut::guildName},
        {"gSName", &PrisonCellDataStrcut::guildShortName},
        {"wingId", &PrisonCellDataStrcut::wingId},
        {"weaponId", &PrisonCellDataStrcut::weaponId},
        {"fashionId", &PrisonCellDataStrcut::fashionId},
    };
}

template <>
Fields<StationedLordDataStruct> fieldsOf() {
    // Who the lord is and where he comes from must be there; his name and pictures may be missing.
    return {
        {"uid", &StationedLordDataStruct::uid, required},
        {"head", &StationedLordDataStruct::head},
        {"img", &StationedLordDataStruct::img},
        {"name", &StationedLordDataStruct::name},
        {"k", &StationedLordDataStruct::kingdom, required},
        {"x", &StationedLordDataStruct::x, required},
        {"y", &StationedLordDataStruct::y, required},
    };
}
