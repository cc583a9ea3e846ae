#pragma once

#include <string>

// What the network asks and tells. Each heading names the feature that answers.

/// An event for everybody: the connection to the gate is gone.
struct SOCKET_BREAK_MSG {};

// --- update
/// Of the files that the update server has brought.
struct GetVersionHash {
    using Answer = std::string;
};

// --- world
/// What the map shows, when the gate is connected anew.
struct ReloadMap {};
/// All rallies of the guild.
struct RequestMassData {};
/// Says what is wrong when the gate can't be reached, and connects anew.
struct CheckCanEnterWorld {
    using Answer = bool;
};

// --- chat
/// The connection is new, and the server begins anew with what it tells.
struct ResetChat {};
