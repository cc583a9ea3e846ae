/*
 * Keeps what the watchtower knows: the marches, fetched by request, and the prompt, pushed by the
 * server. requestAllData() sends the request, handleMsg() stores the answer and announces it, and
 * askAfterArrival() asks again once marches are due.
 */
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "net/ProxyManager.h"
#include "net/gate/GatePush.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HObservationTowerCommand, HObservationTowerProxy> row{8};

/// A march against the player has been seen.
struct Ack_Notice_ObservationTown {
    static constexpr STPCODE code{"Ack_Notice_ObservationTown"};
    ObservationTower_Type type{};
    double time = 0;
};

// warningIcon() turns the type into an array index, so a kind outside this range must not reach
// the views. What is dropped leaves a line in the log.
bool isKnown(const ObservationTowerDataStruct& warning) {
    const bool isKnown = warning.type >= ObservationTower_Type::Investigation &&
                         warning.type <= ObservationTower_Type::BeStationed;
    if (!isKnown) log::warn("The watchtower warns of an unknown kind of march: ", int(warning.type));
    return isKnown;
}

}  // namespace

template <>
Fields<Get_Observation_Tower::Answer> fieldsOf() {
    return {{"log", &Get_Observation_Tower::Answer::log}};
}

template <>
Fields<Ack_Notice_ObservationTown> fieldsOf() {
    return {{"type", &Ack_Notice_ObservationTown::type}, {"time", &Ack_Notice_ObservationTown::time}};
}

HObservationTowerCommand::HObservationTowerCommand() : BuildingCommand(building::watchtower) {
    onPush<Ack_Notice_ObservationTown>(scope(),
                                       [this](const auto& push) { setPromptData(push.type, push.time); });
}

void HObservationTowerCommand::setPromptData(ObservationTower_Type type, double time) {
    prompt_ = {time, type};
    _GSN(UPDATE_OBSERVATION_TOWER_PROMPT{});
}

void HObservationTowerCommand::askAfterArrival() {
    bool isNews = false;
    // The key is the march together with its arrival time, so a march that gets a new time is
    // asked after again. The emplace runs for each due march even when isNews is already true, so
    // all are recorded and a single request covers them.
    for (const ObservationTowerDataStruct& warning : data_.info)
        if (const double arrival = warning.info.arriveTime; arrival > 0 && arrival <= getServerTime())
            isNews |= arrived_.emplace(warning.marchId, arrival).second;
    if (isNews) _GPHP<HObservationTowerProxy>()->requestAllData();
}

void HObservationTowerCommand::handleMsg(const Reply<Get_Observation_Tower>& reply) {
    // An answer without a log keeps the earlier list, while an empty log clears it. The views are
    // told in both cases.
    if (reply.answer.log) {
        data_.info = *reply.answer.log;
        std::erase_if(data_.info,
                      [](const ObservationTowerDataStruct& warning) { return !isKnown(warning); });
    }
    _GSN(UPDATE_OBSERVATIONTOWERVIEW{});
}

void HObservationTowerProxy::requestAllData() const { sendMsg(Get_Observation_Tower{}); }
