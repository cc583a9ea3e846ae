/*
 * Decides whether the player may attack a monster, checking technology first and action power
 * second, so that at most one obstacle is shown at a time.
 */
#include "game/world/cells/Hunting.h"

#include "core/tables/ItemTable.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/research/TechnologyMgr.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldTables.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

bool checkCanHunt(const MonsterRow& monster) {
    const std::string& needed = monster.monster_unlock;
    if (!needed.empty() && !TechnologyMgr::checkTechnologyIsGetLv(needed, 1)) {
        showMsg("cell_technology_missing");
        return false;
    }
    // At a cost of 10 with 4 left, 6 are missing and the list asks for 6. Having exactly 10 is
    // enough.
    const double missing = monster.single_energy - _GPHC<HWorldCommand>()->getActionPower();
    if (missing > 0) _GSN(SHOW_USE_ITEM_LIST_VIEW{.item_type = ITEM_TYPE::EN, .need_num = missing});
    return missing <= 0;
}
