/*
 * Asks the server for the altar's period and keeps the answer. handleMsg stores both times before
 * it sends SC_ALTAR_VIEW_DATA, so whoever hears the message reads the new ones through getData.
 */
#include "game/cityfunctions/altar/HAltarCommand.h"

#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HAltarCommand, HAltarProxy> row{17};

}  // namespace

template <>
Fields<Prison_Altar::Answer> fieldsOf() {
    return {{"startTime", &Prison_Altar::Answer::startTime}, {"endTime", &Prison_Altar::Answer::endTime}};
}

HAltarCommand::HAltarCommand() : BuildingCommand(building::altar) {}

void HAltarCommand::handleMsg(const Reply<Prison_Altar>& reply) {
    // A reply without info keeps the former times and sends no message.
    if (!reply.hasInfo) return;
    data_.startTime = reply.answer.startTime;
    data_.endTime = reply.answer.endTime;
    _GSN(SC_ALTAR_VIEW_DATA{});
}

void HAltarProxy::requestPrisonAltar() const { sendMsg(Prison_Altar{}); }
