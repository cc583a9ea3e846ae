#pragma once

#include "base/ByNumber.h"

#include <map>
#include <optional>
#include <string>

/// What has become of the gift of a VIP level or the reward of a super-VIP level.
enum class VIP_RWD_STATE : ByNumber {
    NON = 0,  ///< the level is not reached
    NOR = 1,  ///< waits for the player
    GOT = 2
};

struct SvipInfo {
    int svip_lv = 0;                  ///< 0 is none
    double diamond_charge = 0;        ///< diamonds paid for in all
    std::map<int, int> reward_state;  ///< has those super-VIP levels whose reward is taken

    bool hasTaken(int level) const { return reward_state.contains(level); }
};

/// The gift of a VIP level.
struct VipGiftRecord {
    VIP_RWD_STATE fn = VIP_RWD_STATE::NON;
    std::optional<double> last_time;  ///< seconds to claim it when the server told them; absent for no limit
    double endTime = 0;               ///< the end of these, on the server's clock

    /// The last second stands until the server says that the time is over.
    std::optional<double> timeLeft() const;
    void completed();
};

/// A prize of the lottery.
struct VipPrize {
    std::string item_id;
    double item_num = 0;
};
