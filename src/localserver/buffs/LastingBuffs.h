#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// The total of a lasting buff, to which technologies, talents and what the lord owns may all add.
double lastingBuff(const Caller& caller, const std::string& buff);

/// The same with what the lord wears, which isn't told as a buff.
double lastingShare(const Caller& caller, const std::string& buff);

/// Something that gives lasting buffs has changed: these are its shares, by the buffs' ids, before and after.
/// The answer is the new total of each buff that has changed, which the client takes as `update_buff`.
Data changeLastingBuffs(const Caller& caller, const Data& before, const Data& after);

/// Adds to `shares` what rows like {"target_f": 9, "effect": {"hp": 0.01}} give, under ids like "9_hp".
void addEffects(Data shares, const Data& rows);

}  // namespace localserver
