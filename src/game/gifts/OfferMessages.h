#pragma once

#include "base/Data.h"

#include <memory>

class Node;

/// The rewards for what the player has paid this week.
struct TotalPayment {};

// --- The chain of gifts for reaching targets
/// The live record whose `cur_id` is the present target; -1 until it is known.
struct TargetGiftData {
    using Answer = Data;
};
/// Whether the last target has been reached.
struct IsTargetFinish {
    using Answer = bool;
};
struct NewTargetGiftView {
    using Answer = std::unique_ptr<Node>;
};
