#pragma once

#include <cstdint>

namespace battle {

struct Fight;

/// Goes on from `before` over the bits of all that changes in a battle and decides its course. What is only
/// told to a listener stays out, and so does any address.
std::uint64_t hashOf(const Fight& fight, std::uint64_t before);

}  // namespace battle
