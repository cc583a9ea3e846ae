#pragma once

#include <string>

/// The sum of the player's effects of one kind, as a share: 0.1 is a tenth more.
struct CommonBuff {
    using Answer = double;
    std::string id;  ///< "10_spd_train"
};
