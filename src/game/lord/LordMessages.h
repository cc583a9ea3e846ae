#pragma once

#include <string>

/// Nothing answers before the lord's record has come.
struct LordName {
    using Answer = std::string;
};
struct LordLevel {
    using Answer = int;
};
struct LordUid {
    using Answer = std::string;
};
