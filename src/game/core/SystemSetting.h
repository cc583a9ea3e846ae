#pragma once

#include "base/Data.h"
#include "game/core/Services.h"

#include <functional>
#include <optional>
#include <string>

/// A choice of the player on this device, by its name in the stored record.
template <class Value>
struct Setting {
    const char* key;
    Value usual{};
};

namespace setting {
inline constexpr Setting<bool> bgMusic{"bgMusic", true}, effectMusic{"effectMusic", true};
inline constexpr Setting<int> bgMusicVol{"bgMusicVol", 100}, EffectVol{"EffectVol", 100};
inline constexpr Setting<std::optional<int>> lastLoginType{"lastLoginType"};
inline constexpr Setting<int> loginIndex{"loginIndex"};
}  // namespace setting

/// What the player has set on this device, whichever account plays.
///
///     if (gSystemSetting->get(setting::effectMusic)) …
///     gSystemSetting->set(setting::bgMusicVol, 50);
///     gSystemSetting->saveSetting();
class SystemSetting {
public:
    void init();

    template <class Value>
    Value get(const Setting<Value>& setting) const {
        const Data value = settings_[setting.key];
        if constexpr (std::is_same_v<Value, bool>) return value.truth(setting.usual);
        if constexpr (std::is_same_v<Value, int>) return int(value.whole(setting.usual));
        if constexpr (std::is_same_v<Value, std::optional<int>>) return value.asWhole();
    }
    /// Not stored before `saveSetting`.
    template <class Value>
    void set(const Setting<Value>& setting, Value value) {
        settings_.set(setting.key, Data(value));
    }
    void saveSetting() const;
    /// Calls now and after every change.
    template <class Value>
    void bind(const Setting<Value>& setting, const Scope& owner, std::function<void(Value)> listener) const {
        listener(get(setting));
        settings_.bindUpdate(owner, [this, setting, listener](const std::string& key, const Data&) {
            if (key == setting.key) listener(get(setting));
        });
    }

    /// 0 to 1, and 0 while it is switched off.
    float getBgMusicRealVol() const { return volume(setting::bgMusic, setting::bgMusicVol); }
    float getEffectMusicRealVol() const { return volume(setting::effectMusic, setting::EffectVol); }

private:
    float volume(const Setting<bool>& on, const Setting<int>& percent) const {
        return get(on) ? float(get(percent)) / 100 : 0;
    }

    Data settings_ = Data::map();
};

inline constexpr Service<SystemSetting> gSystemSetting;
