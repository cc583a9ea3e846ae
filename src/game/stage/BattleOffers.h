#pragma once

// What the battle screen offers the player, by the type of the battle and by how far he has come.

#include "battle/BattleEnums.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <optional>

/// Such battles drop nothing and give the lord no bonus.
bool isPvp(std::optional<battle::BATTLE_TYPE> type);
/// Those of the two arenas, in which the opponent's card is shown.
bool isDuel(std::optional<battle::BATTLE_TYPE> type);
bool offersSkip(std::optional<battle::BATTLE_TYPE> type);

/// Whether the player's ultimates set themselves off. It lasts for the session and is not stored.
class AutoFight : public ModuleBase {
public:
    /// A locked battle and the tutorial switch it off, for later battles too.
    void beginBattle(bool isLocked);
    void toggle() { G_AUTO_FIGHT = !G_AUTO_FIGHT; }
    bool isOn() const { return G_AUTO_FIGHT; }

private:
    bool G_AUTO_FIGHT = false;
};

inline constexpr Module<AutoFight> gAutoFight;
