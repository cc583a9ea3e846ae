#pragma once

#include <cstdint>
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
struct HasMount {
    std::string mount_id;
    using Answer = bool;
};

/// Counts that the server sends along with any answer.
struct SetLordSword {
    std::int64_t sword;
};
struct SetLordPower {
    int stamina;
};
/// The number of the lord's picture.
struct LordImageId {
    using Answer = int;
};

/// The lord has risen.
struct LORD_LVUP {};
/// The same for screens; also when he only has a new level and no higher one.
struct LORD_LEVEL_UP {};
/// He is more powerful than he ever was.
struct LORD_SWORD_UPGRADE {
    int sword = 0;
};
