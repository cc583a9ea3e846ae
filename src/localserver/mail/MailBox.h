#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

namespace localserver {

struct Caller;

/// The lists in which mails stand. `saved` holds favourites, each with the type that it had before.
namespace mailList {
inline constexpr int system = 0, player = 1, report = 6, saved = 7;
}

/// Puts a mail into one of the player's lists and tells him. `mail` has its sub-kind `tp`, its texts and
/// perhaps a `reward`; type and states are added, and the date when there is none. It is unread unless `fn`
/// is 1. The answer is its id.
std::string putMail(Caller& caller, int list, Data mail);

/// A text key with its arguments, as mails have them.
Data textOf(const std::string& key, const Data& arguments);

/// A mail of the game itself, by its text keys.
struct SystemMail {
    std::string from, title, text;
    std::vector<Data> names = {};  ///< the arguments of title and text
    Data reward = {};
    int kind = 0;  ///< its sub-kind: only with 0 and as an achievement's prize can the reward be taken
};
void sendSystemMail(Caller& caller, const SystemMail& mail);
/// The same for another player. The lords of the start data read none.
void sendSystemMailTo(Caller& caller, const std::string& uid, const SystemMail& mail);

/// Tells the player how many mails of each kind he hasn't read, for the badges.
void tellUnread(Caller& caller);

/// One list, with its mails by id.
Data mailsIn(const Caller& caller, int list);
/// Of any list; nothing when it isn't the player's.
Data findMail(const Caller& caller, const std::string& id);

}  // namespace localserver
