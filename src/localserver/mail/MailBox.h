#pragma once

class Data;

namespace localserver {

struct Caller;

/// Tells the player how many mails of each kind he hasn't read, for the badges.
void tellUnread(Caller& caller);

/// Puts an unread mail into the player's box of system mails. `mail` has its sub-kind `tp`, its texts and
/// perhaps a `reward`; id, date and states are added.
void sendSystemMail(Caller& caller, Data mail);

}  // namespace localserver
