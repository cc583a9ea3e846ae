#pragma once

#include <string>

/// The server, or a service that the player signs in with, has refused the account.
struct M_HandleLoginError {
    std::string info;
};
/// A new player has signed in and chooses a lord on the login scene, where the sign-in has no place any more.
struct RemoveLoginView {};
/// The record "actorInfo" of the player object is new.
struct ActorInfoDataCache {};
