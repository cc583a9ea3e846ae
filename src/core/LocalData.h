#pragma once

#include "base/Data.h"
#include "core/Services.h"

#include <string>
#include <string_view>

/// An integer stored on the device: its key and its default value.
struct LocalNumber {
    const char* key;
    int usual;
};

// --- Battle settings of the developers
inline constexpr LocalNumber nearlyRule{"NEARLY_RULE", 3};
inline constexpr LocalNumber farRule{"FAR_RULE", 1};
inline constexpr LocalNumber musicCycle{"MUSIC_CYCLE", 2000};
inline constexpr LocalNumber musicInterval{"MUSIC_INTERVAL", 200};
/// One value for each of "atk", "move", "dead" and "block".
inline constexpr LocalNumber musicTimes{"MUSIC_TIMES", 3};
inline constexpr LocalNumber diamondSize{"DIAMOND_SIZE", 28};
inline constexpr LocalNumber backgroundMusicVolume{"BackgroundMusicVolume", 100};
inline constexpr LocalNumber backgroundMusic{"BackgroundMusic", 1};

/// The game's own storage on the device: JSON values and integers by key. Passwords and tokens belong in the
/// phone's secret store instead.
class LocalData {
public:
    void writeData(const std::string& key, const Data& value);
    /// Returns an empty map for a key that was never written, and null for one that holds no JSON.
    Data getData(const std::string& key) const;

    void set(const LocalNumber& number, int value, std::string_view kind = {});
    int get(const LocalNumber& number, std::string_view kind = {}) const;

    /// The scale of a kind of soldier in battle, in steps of a tenth.
    void setSoldierScale(std::string_view kind, double scale);
    double getSoldierScale(std::string_view kind) const;

    /// Kinds of soldiers whose battle sounds are off.
    void setShieldMusic(const std::string& kind);
    void removeShieldKey(const std::string& kind);
    bool checkShieldKey(const std::string& kind) const;
};

inline constexpr Service<LocalData> gLocal;
