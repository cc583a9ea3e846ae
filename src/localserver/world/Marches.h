#pragma once

namespace localserver {

struct Caller;

/// Pushes the list of the player's own marches.
void tellMarches(Caller& caller);
/// All marches on the map, those of other lords too.
void tellMapMarches(Caller& caller);

}  // namespace localserver
