#pragma once

#include <string>

/// A resource from an item: what the player has now stands in the middle for a moment, and icons fly to where
/// it is counted. Nothing while the main screen is hidden.
void showResourceGain(const std::string& code, double count);
