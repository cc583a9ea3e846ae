#pragma once

/// Offers a better place on the world map to a player whose city stands far from the others.
void showRelocatePrompt();
