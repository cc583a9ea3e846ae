#pragma once

#include "base/Data.h"
#include "core/LorwickConfig.h"
#include "core/tables/StageId.h"
#include "ui/scenes/SceneMessages.h"

#include <functional>
#include <optional>
#include <string>

/// No stage is, as long as nobody answers.
struct IsStageUnlocked {
    StageId stage;
    using Answer = bool;
};
/// A stage with its drops, from where it is fought or swept.
struct StageDetail {
    std::string stage_id;  ///< empty: the lead stage
};
/// Offers to buy a stage's attempts back.
struct StageReset {
    std::string stage_id;
};
/// The map of the campaign.
struct DungeonMap {
    std::string lead_stage;            ///< to which it leads
    bool bAutoOpen = false;            ///< opens the present stage by itself, for the tutorial
    std::optional<DUNGEON_TYPE> type;  ///< unset: the difficulty that was chosen last
    std::string chapterId, stageId;    ///< where to begin; the stage becomes the lead stage
};

// --- For the badges
/// Looks at all chapters and tells what can be claimed there: `updateStarData`, `updateBossData`.
struct CheckAllChapterRewards {};
/// Empty for what is no stage.
struct ChapterOfStage {
    std::string stage_id;
    using Answer = std::string;
};

/// The map of the expedition.
struct AncientEpMap {};
/// On a map with walking avatars: to the gate of one kind of dungeon.
struct RunToTransferMatrix {
    DUNGEON_TYPE type = DUNGEON_TYPE::NOR;
    std::string taskId;  ///< a task whose stage is the goal
};
/// The dungeons beside the campaign: asks the server for their rewards.
struct ReloadDungeonRewards {};
