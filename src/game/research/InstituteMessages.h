#pragma once

#include <string>

/// The older tree of technologies. While a research runs it opens on the page of that technology.
struct Institute {
    double insitute_time = 0;  ///< seconds left
    std::string tech_id;
};
