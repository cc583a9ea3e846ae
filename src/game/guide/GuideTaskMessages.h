#pragma once

#include <string>

// What a new player does with the tasks, for the statistics of the first steps.

/// A step that is counted with a task and its state, 1 to 4.
struct TaskStep {
    std::string id;
    int state = 0;
};
/// The main row of the quick panel was tapped.
struct ClickTaskViewMQ : TaskStep {};
/// A task was chosen in a person's dialogue: an offered one, or one in any other state.
struct ClickMainTaskAcceptDialog : TaskStep {};
struct ClickMainTaskCompleteDialog : TaskStep {};
/// The player has answered a line of that dialogue.
struct ClickMainTaskDialog {
    std::string key;  ///< of the line's text
};

/// The novice reward was taken: the last step to count, after which a local record is saved.
struct FunnelGuideOver {};
