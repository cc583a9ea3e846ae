#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The gifts for the diamonds bought in this week, with those that the player has taken. The client works out
/// the others.
Data weekPaymentOf(Caller& caller);

}  // namespace localserver
