#pragma once

namespace localserver {

struct Caller;

/// Pushes the list of the player's own marches.
void tellMarches(Caller& caller);

}  // namespace localserver
