/*
 * Decides whether a step lies behind the player, by the main task's number or else by the stored
 * record.
 */
#include "game/guide/GuideProgress.h"

#include "game/guide/GuideStepTable.h"

bool GuideProgress::isOver(int step, int record, bool guideTaskOver) const {
    if (guideTaskOver && step <= lastStepOfGuideLine) return true;
    const std::optional<int> reached = recordNumber(stored);
    // The limits differ: with main task 5 a step of group 5 is still ahead, but with stored record
    // 5 it is over.
    if (!guideTaskOver && mainTask && !stored.empty() && reached != storyRecord) return record < *mainTask;
    return reached && record <= *reached;
}
