/*
 * Holds the device's settings and notice switches as two maps in memory, which reach local storage
 * through the save methods. `init` loads both and completes the settings; the account token
 * bypasses the maps and lives with the phone.
 */
#include "core/SystemSetting.h"

#include "base/Text.h"
#include "core/LocalData.h"
#include "core/language/LangManager.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"

#include <algorithm>

namespace {

constexpr const char* storeKey = "system_setting";
constexpr const char* noticesKey = "PUSH_NOTICE_CASH";
constexpr const char* token = "third_token";

std::string keyOf(PN_ID id) { return text::of(int(id)); }

Data readMap(const char* key) {
    // Anything but a map, such as a first start without a record, becomes an empty map.
    const Data stored = gLocal->getData(key);
    return stored.isMap() ? stored : Data::map();
}

/// The record names every setting from the start, so a change that the player takes back leaves no trace.
template <class... Value>
void complete(SystemSetting& settings, const Setting<Value>&... all) {
    (settings.set(all, settings.get(all)), ...);
}

}  // namespace

void SystemSetting::init() {
    settings_ = readMap(storeKey);
    notices_ = readMap(noticesKey);
    // This setting has no fixed default, so the device supplies it and `complete` leaves it out.
    if (!settings_.has(setting::langVersion.key)) set(setting::langVersion, LangManager::getDeviceLanguage());
    using namespace setting;
    complete(*this, bgMusic, effectMusic, bgMusicVol, EffectVol, battleShowHeroHp, battleShowSoldierHp,
             battleShowHeroHurt, battleShowSoldierHurt, battleLordSkillAni, battleLookAtHero, battleSpeed,
             camelotHidePlayer, camelotOnlyGuild, camelotHideTitle, camelotHideEffect, debugShowView,
             third_uid, third_nickname, needLoginThirdAccount, lastLoginType, loginIndex);
    // Older versions kept the token in the record, where everybody could read it.
    if (const std::string old = settings_[token].text(); settings_.has(token)) {
        // The secret store gets the token before the record loses it, so stopping in between can't
        // lose it.
        if (!old.empty()) setBindThird_Token(old);
        settings_.set(token, {});
        saveSetting();
    }
}

void SystemSetting::saveSetting() const { gLocal->writeData(storeKey, settings_); }

void SystemSetting::updateSetting(const Data& earlier) {
    // Equal records need no write.
    if (earlier == settings_) return;
    earlier.updateTo(settings_);
    saveSetting();
}

float SystemSetting::volume(const Setting<bool>& on, const Setting<int>& percent) const {
    // A stored percent outside the range is pulled in: 150 gives 1, 50 gives 0.5.
    return get(on) ? float(std::clamp(get(percent), 0, 100)) / 100 : 0;
}

std::string SystemSetting::getBindThird_Token() const {
    // Callers can't tell a missing token from an empty one.
    return engine().machine().phone.secret(token).value_or("");
}

void SystemSetting::setBindThird_Token(const std::string& value) const {
    engine().machine().phone.keepSecret(token, value);
}

// Matches the `int(on)` that the setter stores.
bool SystemSetting::getPnStateById(PN_ID id) const { return notices_[keyOf(id)].whole() == 1; }

void SystemSetting::setPnStateById(PN_ID id, bool on) {
    // Returning here keeps a repeated call from scheduling the same notices twice.
    if (on == getPnStateById(id)) return;
    notices_.set(keyOf(id), int(on));
    on ? tell(PushNotice{id}) : tell(CancelNotice{id});
}

void SystemSetting::savePnSetting() const { gLocal->writeData(noticesKey, notices_); }
