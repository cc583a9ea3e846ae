/*
 * Decides which marches cost the player his shield, and takes it away by clearing every `SHIELD_`
 * boost.
 */
#include "localserver/world/Shield.h"

#include "localserver/state/Goods.h"
#include "localserver/world/Cells.h"

namespace localserver {

bool endsShield(MarchKind kind, const Data& target) {
    switch (kind) {
        case MarchKind::Help:
        case MarchKind::Garrison:
            return true;
        case MarchKind::Attack:
        case MarchKind::Scout:
        case MarchKind::JoinRally:
        case MarchKind::CallRally:
            // Against a nest these marches leave the shield up.
            return cellKindOf(target) != CellKind::Nest;
        default:
            return false;
    }
}

void dropShield(Caller& caller) {
    Data boosts = more(caller, "boosts");
    for (const auto& [item, boost] : boosts.entries())
        if (item.starts_with("SHIELD_")) boosts.set(item, {});
    // Shows the change at once instead of with the next chores.
    showOwnCastle(caller);
}

}  // namespace localserver
