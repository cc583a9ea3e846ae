// The watchtower.

#include "localserver/state/Goods.h"

namespace localserver {

namespace {

// The log goes out as a copy, apart from the record that the account keeps.
const Action tower("GET_All_ObservationTower_Data", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"log", more(caller, "watchtower").clone()}});
});

}  // namespace

}  // namespace localserver
