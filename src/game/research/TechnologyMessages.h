#pragma once

#include <optional>
#include <string>

struct SHOW_RESEARCHINSTITUTEVIEW {};
struct REMOVE_TECHNOLOGYVIEW {};
struct UPDATE_TECHNOLOGYVIEW {
    std::optional<std::string> tech_id;  ///< the one that was finished at once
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
struct SEND_STUDY_TECHNOLOGY : StudyTechnology {};
/// … done at once, for diamonds
struct SEND_Immediately_STUDY_TECHNOLOGY : StudyTechnology {};

// --- Orders that go to the server
struct RequestStudyTechnology : StudyTechnology {};
struct RequestImmediatelyStudyTechnology : StudyTechnology {};

/// The guild has moved the end of the research.
struct HurryResearch {
    double end_time = 0;
};
/// An item has moved the end of the research. Ignored when the building is not the institute.
struct HurryInstitute {
    std::string build_idu;
    double end_time = 0;
};
