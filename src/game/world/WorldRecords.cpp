#include "game/world/WorldRecords.h"

#include "base/Record.h"
#include "base/Text.h"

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

template <>
Fields<MapCreepDetailDataStruct> fieldsOf() {
    return {
        {"id", &MapCreepDetailDataStruct::id},           {"hp", &MapCreepDetailDataStruct::hp},
        {"endTime", &MapCreepDetailDataStruct::endTime}, {"power", &MapCreepDetailDataStruct::power},
        {"lv", &MapCreepDetailDataStruct::lv},           {"type", &MapCreepDetailDataStruct::type},
    };
}

template <>
Fields<MapNestDetailDataStruct> fieldsOf() {
    return {
        {"id", &MapNestDetailDataStruct::id},
        {"power", &MapNestDetailDataStruct::power},
        {"endTime", &MapNestDetailDataStruct::endTime},
        {"lv", &MapNestDetailDataStruct::lv},
    };
}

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

template <>
Fields<MapResDataStruct> fieldsOf() {
    return {
        {"id", &MapResDataStruct::type, required("MapResDataStruct id is nil")},
        {"eT", &MapResDataStruct::endTime},
        {"num", &MapResDataStruct::num},
    };
}

template <>
Fields<MapPowerDataStruct> fieldsOf() {
    return {
        {"id", &MapPowerDataStruct::type, required("MapPowerDataStruct id is nil")},
        {"eT", &MapPowerDataStruct::endTime, required("MapPowerDataStruct e_t is nil")},
        {"power", &MapPowerDataStruct::power, required("MapPowerDataStruct power is nil")},
    };
}

template <>
Fields<MapCreepsDataStruct> fieldsOf() {
    return {
        {"id", &MapCreepsDataStruct::type, required("MapCreepsDataStruct id is nil")},
        {"eT", &MapCreepsDataStruct::endTime},
        {"hp", &MapCreepsDataStruct::hp, required("MapCreepsDataStruct hp is nil")},
    };
}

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

template <>
Fields<MarchDataStruct> fieldsOf() {
    return {
        {"id", &MarchDataStruct::marchId, required("MarchDataStruct march_id is nil")},
        {"tp", &MarchDataStruct::type, required("MarchDataStruct tp is nil")},
        {"to", &MarchDataStruct::state, required("MarchDataStruct to is nil")},
        {"startTime", &MarchDataStruct::startTime, required("MarchDataStruct startTime is nil")},
        {"endTime", &MarchDataStruct::endTime, required("MarchDataStruct endTime is nil")},
        {"startPosX", &MarchDataStruct::startX, required("MarchDataStruct startPosX is nil")},
        {"startPosY", &MarchDataStruct::startY, required("MarchDataStruct startPosY is nil")},
        {"endPosX", &MarchDataStruct::endX, required("MarchDataStruct e_x is nil")},
        {"endPosY", &MarchDataStruct::endY, required("MarchDataStruct e_y is nil")},
        {"gName", &MarchDataStruct::guildName},
        {"gid", &MarchDataStruct::guildId},
        {"name", &MarchDataStruct::userName},
        {"uid", &MarchDataStruct::uid},
        {"dstUid", &MarchDataStruct::dstUid},
    };
}

template <>
Fields<ExpeditionDataStruct> fieldsOf() {
    return {
        {"kingdom", &ExpeditionDataStruct::kingdom},
        {"x", &ExpeditionDataStruct::x},
        {"y", &ExpeditionDataStruct::y},
        {"tp", &ExpeditionDataStruct::type},
        {"formation", &ExpeditionDataStruct::formation},
        {"resources", &ExpeditionDataStruct::resources},
    };
}

template <>
Fields<MarchQueueDataStruct> fieldsOf() {
    return {
        {"marchId", &MarchQueueDataStruct::marchId, required("MarchQueueDataStruct march_id is nil")},
        {"marchTp", &MarchQueueDataStruct::type, required("MarchQueueDataStruct tp is nil")},
        {"mapTp", &MarchQueueDataStruct::terrainType},
        {"mapInfoId", &MarchQueueDataStruct::terrainInfoType},
        {"marchTo", &MarchQueueDataStruct::state, required("MarchQueueDataStruct to is nil")},
        {"sTime", &MarchQueueDataStruct::startTime, required("MarchQueueDataStruct startTime is nil")},
        {"eTime", &MarchQueueDataStruct::endTime, required("MarchQueueDataStruct endTime is nil")},
        {"startPosX", &MarchQueueDataStruct::startX, required("MarchQueueDataStruct startPosX is nil")},
        {"startPosY", &MarchQueueDataStruct::startY, required("MarchQueueDataStruct startPosY is nil")},
        {"endPosX", &MarchQueueDataStruct::endX, required("MarchQueueDataStruct e_x is nil")},
        {"endPosY", &MarchQueueDataStruct::endY, required("MarchQueueDataStruct e_y is nil")},
        {"gName", &MarchQueueDataStruct::targetGuildName},
        {"name", &MarchQueueDataStruct::targetName},
        {"kid", &MarchQueueDataStruct::targetKingdom},
        {"lv", &MarchQueueDataStruct::targetLv},
        {"massId", &MarchQueueDataStruct::massId},
        {"weight", &MarchQueueDataStruct::weight},
        {"formation", &MarchQueueDataStruct::formation},
    };
}

template <>
Fields<MassPublisherDataStruct> fieldsOf() {
    return {
        {"uid", &MassPublisherDataStruct::uid},
        {"name", &MassPublisherDataStruct::name},
        {"img", &MassPublisherDataStruct::headUrl},
        {"head", &MassPublisherDataStruct::head},
        {"gId", &MassPublisherDataStruct::guildId},
        {"gName", &MassPublisherDataStruct::guildName},
        {"SgName", &MassPublisherDataStruct::guildShortName},
        {"k", &MassPublisherDataStruct::kingdom},
        {"x", &MassPublisherDataStruct::x},
        {"y", &MassPublisherDataStruct::y},
        {"marchId", &MassPublisherDataStruct::marchId},
        {"isGo", &MassPublisherDataStruct::isGo},
        {"startTime", &MassPublisherDataStruct::startTime},
        {"endTime", &MassPublisherDataStruct::endTime},
        {"lastTime", &MassPublisherDataStruct::lastTime},
        {"onTime", &MassPublisherDataStruct::onTime},
        {"sum", &MassPublisherDataStruct::soldierSum},
        {"total", &MassPublisherDataStruct::scale},
        {"lord", &MassPublisherDataStruct::lord},
        {"soldier", &MassPublisherDataStruct::soldier},
        {"hero", &MassPublisherDataStruct::hero},
    };
}

template <>
Fields<MassParticipantDataStruct> fieldsOf() {
    return {
        {"uid", &MassParticipantDataStruct::uid},
        {"name", &MassParticipantDataStruct::name},
        {"img", &MassParticipantDataStruct::headUrl},
        {"head", &MassParticipantDataStruct::head},
        {"gName", &MassParticipantDataStruct::guildName},
        {"SgName", &MassParticipantDataStruct::guildShortName},
        {"sum", &MassParticipantDataStruct::soldierSum},
        {"startTime", &MassParticipantDataStruct::startTime},
        {"endTime", &MassParticipantDataStruct::endTime},
        {"marchId", &MassParticipantDataStruct::marchId},
        {"soldier", &MassParticipantDataStruct::soldier},
    };
}

template <>
Fields<AssailantDataStruct> fieldsOf() {
    return {
        {"uid", &AssailantDataStruct::uid},
        {"name", &AssailantDataStruct::name},
        {"img", &AssailantDataStruct::headUrl},
        {"head", &AssailantDataStruct::head},
        {"gId", &AssailantDataStruct::guildId},
        {"gName", &AssailantDataStruct::guildName},
        {"SgName", &AssailantDataStruct::guildShortName},
        {"k", &AssailantDataStruct::kingdom},
        {"bossId", &AssailantDataStruct::bossId},
        {"bossLv", &AssailantDataStruct::bossLv},
        {"x", &AssailantDataStruct::x},
        {"y", &AssailantDataStruct::y},
        {"total", &AssailantDataStruct::soldierSum},
        {"wonder", &AssailantDataStruct::wonderId},
    };
}

template <>
Fields<MassDataStruct> fieldsOf() {
    return {
        {"massId", &MassDataStruct::massId, required},       {"endTime", &MassDataStruct::endTime, required},
        {"publisher", &MassDataStruct::publisher, required}, {"participant", &MassDataStruct::participant},
        {"beAttack", &MassDataStruct::assailant, required},
    };
}

Data MarchOrder::fields() const {
    Data order = Data::map({{"tp", int(tp)}, {"k", k}, {"x", target.x}, {"y", target.y}});
    order.set("formation", formation.data());
    if (!massId.empty()) order.set("massId", massId);
    if (lastTime > 0) order.set("lastTime", lastTime);
    if (!goods.empty()) {
        Data loaded = Data::map();
        for (const auto& [code, count] : goods) loaded.set(code, count);
        order.set("resources", loaded);
    }
    return order;
}

/// An army reaches a monster a little before its line on the map ends.
void MarchDataStruct::completed() {
    if (state == March_State::Go && type == March_Type::MARCH_TP_NPC) endTime -= 2;
}

void MarchQueueDataStruct::completed() {
    for (const KV& soldiers : formation.soldier) legionScale += int(text::toWhole(soldiers.v).value_or(0));
}

void MassPublisherDataStruct::completed() {
    if (startTime == 0) startTime = endTime - lastTime;
}

void MassDataStruct::completed() { publisher.completed(); }

bool readValue(MassParticipants& participants, const Data& data, Reading& reading) {
    std::vector<MassParticipantDataStruct> list;
    if (!readValue(list, data, reading)) return false;
    for (MassParticipantDataStruct& each : list) {
        const std::string uid = each.uid;
        participants[uid] = std::move(each);
    }
    return true;
}
