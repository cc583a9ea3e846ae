#pragma once

#include "localserver/Actions.h"
#include "localserver/world/MarchKind.h"
#include "localserver/world/Place.h"

namespace localserver {

// What stands on the cells of the kingdom, as the client's records have it. Lords, wonders and the like lie
// in the shared "cells", nature's part follows from the place, and "changes" has what players have done to
// either.

/// A copy, for the player who asks: his castle stands where he lives. Nothing for bare land.
Data cellAt(Caller& caller, Place place);
/// Sends the area in which the place lies, and the eight around it. What the clock changes there later is
/// sent when it happens.
void showMap(Caller& caller, Place place);

/// Puts this on its cell and forgets the change at that time; 0 keeps it.
void setCell(Caller& caller, const Data& cell, double until = 0);
/// The same, and tells the player.
void changeCell(Caller& caller, const Data& cell, double until = 0);
/// Takes away what stands there.
void clearCell(Caller& caller, Place place, double until = 0);
/// Sends the cell as it is now, and again when the clock has changed it.
void tellCell(Caller& caller, Place place);

/// Whether an army or a castle may settle there.
bool isFree(Caller& caller, Place place);

/// The player's castle, with shield, fire, guild, title and prisoners.
Data ownCastle(Caller& caller);
/// Pushes where it stands.
void tellOwnPlace(Caller& caller);
/// Sends it if it has changed since the last time.
void showOwnCastle(Caller& caller);
Place ownPlace(const Caller& caller);

/// What the client learns when it asks about one cell.
Data detailOf(Caller& caller, Place place);

}  // namespace localserver
