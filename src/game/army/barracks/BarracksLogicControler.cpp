/*
 * Turns the server's notices that a training began or ended into orders for the barracks on the
 * map, closing the barracks screen first; a quick training goes out with 0 seconds and asks for a
 * recount of the soldiers.
 */
#include "game/army/barracks/BarracksLogicControler.h"

#include "core/messages/Questions.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/buffs/BuffMgr.h"

#include <cmath>

namespace {

/// As long as the server says, else as long as it should take.
double trainingTime(const SC_REQUEST_SOLDIER_SUCCESS& training) {
    for (const auto& [id, left] : ask(TrainingSoldiers{}).value_or(TrainingSoldiers::Answer{}))
        if (id == training.soldier_id) return left;
    const double each = ask(TrainTimeOf{training.soldier_id}).value_or(0);
    // Rounded up before the speed-up divides it, so the result may be a fraction: 3 soldiers at
    // 2.5 s make 8, and a buff of 0.25 leaves 6.4.
    return std::ceil(each * training.num_soldier) / (1 + gBuffMgr->getCommonBuffById("10_spd_train"));
}

void trainSoldier(const SC_REQUEST_SOLDIER_SUCCESS& training) {
    _GSN(REMOVE_BARRACKSVIEW{});
    tell(BeginTraining{training.build_idu, training.soldier_id, training.num_soldier,
                       training.quick ? 0 : trainingTime(training)});
    if (training.quick) tell(RequestSoldierInfo{});
}

void trainSoldierFinsh(const SC_TRAIN_SOLDIER_FINSH_SUCCESS& training) {
    _GSN(REMOVE_BARRACKSVIEW{});
    tell(EndTraining{training.build_idu, training.soldier_id});
}

}  // namespace

void BarracksLogicControler::registerLogicMsg() {
    on(trainSoldier);
    on(trainSoldierFinsh);
}
