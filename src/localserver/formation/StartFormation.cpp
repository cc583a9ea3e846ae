#include "localserver/state/StartData.h"

namespace localserver {

namespace {

/// The heroes of the opening story, which a player sees before having a lord.
const Action view("AttackAction.cViewForm", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"formation", Data::map({{"1", shared(caller)["startFormation"].clone()}})}});
});

}  // namespace

}  // namespace localserver
