#pragma once

#include <string>

/// Shows a resource gained from an item: the new total appears in the centre for a moment, and icons fly to
/// its counter. Does nothing while the main screen is hidden.
void showResourceGain(const std::string& code, double count);
