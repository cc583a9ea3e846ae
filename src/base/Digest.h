/*
 * Declares MD5 for bytes in memory and for files.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>

/// 32 lower-case hexadecimal digits.
std::string md5(std::string_view bytes);
// Nothing when the file can't be opened or read.
std::optional<std::string> md5OfFile(const std::string& path);
