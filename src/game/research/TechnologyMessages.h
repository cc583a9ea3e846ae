#pragma once

#include <optional>
#include <string>

/// Where a screen of the institute leads the player.
struct TaskTechnology {
    std::optional<std::string>
        techId;  ///< the technology that a task asks for; an arrow points the way to it
};
struct SHOW_RESEARCHINSTITUTEVIEW : TaskTechnology {};
struct REMOVE_RESEARCHINSTITUTEVIEW {};

// --- The trees of the four branches
struct SHOW_ECONOMICSVIEW : TaskTechnology {};
struct REMOVE_ECONOMICSVIEW {};
struct SHOW_CITYDEFENCEVIEW : TaskTechnology {};
struct REMOVE_CITYDEFENCEVIEW {};
struct SHOW_MILITARYVIEW : TaskTechnology {};
struct REMOVE_MILITARYVIEW {};
struct SHOW_MONSTERHUNTERVIEW : TaskTechnology {};
struct REMOVE_MONSTERHUNTERVIEW {};

/// The effects of all levels of a technology.
struct SHOW_TECHNOLOGYEFFECTVIEW {
    std::string id;
    int lv = 0;  ///< is marked; 0 marks none
};
struct REMOVE_TECHNOLOGYEFFECTVIEW {};

/// One technology, with what its next level needs. The screen finds level and branch by itself.
struct SHOW_TECHNOLOGYVIEW {
    std::string id;
};
struct REMOVE_TECHNOLOGYVIEW {};
struct UPDATE_TECHNOLOGYVIEW {
    std::optional<std::string> tech_id;  ///< is shown from now on; none keeps the present one
};
struct UPDATE_TECHNOLOGY_DATA {};
struct UPDATE_RESEARCHINSTITUTEVIEW {};

/// An event: the player has other technologies than before.
struct TECHOLOGY_LVUP {};

/// Research, begun on the screen of a technology.
struct StudyTechnology {
    std::string tech_id;
    int tech_type = 0;  ///< of the tree; 0: as the table has it
    int tech_lv = 0;    ///< the level to reach
};

/// What the institute works on; empty while it rests.
struct RunningResearch {
    using Answer = std::string;
};

/// An item has moved the end of the research. Ignored when the building is not the institute.
struct HurryInstitute {
    std::string build_idu;
    double end_time = 0;
};
