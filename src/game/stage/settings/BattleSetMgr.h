#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <array>

/// The stored switches of the battle. All are on at first, except `autoAdjust`.
enum class BattleSwitch {
    // --- The display, and the sounds of heroes and soldiers as a whole
    autoAdjust,
    showDropBlood,     ///< numbers of damage and healing, and the tips over teams
    showAttackEffect,  ///< what flies in a normal attack
    showBuffEffect,
    showHeroEffect,  ///< the effects of skills
    showBloodBar,
    canPlayHeroEffect,
    canPlaySoldierEffect,

    // --- Sounds. These act when they are set; at the start of the app all sounds are on, whatever is stored.
    musicEffect,  ///< all sound effects of the app
    musicBgm,
    playAtkEffect,
    playMoveEffect,
    playDieEffect,

    // --- The battle screen
    cameraFollow,  ///< the opening move of the camera
    showBuff,
    showFps,

    count
};

/// Keeps the player's switches of the battle on the device, and passes those of the sound on.
///
///     if (gBattleSetMgr->isOn(BattleSwitch::showDropBlood)) …
class BattleSetMgr : public ModuleBase {
public:
    void init() override { setEffect(); }

    /// Cheap enough to be asked at every hit.
    bool isOn(BattleSwitch which) const { return on_[static_cast<int>(which)]; }
    void set(BattleSwitch which, bool on);
    /// Reads all switches from the storage again. The battle screen does so when it is built.
    void setEffect();

private:
    std::array<bool, static_cast<int>(BattleSwitch::count)> on_{};
};

inline constexpr Module<BattleSetMgr> gBattleSetMgr;
