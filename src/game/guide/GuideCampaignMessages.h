#pragma once

#include <string>

// Steps of new players in the campaign, for the statistics.

/// An unlocked stage on its chapter's map.
struct ClickDungoenMapDetailBR {
    std::string stage_id;
};
/// The battle button of a stage.
struct ClickStageDetailBRToBattle {
    std::string stage_id;
};
