#pragma once

#include "base/Data.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

/// How often each hero has fought in a test battle, from the first one on this device. Kept in a file of
/// lines: the number of battles, a header, then "H1", the attacks, the defences and their sum, with tabs
/// between.
struct HeroStatistics {
    struct Counts {
        std::int64_t atk = 0, def = 0, num = 0;
    };
    std::int64_t num = 0;  ///< of battles
    std::map<std::string, Counts> heros;

    /// A line that is none of these is passed over.
    static HeroStatistics read(std::string_view file);
    std::string text() const;
    /// Takes the two camp lists of a record.
    void count(const Data& own, const Data& enemy);
};
