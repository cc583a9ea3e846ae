#pragma once

#include "base/Data.h"

#include <cstdint>
#include <optional>
#include <string>

/// A surprise box that a battle or a sweep of the campaign has dropped.
struct MisteryBoxRecord {
    std::int64_t end_time = 0;         ///< of its help time; requests name the box by it
    int box_id = 0;                    ///< its kind, a row of `mysterybox_reward`
    int num = 0;                       ///< how many have helped
    std::string name;                  ///< its owner's; finished text
    std::string head, img;             ///< his portrait; empty on boxes that have just been found
    Data uid;                          ///< the head records of those who have helped
    std::optional<std::string> fid_w;  ///< its owner; absent on the player's own

    static MisteryBoxRecord read(const Data& box);
    /// In the server's form.
    Data data() const;
};

/// The helps of the player today.
struct MisteryBoxHelps {
    int buy_num = 0, helped_num = 0;
};
