#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The packages for real money as the player's edition shows them, by their keys. A purchase brings what
/// stands there, whatever table the edition's store takes its products from.
Data packagesFor(const Caller& caller);

}  // namespace localserver
