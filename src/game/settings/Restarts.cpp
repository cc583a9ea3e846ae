/*
 * Stores the player's choice first and restarts the game after it, so that the new start can read
 * it.
 */
#include "game/settings/Restarts.h"

#include "core/MyApp.h"
#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"

void restartInLanguage(const std::string& code) {
    gSystemSetting->set(setting::langVersion, code);
    gSystemSetting->saveSetting();
    gApp->restart();
}

void restartOnServer(int back_id) {
    engine().machine().store.set("LOGIN_WORLD", back_id);
    gApp->restart();
}
