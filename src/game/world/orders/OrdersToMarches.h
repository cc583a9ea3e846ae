#pragma once

#include "base/Scoped.h"
#include "game/world/WorldMessages.h"

#include <string>

// What the player orders his marches. An order may find no way to the gate: then he has been told, and the
// screen on which he gave it has to stay.

/// Sends a march out, after a question if it costs the city its shield. `left` is called once it is on its
/// way.
void requestMarch(const MarchOrder& order, const Scoped<>& left);
/// Calls a march home from where it stays. False when nothing has been sent.
[[nodiscard]] bool marchBack(const MarchQueueDataStruct& march);
/// Ends a rally of the player's own. False when nothing has been sent.
[[nodiscard]] bool marchMassDismiss(const std::string& massId);

// --- These open a screen, which sends the order
void showMarchInfo(const MarchQueueDataStruct& march);
void marchAccelerate(const MarchToHurry& march);
void marchRecall(const MarchQueueDataStruct& march);
