/*
 * Describes the types of battle as rows of functions: which fields go out with the request and
 * with the report, how the verdict is applied, and which task event follows. kindOfBattle picks
 * the row by type. The field functions all read the same start options but name them differently:
 * b_id travels as "rank" for arenas and as "index" for stages.
 */
#include "game/stage/BattleKinds.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/task/ChallengeMessages.h"

#include <algorithm>

namespace {

using Options = BattleStartOptions;

// --- Fields

Data nothing(const Options&) { return Data::map(); }

// PVE_BOSS and the shared row send the options under their own names.
Data everything(const Options& o) {
    return Data::map({{"battle_type", o.battle_type},
                      {"dungeon_type", o.dungeon_type},
                      {"b_id", o.b_id},
                      {"map_id", o.map_id},
                      {"form", o.form},
                      {"form_json", o.form_json},
                      {"dc_lv", o.dc_lv},
                      {"section", o.section},
                      {"index", o.index},
                      {"autoFightLock", o.autoFightLock}});
}

Data floorRequest(const Options& o) {
    return Data::map({{"form", o.form}, {"form_json", o.form_json}, {"dc_lv", o.dc_lv}});
}
Data floorReport(const Options& o) { return Data::map({{"b_id", o.b_id}, {"dc_lv", o.dc_lv}}); }

Data arenaRequest(const Options& o) { return Data::map({{"rank", o.b_id}, {"form_json", o.form_json}}); }
Data arenaReport(const Options& o) { return Data::map({{"rank", o.b_id}}); }

Data stageRequest(const Options& o) {
    return Data::map({{"index", o.b_id},
                      {"type", o.dungeon_type},
                      {"form", o.form},
                      {"form_json", o.form_json},
                      {"dc_lv", o.dc_lv}});
}
Data stageReport(const Options& o) {
    return Data::map({{"times", 1}, {"index", o.b_id}, {"type", o.dungeon_type}});
}

// Serves as request and report alike; unlike the other requests it carries no form.
Data challengeAddress(const Options& o) { return Data::map({{"section", o.section}, {"index", o.index}}); }

// --- Steps of the verdict

void addItems(const BattleResult& verdict, const Options&) {
    for (const auto& [id, count] : verdict.item_list) gItemMgr->addItem(id, count);
}

void bookStage(const BattleResult& verdict, const Options& options) {
    // A missing b_id goes out as an empty stage in both messages.
    const std::string stage = options.b_id.value_or("");
    tell(RecvBattleEnd{stage});
    tell(AttackDungeonCallback{verdict.info.clone(), stage, options.dungeon_type});
}

void bookFloor(const BattleResult& verdict, const Options& options) {
    tell(AttackDnfEndCallback{verdict.info, options.dc_lv});
}

// A `win` other than 1 counts as a failure. A won battle raises arena_attack_win and arena_attack
// by one each and leaves arena_attack_failure alone.
void countArenaBattle(const BattleResult& verdict, const Options&) {
    Data actor = gUser->getModuleData("actorInfo");
    for (const char* counter :
         {verdict.win == 1 ? "arena_attack_win" : "arena_attack_failure", "arena_attack"})
        actor.set(counter, actor[counter].whole() + 1);
}

// Each event type yields a function of its own, so a row can hold a plain pointer to it.
template <class Event>
void announce(const Data& info) {
    gEvent->dispatchTaskEvent(Event{info});
}

using enum battle::BATTLE_TYPE;
// Rows with four entries leave `announce` null, so it must be checked before a call. The search
// takes the first match, so a second row for a type would have no effect.
const BattleKind kinds[] = {
    {PVE_DNF, floorRequest, floorReport, bookFloor, announce<CHALLENGE_DUNGEON>},
    {PVP_ARENA, arenaRequest, arenaReport, countArenaBattle, announce<CHALLENGE_ARENA>},
    {PVP_CROSS_ARENA, arenaRequest, arenaReport, addItems},
    {PVE_DUNGEON, stageRequest, stageReport, bookStage},
    {PVE_BOSS, everything, nothing, addItems, announce<CHALLENGE_GUILDBOSS>},
    {PVP_WORLD_CHALLANGE, challengeAddress, challengeAddress, addItems},
};
const BattleKind anyOther{{}, everything, nothing, addItems};

}  // namespace

const BattleKind& kindOfBattle(std::optional<BATTLE_TYPE> type) {
    // An empty type equals none of the rows, since each names one, and so ends at `anyOther`.
    const BattleKind* found = std::ranges::find(kinds, type, &BattleKind::type);
    return found == std::end(kinds) ? anyOther : *found;
}
