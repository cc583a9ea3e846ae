#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Unpacks a zlib stream. Nothing when it is damaged, incomplete or would grow beyond the limit.
std::optional<std::string> inflated(std::string_view packed, std::size_t limit);
std::string deflated(std::string_view plain);
