#pragma once

#include "base/Data.h"
#include "core/LorwickConfig.h"
#include "core/Services.h"

#include <functional>
#include <optional>
#include <string>
#include <type_traits>

/// One of the player's settings on this device: its key in the stored record and its default value.
template <class Value>
struct Setting {
    const char* key;
    Value usual{};
};

namespace setting {

// --- Sound, in percent
inline constexpr Setting<bool> bgMusic{"bgMusic", true}, effectMusic{"effectMusic", true};
inline constexpr Setting<int> bgMusicVol{"bgMusicVol", 100}, EffectVol{"EffectVol", 100};

// --- What battles show
inline constexpr Setting<bool> battleShowHeroHp{"battleShowHeroHp", true};
inline constexpr Setting<bool> battleShowSoldierHp{"battleShowSoldierHp"};
inline constexpr Setting<bool> battleShowHeroHurt{"battleShowHeroHurt", true};
inline constexpr Setting<bool> battleShowSoldierHurt{"battleShowSoldierHurt"};
inline constexpr Setting<bool> battleLordSkillAni{"battleLordSkillAni"};
inline constexpr Setting<bool> battleLookAtHero{"battleLookAtHero", true};
inline constexpr Setting<bool> battleSpeed{"battleSpeed"};

// --- What is shown on the maps where players walk about
inline constexpr Setting<bool> camelotHidePlayer{"camelotHidePlayer"}, camelotOnlyGuild{"camelotOnlyGuild"};
inline constexpr Setting<bool> camelotHideTitle{"camelotHideTitle"}, camelotHideEffect{"camelotHideEffect"};

inline constexpr Setting<bool> debugShowView{"debugShowView"};

// --- Language and account
inline const Setting<std::string> langVersion{"langVersion"};  ///< starts as the device's language
inline const Setting<std::string> third_uid{"third_uid"}, third_nickname{"third_nickname"};
inline constexpr Setting<bool> needLoginThirdAccount{"needLoginThirdAccount"};
inline constexpr Setting<std::optional<int>> lastLoginType{"lastLoginType"};
inline constexpr Setting<int> loginIndex{"loginIndex"};

}  // namespace setting

/// The player's settings on this device, shared by all accounts.
///
///     if (gSystemSetting->get(setting::effectMusic)) …
///     gSystemSetting->set(setting::bgMusicVol, 50);
///     gSystemSetting->saveSetting();
class SystemSetting {
public:
    void init();

    /// A value that is missing or of another kind counts as the default.
    template <class Value>
    Value get(const Setting<Value>& setting) const {
        const Data value = settings_[setting.key];
        if constexpr (std::is_same_v<Value, bool>) return value.truth(setting.usual);
        if constexpr (std::is_same_v<Value, int>) return int(value.whole(setting.usual));
        if constexpr (std::is_same_v<Value, std::string>) return value.text(setting.usual);
        if constexpr (std::is_same_v<Value, std::optional<int>>) return value.asWhole();
    }
    /// Changes the value in memory; `saveSetting` stores it.
    template <class Value>
    void set(const Setting<Value>& setting, std::type_identity_t<Value> value) {
        if constexpr (std::is_same_v<Value, std::optional<int>>)
            settings_.set(setting.key, value ? Data(*value) : Data());
        else
            settings_.set(setting.key, Data(value));
    }
    void saveSetting() const;
    /// Calls the listener at once and after every change.
    template <class Value>
    void bind(const Setting<Value>& setting, const Scope& owner, std::function<void(Value)> listener) const {
        listener(get(setting));
        settings_.bindUpdate(owner, [this, setting, listener](const std::string& key, const Data&) {
            if (key == setting.key) listener(get(setting));
        });
    }

    /// All current settings. Keep a clone to pass to `updateSetting` later.
    const Data& getSetting() const { return settings_; }
    /// Saves the settings if they differ from `earlier`.
    void updateSetting(const Data& earlier);

    /// The volume from 0 to 1; 0 while that sound is switched off.
    float getBgMusicRealVol() const { return volume(setting::bgMusic, setting::bgMusicVol); }
    float getEffectMusicRealVol() const { return volume(setting::effectMusic, setting::EffectVol); }

    /// The token of the bound external account. It is kept in the phone's secret store, not in the record.
    std::string getBindThird_Token() const;
    void setBindThird_Token(const std::string& token) const;

    // --- Whether the phone shows notices of a kind while the game isn't running. Off until switched on.
    bool getPnStateById(PN_ID id) const;
    /// A change also schedules or cancels the notices of this kind.
    void setPnStateById(PN_ID id, bool on);
    void savePnSetting() const;

private:
    float volume(const Setting<bool>& on, const Setting<int>& percent) const;

    Data settings_ = Data::map();
    Data notices_ = Data::map();
};

inline constexpr Service<SystemSetting> gSystemSetting;
