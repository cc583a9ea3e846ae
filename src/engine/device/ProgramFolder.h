#pragma once

#include <string>
#include <string_view>

/// A path in the folder that holds the program, wherever it was started from.
std::string besideProgram(std::string_view path);
