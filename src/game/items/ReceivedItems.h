#pragma once

class Data;

/// Puts counts by item into the bag and shows them, after the rewards that are still on the screen.
void receiveItems(const Data& counts);
