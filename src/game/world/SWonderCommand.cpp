/*
 * Keeps the garrison of each wonder by its id and sends the orders that concern them. A full push
 * replaces a garrison, an update merges participants by uid, and a leaving member is erased; each
 * of these then sends SC_WONDER_ARMY_DATA. The proxy only sends: an order changes nothing in
 * wonderArmyData_ until a push arrives. The exception to pushes is hurry(), which another command
 * calls to set a new arrival time.
 */
#include "game/world/SWonderCommand.h"

#include "game/world/WorldMessages.h"
#include "game/world/kingdom/HKingCommand.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const SocketRow<SWonderCommand, SWonderProxy> row{8};

/// All of the garrison.
struct Ack_Wonder_Army_Data {
    static constexpr STPCODE code{"Ack_Wonder_Army_Data"};
    int wonderId = 0;
    SWonderCommand::Garrison garrison;
    static Ack_Wonder_Army_Data read(const Data& body) {
        Ack_Wonder_Army_Data push{static_cast<int>(body["wonderId"].whole()), {}};
        // Without a publisher in the body the optional stays empty, so a garrison with no leader
        // differs from one whose leader has blank values.
        if (const Data leader = body["publisher"])
            push.garrison.publisher = readServerRecord<MassPublisherDataStruct>(leader);
        push.garrison.participant = readServerRecords<MassParticipantDataStruct>(body["participant"]);
        return push;
    }
};
/// Some have joined, or have changed.
struct Ack_Wonder_Army_Update : Ack_Wonder_Army_Data {
    static constexpr STPCODE code{"Ack_Wonder_Army_Update"};
    // The body is read just like that of the full push. The separate type gives it its own code,
    // and so its own handler.
    static Ack_Wonder_Army_Update read(const Data& body) { return {Ack_Wonder_Army_Data::read(body)}; }
};
/// Somebody has left.
struct Ack_Wonder_Member_Update {
    static constexpr STPCODE code{"Ack_Wonder_Member_Update"};
    int wonderId = 0;
    std::string uid;
};
struct Ack_Wonder_Change_Laeder {
    static constexpr STPCODE code{"Ack_Wonder_Change_Laeder"};
};
struct Ack_Kingdom_TitleId {
    static constexpr STPCODE code{"Ack_Kingdom_TitleId"};
    // Kept as raw data, since it is handed on to HKingCommand as it came.
    Data KindomTitleId;
};

void join(std::vector<MassParticipantDataStruct>& garrison, const MassParticipantDataStruct& lord) {
    // Matching by uid keeps a lord from being listed twice. With A and B in the garrison, an
    // update of B and C overwrites B in its position and appends C.
    const auto known = std::find_if(garrison.begin(), garrison.end(),
                                    [&](const auto& other) { return other.uid == lord.uid; });
    if (known != garrison.end())
        *known = lord;
    else
        garrison.push_back(lord);
}

Data wonder(int kingdom, int wonderId, const Data& uid = {}) {
    // The wonder's id travels as text, the kingdom as a number. Orders that concern no single
    // player leave uid at its default.
    return Data::map({{"k", kingdom}, {"wonderId", std::to_string(wonderId)}, {"uid", uid}});
}

}  // namespace

template <>
Fields<Ack_Wonder_Member_Update> fieldsOf() {
    return {{"wonderId", &Ack_Wonder_Member_Update::wonderId}, {"uid", &Ack_Wonder_Member_Update::uid}};
}
template <>
Fields<Ack_Kingdom_TitleId> fieldsOf() {
    return {{"KindomTitleId", &Ack_Kingdom_TitleId::KindomTitleId}};
}

SWonderCommand::SWonderCommand() {
    on<Ack_Wonder_Army_Data>([this](const Ack_Wonder_Army_Data& push) {
        // Replaces everything, so participants missing from the push are gone, and so is the
        // leader if none is named.
        wonderArmyData_[push.wonderId] = push.garrison;
        _GSN(SC_WONDER_ARMY_DATA{});
    });
    on<Ack_Wonder_Army_Update>([this](const Ack_Wonder_Army_Update& push) {
        // Only participants are merged; the leader stays as the last full push gave it. The index
        // creates a garrison for a wonder not seen before.
        for (const auto& lord : push.garrison.participant)
            join(wonderArmyData_[push.wonderId].participant, lord);
        _GSN(SC_WONDER_ARMY_DATA{});
    });
    on<Ack_Wonder_Member_Update>([this](const Ack_Wonder_Member_Update& push) {
        // Uses find() so that a push for an unknown wonder doesn't create an empty garrison.
        if (const auto found = wonderArmyData_.find(push.wonderId); found != wonderArmyData_.end())
            std::erase_if(found->second.participant, [&](const auto& lord) { return lord.uid == push.uid; });
        _GSN(SC_WONDER_ARMY_DATA{});
    });
    on<Ack_Wonder_Change_Laeder>([](const auto&) {});  // the garrison comes anew
    on<Ack_Kingdom_TitleId>(
        [](const Ack_Kingdom_TitleId& push) { _GPHC<HKingCommand>()->setSelfTitleId(push.KindomTitleId); });
}

void SWonderCommand::hurry(const std::string& uid, double endTime) {
    // The caller knows the player but not the wonder, so all garrisons are searched. Each match
    // gets the new time and its own message, which carries no rally id because none is involved.
    for (auto& [wonderId, garrison] : wonderArmyData_) {
        for (MassParticipantDataStruct& lord : garrison.participant) {
            if (lord.uid != uid) continue;
            lord.endTime = endTime;
            _GSN(SC_MASS_PARTICIPANT_ACCELEATE{.uid = uid, .endTime = endTime});
        }
    }
}

void SWonderProxy::requestWonderArmyData(int kingdom, int wonderId) const {
    sendMsg({"Req_Wonder_Army_Data"}, wonder(kingdom, wonderId));
}
bool SWonderProxy::requestWonderRepatriateArmy(int kingdom, int wonderId, const std::string& uid) const {
    return sendOrder({"Req_Wonder_Repatriate_Army"}, wonder(kingdom, wonderId, uid));
}
bool SWonderProxy::requestWonderDissolution(int kingdom, int wonderId) const {
    return sendOrder({"Req_Wonder_Dissolution"}, wonder(kingdom, wonderId));
}
bool SWonderProxy::requestWonderWithdrawBySelf(int kingdom, int wonderId, const std::string& uid) const {
    return sendOrder({"Req_Wonder_Withdraw_By_Self"}, wonder(kingdom, wonderId, uid));
}
bool SWonderProxy::requestWonderChangeLeader(int kingdom, int wonderId) const {
    return sendOrder({"Req_Wonder_Change_Leader"}, wonder(kingdom, wonderId));
}
