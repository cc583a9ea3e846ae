#pragma once

#include "base/Data.h"

#include <string>
#include <string_view>

/// A text that is no JSON, nests deeper than 64, is too long or is not UTF-8 is unreadable as a whole.
struct JsonResult {
    Data data;
    std::string error;  ///< empty when the text could be read
    explicit operator bool() const { return error.empty(); }
};

JsonResult readJson(std::string_view text, std::size_t longest = 32u << 20);
std::string writeJson(const Data& data);
