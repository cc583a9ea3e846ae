#pragma once

#include <string>

/// An event: the lord has put a title on.
struct SWEAR_TITLE {
    std::string id;
};
/// An event: he has taken this one off.
struct NO_SWEAR_TITLE {
    std::string id;
};

/// Floats a tip about a title that he has won, whose button leads to the list of his titles.
struct ShowNewTitleTip {
    std::string id;
};
