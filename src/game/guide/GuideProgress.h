#pragma once

#include <optional>
#include <string>

/// How far the player has come in the tutorial.
struct GuideProgress {
    /// Steps with higher numbers form a later line, which goes on after the guide line's tasks.
    static constexpr int lastStepOfGuideLine = 10000;
    /// The record group of the intro story, which no main task measures.
    static constexpr int storyRecord = 1;

    std::string stored;           ///< the record id that the server keeps; empty without one
    std::optional<int> mainTask;  ///< the number of the current main task

    /// Whether a step, given by its number and that of its record group, lies behind the player.
    bool isOver(int step, int record, bool guideTaskOver = false) const;
};
