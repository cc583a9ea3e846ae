#pragma once

#include <string>

// --- hero
/// The number of frames that the battle's frame tables give an animation; 0 when none of them has it.
struct BattleFramesOf {
    std::string id;
    using Answer = int;
};
