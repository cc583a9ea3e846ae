#pragma once

// --- Events of `gEvent`, for the battle that is shown
/// The player has confirmed the combat settings.
struct BATTLE_SETTING_EVENT {};
/// All teams show or hide their bars of hit points.
struct SHOW_TEAM_BLOOD_BAR {
    bool show = true;
};

// --- Screens
/// The combat settings, which a confirm button applies together.
struct BattleSet {};
/// The switches of the battle's effects, which act at each tap.
struct BattleEffectSetting {};
/// The tuning of the battle's sounds.
struct BattleMusicSetting {};
