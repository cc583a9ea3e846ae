#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// What a player has for good, as shares by ids like "10_spd_train": technologies, talents, what his lord
/// owns and wears, and his title may all add to one buff. A login tells them all.
Data lastingBuffs(const Caller& caller);
double lastingBuff(const Caller& caller, const std::string& buff);

/// Something that gives lasting buffs has changed: these are its shares, by the buffs' ids, before and after.
/// The answer is the new total of each buff that has changed, which the client takes as `update_buff`.
Data changeLastingBuffs(const Caller& caller, const Data& before, const Data& after);
/// The same after a change of the lord himself: what `lastingBuffs` gave before it.
Data changedSince(const Caller& caller, const Data& buffsBefore);

/// Adds what a title of the kingdom gives its lord, or a wonder its holders. Some titles are a burden.
void addHonour(const Caller& caller, Data shares, const std::string& titleOrWonder);
/// Adds to `shares` what rows like {"target_f": 9, "effect": {"hp": 0.01}} give, under ids like "9_hp".
void addEffects(Data shares, const Data& rows);

}  // namespace localserver
