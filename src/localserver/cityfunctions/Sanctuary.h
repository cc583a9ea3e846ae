#pragma once

namespace localserver {

struct Caller;

/// Brings home who hides in the player's sanctuary, if the time is over.
void endHiding(Caller& caller);

}  // namespace localserver
