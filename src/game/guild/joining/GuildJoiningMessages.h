#pragma once

#include <functional>

/// The older dialog that founds a guild. `done` hears whether it has.
struct CreateGuild {
    std::function<void(bool founded)> done;
};
/// Tells the player that founding a guild is free.
struct GuildFreeCreateTips {};
