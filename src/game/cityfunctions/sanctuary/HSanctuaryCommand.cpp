/*
 * Keeps who hides in the sanctuary and until when, and has them called back when the time is over.
 * The record comes either with the login data or with the reply to a request to hide; both ways
 * replace it and then set the timer anew. The reply to going back clears it. Screens read it
 * through getData, so the record has to be changed before the timer is set and the messages go
 * out.
 */
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/player/LoginStep.h"
#include "core/tables/ServerRecord.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/general/JobTimer.h"
#include "game/hud/HudMessages.h"
#include "net/CommandRows.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

constexpr const char* timer = "SANCTUARY_TIMER";

const HttpRow<HSanctuaryCommand, HSanctuaryProxy> row{11};
const LoginStep state{LoginOrder::Buildings, "shelter", [](const Data& info) {
                          _GPHC<HSanctuaryCommand>()->setShelterSoldiersData(info["shelter_data"]);
                      }};

/// Who hides, and who doesn't, has changed.
void refresh() {
    // The soldiers and the city's increases are asked for again; nothing is added or taken off
    // here.
    _GPHP<HBarracksProxy>()->requestSoldierInfo();
    _GPHP<HCityIncreaseProxy>()->requestCityIncreaseData();
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::shelter});
}

}  // namespace

template <>
Fields<Shelter_Soldiers::Answer> fieldsOf() {
    return {{"end_time", &Shelter_Soldiers::Answer::end_time}};
}

// The formation is missing here on purpose of its place: lord and soldier lie beside end_time in
// the same flat record, so setShelterSoldiersData reads that record a second time with the fields
// below.
template <>
Fields<HSanctuaryCommand::Shelter> fieldsOf() {
    using Shelter = HSanctuaryCommand::Shelter;
    return {{"end_time", &Shelter::endTime}, {"time_id", &Shelter::time_id}};
}

template <>
Fields<ShelteredArmy> fieldsOf() {
    return {{"lord", &ShelteredArmy::lord}, {"soldier", &ShelteredArmy::soldier}};
}

// The request nests what the login record holds flat. For time 4, lord 1 and 50 soldiers of one
// kind it has time_id 4 and a formation, in which lord is 1 and soldier maps the id of that kind
// to 50.
Data Shelter_Soldiers::fields() const {
    Data soldiers = Data::map();
    for (const auto& [id, count] : formation.soldier) soldiers.set(id, count);
    return Data::map(
        {{"time_id", time_id}, {"formation", Data::map({{"lord", formation.lord}, {"soldier", soldiers}})}});
}

HSanctuaryCommand::HSanctuaryCommand() : BuildingCommand(building::sanctuary) {}

// Brings the timer in line with the record, so it has to follow each change of it. Without a
// record the timer is stopped.
void HSanctuaryCommand::callAtEnd() {
    if (!sanctuaryData_) return gTimer->stop(timer);
    // An end in the past becomes a moment just ahead: with a server time of 1000, an end of 900
    // gives 1001, and an end of 5000 stays.
    const double end = std::max(sanctuaryData_->endTime, getServerTime() + 1);
    startJobTimer({timer, end}, scope(),
                  [] { _GPHP<HSanctuaryProxy>()->requestShelterSoldiersGoBack({.mask = false}); });
}

void HSanctuaryCommand::setShelterSoldiersData(const Data& record) {
    // Cleared first, so that an empty record leaves nobody hiding.
    sanctuaryData_.reset();
    if (record.size()) {
        sanctuaryData_ = readServerRecord<Shelter>(record);
        sanctuaryData_->formation = readServerRecord<ShelteredArmy>(record);
    }
    callAtEnd();
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::shelter});
}

void HSanctuaryCommand::handleMsg(const Reply<Shelter_Soldiers>& reply) {
    if (!reply.hasInfo) return;
    showMsg("Maincity_83");
    // The answer brings nothing but the end. Who hides, and for which time, is taken from the
    // request that this reply belongs to.
    sanctuaryData_ = {reply.answer.end_time, reply.asked.formation, reply.asked.time_id};
    callAtEnd();
    refresh();
}

// Serves the player's call and the timer's alike. With the record gone, callAtEnd stops the timer,
// so that an early return isn't followed by a second call at the old end.
void HSanctuaryCommand::handleMsg(const Reply<Shelter_Soldiers_GoBack>&) {
    showMsg("Maincity_84");
    _GSN(REMOVE_SANCTUARYINFOVIEW{});
    sanctuaryData_.reset();
    callAtEnd();
    refresh();
}

void HSanctuaryProxy::requestShelterSoldiers(int time_id, const ShelteredArmy& formation) const {
    sendMsg(Shelter_Soldiers{time_id, formation});
}
void HSanctuaryProxy::requestShelterSoldiersGoBack(RequestOptions options) const {
    sendMsg(Shelter_Soldiers_GoBack{}, options);
}
