/*
 * Loads and stores the player's settings as one JSON text under a single key.
 */
#include "game/core/SystemSetting.h"

#include "base/Json.h"
#include "engine/Engine.h"
#include "engine/LocalStore.h"

static constexpr const char* storeKey = "system_setting";

/// A record that can't be read counts as none.
void SystemSetting::init() {
    const JsonResult stored = readJson(engine().machine().store.text(storeKey).value_or("{}"));
    // Valid JSON may still be no map; then the empty map stays and `get` returns the usual values.
    if (stored && stored.data.isMap()) settings_ = stored.data;
}

void SystemSetting::saveSetting() const { engine().machine().store.set(storeKey, writeJson(settings_)); }
