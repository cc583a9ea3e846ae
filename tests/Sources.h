#pragma once

#include <string>
#include <string_view>
#include <vector>

/// A C++ file, for the tests that read the project's own code.
struct Source {
    std::string path;  ///< from the project's root: "src/base/Text.h"
    std::string text;
};

/// Every header and source file below a folder, sorted by path.
std::vector<Source> readSources(const std::string& folder);

/// Names, numbers, "::" and single signs, as views into the text. Comments, literals in quotes and
/// preprocessor lines are left out.
using Tokens = std::vector<std::string_view>;
Tokens tokensOf(const std::string& text);

/// The classes and enumerations that the tokens define for the whole program, as "Name" or "space::Name".
/// Those inside a class, a function or an unnamed namespace are not among them.
std::vector<std::string> globalTypesOf(const Tokens& tokens);
