#pragma once

#include "base/Data.h"
#include "base/Scope.h"

#include <functional>
#include <optional>
#include <string>

class Node;

/// Puts on a piece of equipment from the bag.
struct SetLordEquip {
    std::string equip_idu;
    bool bol = false;        ///< the position was taken
    std::string change_idu;  ///< by this piece, which comes off
};

/// Shows what the player has received: the icons fly to where it is counted. Opened as a view, or one after
/// another with `openViewSeq`.
///
///     gSceneMgr->getScene().openView(GainReward{reply.answer.reward});
///
/// `done` and `equip` take effect once: when the icons land, or else when the pop-up closes. If a pop-up is
/// already open, it takes them over.
struct GainReward {
    Data rewards;                       ///< counts by their codes, or a list of {id, num}
    std::function<void()> done;         ///< not called when all of it flies to the lord's portrait
    std::optional<SetLordEquip> equip;  ///< equipment that the lord puts on when it lands
    bool flyOnly = false;               ///< the icons fly at once, without a panel
    bool noFrame = false;               ///< without the panel
    bool isFashion = false;             ///< flies to the lord
    bool toGuild = false;               ///< flies to the guild
};

// --- The main screen, to which rewards fly
/// The icon beside the count of a resource.
struct ResourceCounter {
    std::string code;
    using Answer = Weak<Node>;
};
/// Where on the main screen a reward is counted, to which it flies. An empty handle when the player has no
/// such button yet; nobody answers while the screen is hidden.
struct RewardTarget {
    std::string code;
    bool isFashion = false;
    using Answer = Weak<Node>;
};
struct UPDATE_MAINUI_BUTTON {};  ///< other buttons than before
