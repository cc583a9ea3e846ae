#pragma once

#include <string>

/// Empty without a guild.
struct OwnGuildId {
    using Answer = std::string;
};
