/*
 * Ties the server's field names to the members of the jail and mount records, so that the record
 * reader can fill them by key.
 */
#include "game/lord/LordRecords.h"

#include "base/Record.h"

template <>
Fields<LordJailDataStruct> fieldsOf() {
    // The quoted keys are the server's, and several differ from the members, as "k" for the
    // kingdom: a member can be renamed freely, a key cannot.
    return {
        {"uid", &LordJailDataStruct::uid},
        {"name", &LordJailDataStruct::name},
        {"head", &LordJailDataStruct::head},
        {"img", &LordJailDataStruct::img},
        {"gid", &LordJailDataStruct::guildId},
        {"gSName", &LordJailDataStruct::guildShortName},
        {"k", &LordJailDataStruct::kingdom},
        {"x", &LordJailDataStruct::x},
        {"y", &LordJailDataStruct::y},
        {"ransom", &LordJailDataStruct::ransom},
        {"reward", &LordJailDataStruct::reward},
        {"status", &LordJailDataStruct::state},
        {"sTime", &LordJailDataStruct::startTime},
        {"eTime", &LordJailDataStruct::endTime},
    };
}

template <>
Fields<LordMountDataStruct> fieldsOf() {
    return {
        {"grade", &LordMountDataStruct::grade},
        {"on", &LordMountDataStruct::on},
        {"special", &LordMountDataStruct::special},
    };
}
