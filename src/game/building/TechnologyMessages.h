#pragma once

#include <string>

struct REMOVE_TECHNOLOGYVIEW {};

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
