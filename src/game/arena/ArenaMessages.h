#pragma once

/// Opens the arena of all servers, when it is open to the player.
struct OpenCrossArenaView {};
