#pragma once

#include "localserver/Actions.h"

#include <cstdint>

namespace localserver {

/// The player has brought something to this level: "B1_lv" his castle, "eq_intensify_lv" a piece of his lord.
/// Some levels bring prestige, which the client is told by a push.
void gainPrestige(const Caller& caller, const char* deed, std::int64_t level);

}  // namespace localserver
