#pragma once

/// Shows the player's heroes.
struct CreateHeroBroseView {};
