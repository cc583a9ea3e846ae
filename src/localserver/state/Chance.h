#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The next draw of the server, from 0 to just below 1. All draws follow from "seed" of the shared state,
/// which a test may set.
double chance(Caller& caller);

/// One of a list of records, each as often as its "weight" says. Nothing for an empty list.
Data drawByWeight(Caller& caller, const Data& records);

/// An entry of a pool of `f_lottery_list`.
Data drawFromPool(Caller& caller, const char* pool);

}  // namespace localserver
