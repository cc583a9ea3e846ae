#pragma once

#include <string>

/// The older tree of technologies. While a research runs it opens on the page of that technology.
struct Institute {
    double insitute_time = 0;  ///< seconds left
    std::string tech_id;
};

/// The older choice of a branch.
struct InstituteNew {};
/// The older tree of one branch.
struct TechnologyMain {
    int type = 0;
};
/// The older screen of one technology.
struct InstituteCondition {
    std::string id;
    int lv = 0;    ///< that the player has
    int type = 0;  ///< of the tree; 0: as the table has it
};

/// An event: the older tree has found a technology to be unlocked.
struct TECHOLOGY_UNLOCK {
    std::string id;
};
