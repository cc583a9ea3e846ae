#pragma once

#include <string>

/// The list of the lord's suits. `SHOW_LORD_SUIT_VIEW` shows it.
struct REMOVE_LORD_SUIT_VIEW {};

/// One suit with its parts.
struct SHOW_SUIT_INFO_VIEW {
    std::string suit_id;
    std::string suit_name;  ///< a text key
};
struct REMOVE_SUIT_INFO_VIEW {};
