#pragma once

#include "base/Data.h"

namespace localserver {

struct Caller;

/// Start data doesn't know who the player is, so his side of a battle's report has no name there. This adds
/// it to a copy of the report.
void nameOwnSide(const Caller& caller, Data mail);

}  // namespace localserver
