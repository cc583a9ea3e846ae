// The treasure escort has no server here: its two overviews are always those of a player who has not set out.

#include "localserver/Actions.h"

namespace localserver {

namespace {

constexpr int escortsADay = 3, robberiesADay = 5;

const Action view("EscortAction.view", [](Caller&, const Data&) -> Answer {
    return Data::map({{"host", ""},
                      {"port", 0},
                      {"escort_num", escortsADay},
                      {"rob_num", robberiesADay},
                      {"rob_next_time", 0},
                      {"fn", 0},
                      {"last_time", 0}});
});

const Action boxView("EscortAction.escortView", [](Caller&, const Data&) -> Answer {
    return Data::map({{"escort_gold", 0},
                      {"escort_num", escortsADay},
                      {"last_time", 0},
                      {"box_id", 1},
                      {"online_user", Data::map()}});
});

}  // namespace

}  // namespace localserver
