#pragma once

#include "base/Data.h"
#include "game/lord/LordMessages.h"

#include <functional>
#include <optional>

/// Shows what the player has received: the icons fly to where it is counted. Opened as a view, or one after
/// another with `openViewSeq`.
///
///     gSceneMgr->getScene().openView(GainReward{reply.answer.reward});
///
/// `done` and `equip` come to pass once: at the landing, else when the pop-up goes. Those of a call that
/// finds a pop-up open pass to that one.
struct GainReward {
    Data rewards;                       ///< counts by their codes, or a list of {id, num}
    std::function<void()> done;         ///< not called when all of it flies to the lord's portrait
    std::optional<SetLordEquip> equip;  ///< put on when it lands
    bool flyOnly = false;               ///< at once, without a panel
    bool noFrame = false;               ///< without the panel
    bool isFashion = false;             ///< flies to the lord
    bool toGuild = false;               ///< flies to the guild
};
