/*
 * Checks the limit on marches, then posts the order as a REQUEST_MARCH notification instead of
 * sending it itself.
 */
#include "game/world/orders/LaunchMarch.h"

#include "game/world/WorldMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

bool launchMarch(const MarchOrder& order) {
    if (gWorldMgr->checkMarchNumIsMax()) {
        showMsg("march_all_away");
        return false;
    }
    _GSN(REQUEST_MARCH{order});
    return true;
}
