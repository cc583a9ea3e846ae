#pragma once

#include <string>

/// Empty without a guild.
struct OwnGuildId {
    using Answer = std::string;
};

/// The share of every building's time that the guild's research saves.
struct BuildTimeCut {
    using Answer = double;
};
/// The work for which its members were asked to help is over.
struct ForgetHelpForBuilding {
    int build_idu = 0;
};
