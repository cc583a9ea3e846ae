#pragma once

#include <string>
#include <vector>

/// A kind of building that the player can put on a free slot, now or with a higher castle.
struct BuildOffer {
    std::string build_id;
    int build_num = 0;  ///< how many more the castle allows at `unlock_lv`
    int unlock_lv = 0;  ///< the castle level that it needs; 1 when the present one does, 0 when none names it
    int lord_lv = 0;

    bool isCastleLocked() const;
    bool isLordLocked() const;
    bool isLocked() const { return isCastleLocked() || isLordLocked(); }
};

/// The offers for a slot of this type: those that the castle allows first, and of them the most numerous.
std::vector<BuildOffer> offersFor(const std::string& type);
