#pragma once

#include "base/ByNumber.h"

/// What has come of a gift, as the server's records number it: also of the goals of a new server and of the
/// rewards for diamonds bought.
enum class GiftState : ByNumber { NotReached, Claimable, Taken };
