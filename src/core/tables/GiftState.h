#pragma once

#include "base/ByNumber.h"

/// What has come of a reward, as the server's records number it: a gift, the reward of a goal, the box on a
/// score bar.
enum class GiftState : ByNumber { NotReached, Claimable, Taken };
