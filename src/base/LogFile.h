#pragma once

#include "base/Log.h"

#include <string>

/// Where the log of this day lies: "debug/<month>_<day>_<year>.txt" in the folder.
std::string todaysLogFile(const std::string& writableFolder);

/// From now on the console shows only the lines that pass; the file still gets all. Any thread may ask the
/// filter. Without one every line passes.
void filterConsole(bool (*passes)(const log::Line&));
