#pragma once

#include "base/Scoped.h"

#include <string>

struct SHOW_BATCHUSEVIEW;

// What the lists and their dialogs ask of the server, once the player has agreed to everything.

/// Sends the use. The open list lowers its need at once, and closes when the count covers it.
void useBatch(const SHOW_BATCHUSEVIEW& batch, int count);

/// Uses items that act on nothing, and has the server buy them first if `buys`. What they give of the needed
/// resource is shown, and `shown` is called then. A refusal is shown too.
void useForResource(const std::string& id, int count, bool buys, const std::string& needRes, Scoped<> shown);

// --- Stamina potions

/// The potion that is sold by the day.
inline constexpr const char* dailyPotion = "PW2";
/// How many of it the player may buy a day. A VIP level counts only while it is active.
int getDailyPotionLimit();
