#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace localserver {

/// What a player does, for tasks and achievements. Where the task tables have a word for a deed in their
/// `params`, this is that word.
namespace deed {

using Name = std::string_view;
inline constexpr Name login = "login";              ///< once a day
inline constexpr Name harvest = "collect_res";      ///< a request, of however many producers
inline constexpr Name soldiers = "soldier";         ///< each one collected; the subject is his kind
inline constexpr Name draw = "draw";                ///< each card of the tavern
inline constexpr Name topDraw = "top_draw";         ///< each card of its better deck, besides
inline constexpr Name stageBattle = "barrier";      ///< won, lost or swept
inline constexpr Name stageWin = "barrier_win";     ///< also swept; the subject is the stage
inline constexpr Name difficultyWin = "type_win";   ///< the same; the subject is the difficulty, from "1"
inline constexpr Name towerBattle = "dungeon";      ///< won, lost or swept
inline constexpr Name wear = "wear";                ///< a rank item on a hero, or a piece on the lord
inline constexpr Name strengthen = "intensify";     ///< a piece of the lord, by one level
inline constexpr Name gemComposed = "gem_compose";  ///< each gem that comes of it
inline constexpr Name diamondsBought = "recharge";  ///< each diamond, without those given besides
inline constexpr Name taskHandedIn = "task";        ///< main, branch or growth
inline constexpr Name gathering = "collect";        ///< a march to a field of the world
inline constexpr Name guildHelp = "union_member";   ///< each member helped
inline constexpr Name bossFight = "union_boss";     ///< against the guild's boss
inline constexpr Name arenaBattle = "arena";        ///< in the arena of the own server
inline constexpr Name crossArenaBattle = "cross_arena";
inline constexpr Name onlineReward = "online_reward";

// These are what the lord's record lists.
inline constexpr Name battleWon = "battle_won";    ///< on the field of battle or by a march
inline constexpr Name battleLost = "battle_lost";  ///< the same
inline constexpr Name soldiersKilled = "soldiers_killed";
inline constexpr Name soldiersLost = "soldiers_lost";
inline constexpr Name gathered = "gathered";           ///< each unit; the subject is the resource
inline constexpr Name monsterSlain = "monster_slain";  ///< the subject is its level
inline constexpr Name cityScouted = "city_scouted";

// These count only for the personal points event.
inline constexpr Name buildingPower = "building_power";  ///< each point of power that a level adds
inline constexpr Name researchPower = "research_power";  ///< the same
inline constexpr Name trapBuilt = "trap_built";          ///< the subject is its kind

}  // namespace deed

/// The one line by which an action counts what it has done. Tasks that follow are judged after the action.
///
///     countDeed(caller, deed::soldiers, 20, "S1");
void countDeed(const Caller& caller, deed::Name deed, std::int64_t count = 1, std::string_view subject = {});

/// Once a day: whoever asks for anything on a day has logged in on it, also when the game was open before.
void countLogin(const Caller& caller);

// Without a subject, these count the deeds of all subjects.
std::int64_t deedsEver(const Caller& caller, deed::Name deed, std::string_view subject = {});
/// On a day of `state/Day.h`. The days of more than `rememberedDays` ago are forgotten.
std::int64_t deedsOn(const Caller& caller, std::int64_t day, deed::Name deed, std::string_view subject = {});
std::int64_t deedsToday(const Caller& caller, deed::Name deed, std::string_view subject = {});

inline constexpr int rememberedDays = 16;

}  // namespace localserver
