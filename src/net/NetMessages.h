#pragma once

// What the network tells everybody, through `gEvent`.

/// The connection to the gate is gone.
struct SOCKET_BREAK_MSG {};
