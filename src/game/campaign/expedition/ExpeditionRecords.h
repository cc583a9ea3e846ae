#pragma once

#include "base/Data.h"
#include "core/tables/GiftState.h"

#include <map>
#include <string>
#include <vector>

/// How far the player has come in this round of the ancient expedition.
struct AncientEpViewData {
    int pass = 0;                        ///< stages beaten
    std::map<int, GiftState> open_box;   ///< by stage
    int soldier_num = 0;                 ///< the pool from which all squads are filled
    Data hero_list;                      ///< `rate_hp`, `anger` and squad by hero, for `HeroCopies`
    std::vector<std::string> pass_info;  ///< lords who have beaten all stages; finished text
    int residue = 0;                     ///< seconds from the answer until the round ends

    GiftState getAncientStageRwdState(int stage) const;
    bool bolCanRecvAncientStateRwd(int stage) const {
        return getAncientStageRwdState(stage) == GiftState::Claimable;
    }
    /// The stage to fight, or the beaten one while its box waits. One past the last when all is done.
    int getAncientCurStateIdx() const { return bolCanRecvAncientStateRwd(pass) ? pass : pass + 1; }
    /// The page of the map on which the current stage lies.
    int getCurShowPage() const;
    bool hasFallen(const std::string& hero) const { return hero_list[hero]["rate_hp"].number(1) <= 0; }

    static AncientEpViewData read(const Data& info);
};
