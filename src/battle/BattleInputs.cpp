/*
 * Gives the log a fixed text for each reason to refuse a cast; the answer for no refusal stands
 * after the switch, where a value that matches no case ends up too.
 */
#include "battle/BattleInputs.h"

namespace battle {

std::string_view describe(CastRefusal refusal) {
    switch (refusal) {
        case CastRefusal::None:
            break;
        case CastRefusal::UnknownTeam:
            return "no such team is on the field";
        case CastRefusal::NotReady:
            return "the team is not ready";
        case CastRefusal::NoTarget:
            return "the ultimate has no target";
        case CastRefusal::OutsideBattle:
            return "the battle is not running then";
        case CastRefusal::InReplay:
            return "a replay takes no casts";
    }
    return "it was cast";
}

}  // namespace battle
