/*
 * Maps the server's short keys to the members of the kingdom's records. Each `fieldsOf`
 * specialization serves one struct, and generic readers pick it by type, so a new member stays
 * unfilled until it has a line here. The keys belong to the protocol: a member may be renamed
 * freely, its key may not.
 */
#include "game/world/kingdom/KingdomRecords.h"

#include "base/Record.h"

template <>
Fields<WonderViewDataStruct> fieldsOf() {
    using Wonder = WonderViewDataStruct;
    return {
        {"gid", &Wonder::guildId},
        {"gName", &Wonder::guildName},
        {"gSName", &Wonder::guildShortName},
        {"gImg", &Wonder::gImg},
        {"uid", &Wonder::kingUid},
        {"name", &Wonder::kingName},
        {"wingId", &Wonder::kingWingId},
        {"fashionId", &Wonder::kingFashionId},
        {"weaponId", &Wonder::kingWeaponId},
        {"status", &Wonder::state},
        {"nextOpenTime", &Wonder::nextOpenTime},
        {"pkEndTime", &Wonder::pkEndTime},
        {"k", &Wonder::kingdom},
        {"x", &Wonder::x},
        {"y", &Wonder::y},
    };
}

template <>
Fields<KingdomTitleDataStruct> fieldsOf() {
    using Title = KingdomTitleDataStruct;
    // The guild's short name comes as `gSN` here, but as `gSName` for wonders and receivers of
    // grants.
    return {
        {"titleId", &Title::titleId},    {"uid", &Title::uid},   {"name", &Title::name},
        {"gSN", &Title::guildShortName}, {"head", &Title::head}, {"img", &Title::img},
        {"k", &Title::kingdom},          {"x", &Title::x},       {"y", &Title::y},
    };
}

template <>
Fields<KingdomGrantDataStruct::Receiver> fieldsOf() {
    using Receiver = KingdomGrantDataStruct::Receiver;
    // Covers only the receiver; the grant around it is put together in `Read_King_Grant::read`.
    return {{"uid", &Receiver::uid}, {"name", &Receiver::name}, {"gSName", &Receiver::gSName}};
}

template <>
Fields<KingEnchanceDataStruct> fieldsOf() {
    using Buff = KingEnchanceDataStruct;
    return {{"id", &Buff::id}, {"sTime", &Buff::startTime}, {"eTime", &Buff::endTime}};
}

template <>
Fields<BookmarkDataStruct> fieldsOf() {
    using Mark = BookmarkDataStruct;
    return {
        {"type", &Mark::type}, {"name", &Mark::name}, {"k", &Mark::kingdom}, {"x", &Mark::x}, {"y", &Mark::y},
    };
}
