#pragma once

#include "localserver/Actions.h"

namespace localserver {

// The older chat shows the same lines as the other one, and has notices and shared boxes besides.

namespace older {
/// Types of its records.
inline constexpr int advert = 19, sharedGift = 27, surpriseBox = 999;
}  // namespace older

/// A line of a history as the older chat writes it.
Data asOlderLine(Caller& caller, int channel, const Data& line);

/// Tells everybody a notice of the system. It needs a `type`; the player's name and the time are added.
void tellOlderNotice(Caller& caller, const Data& notice);

}  // namespace localserver
