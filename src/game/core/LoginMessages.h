#pragma once

#include <string>

/// The server, or a service that the player signs in with, has refused the account.
struct M_HandleLoginError {
    std::string info;
};
/// The record "actorInfo" of the player object is new.
struct ActorInfoDataCache {};

/// The login now is that of a guest.
struct IsGuest {
    using Answer = bool;
};
