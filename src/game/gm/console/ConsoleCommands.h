#pragma once

#include <string>

/// Runs a line of the developers' console: a word of the table in `ConsoleCommands.cpp` and, after one blank,
/// what it is about. The log tells of a line that can't be run.
void onCmd(const std::string& line);
