#pragma once

#include <string>

// What the network asks and tells. Each heading names the feature that answers.

/// An event for everybody: the connection to the gate is gone.
struct SOCKET_BREAK_MSG {};

// --- update
/// The version hash of the files that the update server has brought.
struct GetVersionHash {
    using Answer = std::string;
};

// --- world
/// Fetches what the map shows again, after the gate has reconnected.
struct ReloadMap {};
/// Requests all rallies of the guild.
struct RequestMassData {};

// --- items
/// Asks for all items and currencies anew, when what the client has counted may be wrong.
struct RequestCounts {};

// --- chat
/// Resets the chat for a new connection, on which the server starts over.
struct ResetChat {};
