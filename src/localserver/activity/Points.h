#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The player's part in the personal points event: his band, the period that it has today, his points and the
/// end.
Data pointsOf(const Caller& caller);

}  // namespace localserver
