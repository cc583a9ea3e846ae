/*
 * Ties the key of a timed event to the texts of its card and to the functions that lead there. The
 * hub looks a row up by its key and calls `go`, or `fight` where there is one.
 */
#include "game/activity/hub/views/ActivityWays.h"

#include "game/activity/hub/ActivityCard.h"
#include "game/activity/points/PointsMessages.h"
#include "game/arena/boss/WorldBossMessages.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

// A template, so that `open<BossSelect>` is a plain function and fits the function pointers of the
// table, which can hold no captured state.
template <class View>
void open() {
    gSceneMgr->getScene().openView(View{});
}

// A row that ends after `go` leaves `fight` null, as for the arena; the two boss events set it.
constexpr ActivityWay ways[] = {
    {activity::arena, "dekaron_tips1", "dekaron_tips4", [] { gSceneMgr->goToArenaNPC(); }},
    {activity::dungeon, "dekaron_tips2", "dekaron_tips5", [] { gDungeonTowerMgr->openDungeonEntryView(); }},
    {activity::crossArena, "Cross_arena", "dekaron_tips4", [] { gCrossArenaMgr->openCrossArenaView(); }},
    {activity::expedition, "word_EXPEDITION_A", "dekaron_tips5",
     [] { gJumpEntryMgr->goTo("ancient_expedition"); }},
    {activity::worldBoss, "word_WORLDBOSS", "dekaron_tips5", open<BossSelect>,
     [] { gWorldBossMgr->enterScene(); }},
    {activity::guildBoss, "word_UNIONBARRIER", "dekaron_tips5", open<GuildBossActivity>,
     [] { gGuildMgr->boss.chanllengeGuildBoss(); }},
    {activity::personalPoints, "word_PERSONAL_ACTIVITY", "dekaron_tips5", _GSN<SHOW_SINGLEACTIVITYVIEW>},
};

}  // namespace

const ActivityWay* findActivityWay(std::string_view key) {
    // Keys are compared by their text. The result points into the constant table, so it stays
    // valid for as long as the program runs.
    const auto* way = std::ranges::find(ways, key, &ActivityWay::key);
    return way == std::end(ways) ? nullptr : way;
}
