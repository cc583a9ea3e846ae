#pragma once

// The screens behind `AncientEpMap`, for `openViewEx`.

/// What the box of a stage holds.
struct AncientEpStageRwd {
    int stage_id = 0;
};
/// The formation before the battle of the current stage.
struct FormationAncientEpPre {};
