// Where items come from: the ways behind the numbers of the item table.

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "game/activity/ActivityMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/CampaignMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/stores/Stores.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

// The store goes by the name that bolStoneOpen() knows. The page is handed to the store's view,
// and stays empty where a route names none.
struct StoreRoute {
    const char* store;
    std::optional<int> page;
    bool explains = true;  ///< says from which level on a closed one opens
};
void openStore(const StoreRoute& route) {
    const StoreGate gate = bolStoneOpen(route.store);
    // A closed store leads to a message with its level, or to nothing at all where the route has
    // `explains` off.
    if (gate.isOpen)
        gSceneMgr->getScene().openView(Store{route.page});
    else if (route.explains)
        showMsg(_T("lord_lv_tips5", gate.unlockLv));
}

/// Says from which level on it opens, if the lord hasn't reached that.
bool isUnlocked(const char* function) {
    const bool isOpen = functions::bolUnlockByLordLv(function);
    // The message is given here, so callers just stop on false.
    if (!isOpen)
        showMsg(_T("unlock_condition", _T("copy_lordUnlock", functions::getLordLvByItemType(function))));
    return isOpen;
}
void openCrossArenaShop() {
    if (isUnlocked("LORD_SUIT")) gCrossArenaMgr->enterShop();
}
void openCrossArenaRanking() {
    if (isUnlocked("CROSS_ARENA")) gCrossArenaMgr->enterRankList();
}

// A route holds a plain function pointer, which can't carry a value, so the dungeon's type is a
// template argument.
template <DUNGEON_TYPE type>
void enterDungeonOf() {
    // "d_type" has to be the name that the fields of RunToTransferMatrix use, since the entry
    // reads its params by it.
    gJumpEntryMgr->goTo("dungeon_entry", Data::map({{"d_type", int(type)}}));
}
// "worldScene" is the second name of the entry "kill_monster"; goTo() finds entries by either.
void enterWorld() { gJumpEntryMgr->goTo("worldScene"); }
void pay() { gJumpEntryMgr->goTo("payDiamond"); }

struct Route {
    int code;
    void (*way)();
};
// Several numbers may share a way, as 21, 115 and 116 do. Each number should stand here once,
// because the search stops at the first match. The lambdas must not capture, or they wouldn't
// convert to `way`.
constexpr Route routes[] = {
    {1, enterDungeonOf<DUNGEON_TYPE::NOR>},
    {2, [] { gJumpEntryMgr->goTo("summon"); }},
    {3, [] { gJumpEntryMgr->goTo("loginReward"); }},
    {4, [] { gJumpEntryMgr->goTo("activities"); }},
    {8, enterDungeonOf<DUNGEON_TYPE::HERO>},
    {9, enterDungeonOf<DUNGEON_TYPE::ELITE>},
    {11, [] { gSceneMgr->getScene().openView(ActivitySets{"TASK_DAILY"}); }},
    {14, [] { openStore({.store = "STONESTORE", .page = 3, .explains = false}); }},
    {20, [] { openStore({.store = "DAILYSTORE"}); }},
    {21, pay},
    {22, [] { openStore({.store = "HEROSTORE", .page = 2}); }},
    {23, [] { gJumpEntryMgr->goTo("arena_shop"); }},
    {24, [] { openStore({.store = "MESTERYSTORE", .page = 4}); }},
    {27, [] { gJumpEntryMgr->goTo("guild_shop"); }},
    {29,
     [] {
         // The entry "specialShop" takes tab 1 unless it is told otherwise, hence the explicit 2.
         gJumpEntryMgr->goTo("specialShop", Data::map({{"tab_index", 2}}));
     }},
    {30, openCrossArenaShop},
    {101, openCrossArenaRanking},
    {102, [] { _GSN(SHOW_SHOP_VIEW{}); }},
    {113, enterWorld},
    {114, enterWorld},
    {115, pay},
    {116, pay},
};
constexpr int limitedItem = 7;

}  // namespace

void JumpEntryMgr::accessRoute(int code, const BuyLimitedItem& wanted) {
    // This number is handled before the search because its way needs `wanted`; the ways in the
    // table take no arguments.
    if (code == limitedItem) return goTo(wanted);
    const auto* route = std::ranges::find(routes, code, &Route::code);
    // An unknown number is logged and leaves the player where he is.
    if (route == std::end(routes)) return log::info("no way has the number ", code);
    route->way();
}
