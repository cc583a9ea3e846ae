#pragma once

namespace localserver {

struct Caller;

/// Tells the player how many mails of each kind he hasn't read, for the badges.
void tellUnread(Caller& caller);

}  // namespace localserver
