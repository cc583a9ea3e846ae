#pragma once

#include "core/LocalData.h"

// What the developers have set for the battle, kept on the device.

inline constexpr LocalNumber nearlyRule{"NEARLY_RULE", 3};
inline constexpr LocalNumber farRule{"FAR_RULE", 1};
inline constexpr LocalNumber musicCycle{"MUSIC_CYCLE", 2000};
inline constexpr LocalNumber musicInterval{"MUSIC_INTERVAL", 200};
/// One value for each of "atk", "move", "dead" and "block".
inline constexpr LocalNumber musicTimes{"MUSIC_TIMES", 3};
inline constexpr LocalNumber diamondSize{"DIAMOND_SIZE", 28};
inline constexpr LocalNumber backgroundMusicVolume{"BackgroundMusicVolume", 100};
inline constexpr LocalNumber backgroundMusic{"BackgroundMusic", 1};

/// The scale of a kind of soldier, in steps of a tenth.
void setSoldierScale(std::string_view kind, double scale);
double getSoldierScale(std::string_view kind);

/// Kinds of soldiers whose sounds are off.
void setShieldMusic(const std::string& kind);
void removeShieldKey(const std::string& kind);
bool checkShieldKey(const std::string& kind);
