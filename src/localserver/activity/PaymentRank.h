#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The ranking of this week by diamonds bought, with the player's place and the ranking of the week before.
Data paymentRankOf(Caller& caller);

}  // namespace localserver
