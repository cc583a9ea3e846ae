/*
 * Ties march and rally records to the keys of the data they are read from, and builds the data of
 * an order to march. Each fieldsOf pairs keys with members and marks those that are required. The
 * completed methods derive or correct values from members that must have been read before.
 * MarchOrder::fields goes the other way, from members to keys.
 */
#include "game/world/marches/MarchRecords.h"

#include "base/Record.h"
#include "base/Text.h"

// The messages don't always repeat the key: a missing endPosX is reported as e_x. Names, guild and
// user ids are optional, so users of the record must reckon with empty ones.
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

// None of these is required, so a record that lacks some of them can still be read.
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

// Much the same facts as in MarchDataStruct, but partly under other keys: marchTo for to, sTime
// for startTime. Here name, gName and lv describe the target. legionScale has no key, since
// completed counts it from the formation.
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

// Here total goes to scale and sum to soldierSum, whereas in AssailantDataStruct total is the
// soldierSum. startTime may be missing, as completed can derive it.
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

// The uid is what readValue at the end files each participant under.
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

// Members for a player, a boss and a wonder stand side by side and none is required, so users have
// to look which of them are filled.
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

// Only participant may be missing.
template <>
Fields<MassDataStruct> fieldsOf() {
    return {
        {"massId", &MassDataStruct::massId, required},       {"endTime", &MassDataStruct::endTime, required},
        {"publisher", &MassDataStruct::publisher, required}, {"participant", &MassDataStruct::participant},
        {"beAttack", &MassDataStruct::assailant, required},
    };
}

// Optional parts are left out rather than sent empty: massId without a rally, lastTime unless
// above 0, resources without goods. The formation is set in any case, and the type goes out as its
// number.
Data MarchOrder::fields() const {
    Data order = Data::map({{"tp", int(tp)}, {"k", k}, {"x", target.x}, {"y", target.y}});
    order.set("formation", formation.data());
    if (!massId.empty()) order.set("massId", massId);
    if (lastTime > 0) order.set("lastTime", lastTime);
    if (!goods.empty()) {
        Data loaded = Data::map();
        // Each good's code becomes a key with its count as the value.
        for (const auto& [code, count] : goods) loaded.set(code, count);
        order.set("resources", loaded);
    }
    return order;
}

/// An army reaches a monster a little before its line on the map ends.
void MarchDataStruct::completed() {
    // Only the way out to a monster is shortened: an endTime of 100 becomes 98. Each call takes
    // off 2 more, so one record must not be completed twice.
    if (state == March_State::Go && type == March_Type::MARCH_TP_NPC) endTime -= 2;
}

void MarchQueueDataStruct::completed() {
    // Counts come as text, and one that can't be read as a whole number adds 0. Soldiers of "3000"
    // and "2500" make 5500, enough for MarchFigure::Senior. A second call would add them all
    // again.
    for (const KV& soldiers : formation.soldier) legionScale += int(text::toWhole(soldiers.v).value_or(0));
}

void MassPublisherDataStruct::completed() {
    // A start of 0 counts as missing: an endTime of 1000 and a lastTime of 300 give 700. Any other
    // start is kept.
    if (startTime == 0) startTime = endTime - lastTime;
}

// Passed on so that the publisher's start time is derived as well.
void MassDataStruct::completed() { publisher.completed(); }

bool readValue(MassParticipants& participants, const Data& data, Reading& reading) {
    // Read into a list first, so that a failure leaves the participants untouched.
    std::vector<MassParticipantDataStruct> list;
    if (!readValue(list, data, reading)) return false;
    for (MassParticipantDataStruct& each : list) {
        // The key is copied out before the record is moved. Of two entries with one uid the later
        // replaces the earlier, and participants from before that aren't in the list remain.
        const std::string uid = each.uid;
        participants[uid] = std::move(each);
    }
    return true;
}
