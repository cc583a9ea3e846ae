#pragma once

// Screens that come with the server's answer.

/// The boosts that run in the city, and those that items can give it.
void openCityIncrease();
/// What the producers make. Starts at the one on this slot.
void openResThroughput(int build_idu);
