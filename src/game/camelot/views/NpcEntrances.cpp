/*
 * Finds out whether a person keeps a place and, if so, sets up the button of the talk that leads
 * there. The function named in the person's table row decides the caption and the lock, while the
 * list of places here supplies the action. The lock is checked at the click and not when the
 * button is shown, so a locked place still has its button.
 */
#include "game/camelot/views/NpcEntrances.h"

#include "core/LorwickConfig.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMgr.h"
#include "game/arena/ArenaMgr.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/hero/NpcTable.h"
#include "game/lord/UserLordMgr.h"
#include "game/update/MissingPackage.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr const char* crossArena = "CROSS_ARENA";
constexpr std::string_view arenaMaster = "10014";

struct Place {
    std::string_view npcId;
    void (*enter)();
};
// A person needs both a row here and a function in the npcs table to get a button. If
// openPackageDownload returns true, the forge isn't opened, but the talk is still left, because
// addEntrance calls `left` after any `enter`.
constexpr Place places[] = {
    {"10008",
     [] {
         if (!openPackageDownload()) gLordMgr->forge.forgingView({}, ForgeType::Strengthen);
     }},
    {"10012", [] { gDungeonTowerMgr->openDungeonEntryView(); }},
    {arenaMaster, [] { gArenaMgr->openArenaView(); }},
};

void addEntrance(Layout& parts, const char* name, const Finished& text, const std::string& function,
                 void (*enter)(), std::function<void()> left) {
    auto& button = parts.part<QVButton>(name);
    button.setVisible(true);
    button.setText(text);
    button.onClicked([function, enter, left = std::move(left)] {
        constexpr bool silent = true;
        // A locked function only shows the lord level it needs; neither `enter` nor `left` runs,
        // so the talk stays open.
        if (!functions::boolUnlock(function, silent))
            return showMsg(_T("word_unlockL", functions::getLordLvByItemType(function)));
        enter();
        left();
    });
}

/// The master of the arena also leads to that of all servers.
bool leadsToCrossArena(const std::string& npcId) {
    constexpr int closed = 2;
    // An activity without an entry state counts as 0, which differs from 2, and so the button
    // appears.
    return npcId == arenaMaster && OPEN_CROSS_ARENA &&
           gActivityMgr->events.getEntryOpenState(crossArena).value_or(0) != closed;
}

}  // namespace

void addEntrances(Layout& parts, const std::string& npcId, std::function<void()> left) {
    const std::string& function = npcs[npcId].funtion;
    const auto place = std::ranges::find(places, npcId, &Place::npcId);
    if (function.empty() || place == std::end(places)) return;
    // This button gets a copy of `left`. The one below moves it away and therefore has to come
    // last.
    if (leadsToCrossArena(npcId))
        addEntrance(
            parts, "btnCrossArena", Finished{_T("word_gI").text + " " + _T("word_CROSS_ARENA").text},
            crossArena, [] { gCrossArenaMgr->openCrossArenaView(); }, left);
    addEntrance(parts, "btnEntrance", _T("npc_entrance", _T("function_desc_" + function).text), function,
                place->enter, std::move(left));
}
