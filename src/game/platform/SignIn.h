#pragma once

#include "game/platform/Platform.h"

// What the buttons of the login screens do.

/// A guest is known by the device.
void loginAsGuest();

struct SignInOptions {
    bool mask = true;        ///< nothing can be touched until the player is in or has failed
    bool remembers = false;  ///< signs in the same way by itself at the next start
};
/// Through another service, then into the game.
void signInWith(const Scope& owner, LoginType type, SignInOptions options = {});

/// How the player signs in: kept now, or with the next change of the settings.
void setLastLoginType(LoginType type, bool saves);

/// "lord" and a random number, until the player has chosen a name.
std::string newLordName();
