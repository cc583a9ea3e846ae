#pragma once

#include "game/platform/Platform.h"

// The ways into the game, and which of them the player has taken.

/// A guest is known by the device.
void loginAsGuest();
/// Through another service, then into the game. With a mask nothing can be touched until the player is in or
/// has failed.
void signInWith(const Scope& owner, LoginType type, bool mask = true);

/// How the player is signed in; on the login screen, how he was the last time. Nothing at the first start.
std::optional<LoginType> lastLoginType();
/// Belongs to every login, as soon as its account is known.
void setLastLoginType(LoginType type);

/// Signs out and starts the game anew; its login screen then asks `takeChosenService`.
void changeAccount(LoginType type);
/// The service that the player has chosen by that. It is told once.
std::optional<LoginType> takeChosenService();

/// "lord" and a random number, until the player has chosen a name.
std::string newLordName();
