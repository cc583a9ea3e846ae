/*
 * Maps types of daily task to a jump: a screen, the guild, the world or a building in the city.
 * Types without an entry, such as Login and Tower, do nothing, and neither do tasks outside the
 * first group, whose type reads as None.
 */
#include "game/task/daily/views/DailyTaskWays.h"

#include "core/messages/Questions.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/city/CityMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/task/daily/DailyUnlock.h"
#include "net/gate/SLoginCommand.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <map>

namespace {

enum class WithoutBuilding { Stay, ShowFreePlace };

// Having the type as a template argument makes each instance a plain function without captures,
// which is what the table of function pointers needs.
template <DailyType type, WithoutBuilding without = WithoutBuilding::Stay>
void toBuilding() {
    gJumpEntryMgr->inCity("daily_task", [] {
        const auto kinds = getDailyBuildings(type);
        // The first kind for which the question is answered with true ends the search; no answer
        // counts as false.
        for (const std::string& kind : kinds)
            if (ask(LeadToBuilding{.build_id = kind}).value_or(false)) return;
        // Needs a type that lists a building, since front() on an empty list is undefined; Altar
        // and Stable each list one.
        if (without == WithoutBuilding::ShowFreePlace) tell(LookAtPlace{.build_id = kinds.front()});
    });
}

void toGuildHelp() {
    if (isInGuild()) return _GSN(SHOW_GUILD_GOD_HELP_VIEW{});
    _GSN(SHOW_GUILD_LIST_VIEW{});
    gSceneMgr->getScene().openView(GuildJoinGoods{});
}

void toGuild() { gJumpEntryMgr->goTo("guild"); }

void toWorld() {
    if (checkCanEnterWorld()) gJumpEntryMgr->goTo("worldScene");
}

const std::map<DailyType, void (*)()> ways = {
    {DailyType::Stage, [] { gJumpEntryMgr->goTo("dungeon"); }},
    {DailyType::Harvest, toBuilding<DailyType::Harvest>},
    {DailyType::Train, toBuilding<DailyType::Train>},
    {DailyType::Strengthen,
     [] {
         gJumpEntryMgr->goTo("forging", Data::map({{"type", 1}}));
     }},
    {DailyType::Altar, toBuilding<DailyType::Altar, WithoutBuilding::ShowFreePlace>},
    {DailyType::Arena, [] { gCrossArenaMgr->openCrossArenaView(); }},
    {DailyType::GuildHelp, toGuildHelp},
    {DailyType::GuildTech, toGuild},
    {DailyType::Draw, [] { gJumpEntryMgr->goTo("summon"); }},
    {DailyType::OnlineReward, [] { gJumpEntryMgr->goTo("loginReward"); }},
    {DailyType::GuildBoss, toGuild},
    {DailyType::Stable, toBuilding<DailyType::Stable, WithoutBuilding::ShowFreePlace>},
    {DailyType::Gather, toWorld},
};

}  // namespace

void goToDailyTask(const DailyTaskRow& task) {
    if (const auto way = ways.find(task.activeType()); way != ways.end()) way->second();
}
