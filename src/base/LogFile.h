#pragma once

#include <string>

/// Where the log of this day lies: "debug/<month>_<day>_<year>.txt" in the folder.
std::string todaysLogFile(const std::string& writableFolder);
