#pragma once

#include "base/Data.h"
#include "core/Services.h"

#include <string>
#include <string_view>

/// A whole number that stays on the device, with the value that it has before anybody has set it.
struct LocalNumber {
    const char* key;
    int usual;
};

// --- Battle settings of the developers
inline constexpr LocalNumber nearlyRule{"NEARLY_RULE", 3};
inline constexpr LocalNumber farRule{"FAR_RULE", 1};
inline constexpr LocalNumber musicCycle{"MUSIC_CYCLE", 2000};
inline constexpr LocalNumber musicInterval{"MUSIC_INTERVAL", 200};
inline constexpr LocalNumber musicTimes{"MUSIC_TIMES", 3};  ///< of "atk", "move", "dead" or "block"
inline constexpr LocalNumber diamondSize{"DIAMOND_SIZE", 28};
inline constexpr LocalNumber backgroundMusicVolume{"BackgroundMusicVolume", 100};
inline constexpr LocalNumber backgroundMusic{"BackgroundMusic", 1};

/// What the game keeps on the device for itself, by key: JSON values and whole numbers. Passwords and tokens
/// belong into the secrets of the phone.
class LocalData {
public:
    void writeData(const std::string& key, const Data& value);
    /// An empty map when nobody has written the key; nothing when it holds no JSON.
    Data getData(const std::string& key) const;

    void set(const LocalNumber& number, int value, std::string_view kind = {});
    int get(const LocalNumber& number, std::string_view kind = {}) const;

    /// How large a kind of soldier stands in the battle, in steps of a tenth.
    void setSoldierScale(std::string_view kind, double scale);
    double getSoldierScale(std::string_view kind) const;

    /// Kinds of soldiers whose battle sounds are off.
    void setShieldMusic(const std::string& kind);
    void removeShieldKey(const std::string& kind);
    bool checkShieldKey(const std::string& kind) const;
};

inline constexpr Service<LocalData> gLocal;
