#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Adds the pool and the heroes' state to the answer that lists the expedition's formation.
Data withExpedition(Caller& caller, Data store);

}  // namespace localserver
