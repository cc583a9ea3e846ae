#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"

#include "core/messages/Questions.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HObservationTowerCommand, HObservationTowerProxy> row{8};

}  // namespace

template <>
Fields<Get_Observation_Tower::Answer> fieldsOf() {
    return {{"log", &Get_Observation_Tower::Answer::log}};
}

HObservationTowerCommand::HObservationTowerCommand() {
    gQuestions->obey<SetTowerPrompt>(scope(), [this](const SetTowerPrompt& prompt) {
        setPromptData(static_cast<ObservationTower_Type>(prompt.type), prompt.time);
    });
    gQuestions->answer<TowerWarning>(scope(), [this](const auto&) {
        return TowerWarning::Answer{prompt_.type, prompt_.promptTime};
    });
}

void HObservationTowerCommand::setPromptData(ObservationTower_Type type, double time) {
    prompt_ = {time, type};
    _GSN(UPDATE_OBSERVATION_TOWER_PROMPT{});
}

void HObservationTowerCommand::handleMsg(const Reply<Get_Observation_Tower>& reply) {
    if (reply.answer.log) data_.info = *reply.answer.log;
    _GSN(UPDATE_OBSERVATIONTOWERVIEW{});
}

void HObservationTowerProxy::requestAllData() const { sendMsg(Get_Observation_Tower{}); }
