#pragma once

#include "game/login/Login.h"

/// Begins the game of a new player with this lord: 1001, 2001 or 3001. The gate may hold the city back.
void chooseLord(int lordId, Login::EnterGate gate = {});
