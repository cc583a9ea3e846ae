#pragma once

#include "base/Words.h"
#include "game/task/TaskMessages.h"
#include "ui/scenes/SceneMessages.h"

#include <functional>
#include <string>
#include <vector>

/// One page of the talk with a person of the city. Opens the dialogue; `ShowNpcDialogPage` turns the page.
struct NpcDialogPage {
    std::string npcId;
    Finished name;
    std::string img;
    Finished content;        ///< what the person says
    std::string contentKey;  ///< for the statistics

    std::vector<NpcTask> tasks;  ///< to choose from, on the first page
    std::function<void(const NpcTask&)> onChosen;

    Finished task;  ///< what the player can answer, on later ones
    std::function<void()> onAnswered;
    TaskReward questReword;  ///< on the last one, which closes the dialogue when it is answered
    bool isLast = false;
};
struct ShowNpcDialogPage {
    NpcDialogPage page;
};

// --- Older talks, which nothing opens. Each shows what it needs of the page.
/// A task on offer, with its reward.
struct CamelotRecieveTask {
    NpcDialogPage page;
};
/// What a person says, with a way to the place that he keeps.
struct CamelotTalk {
    NpcDialogPage page;
};
/// The tasks of a person.
struct CamelotTask {
    NpcDialogPage page;
};

/// The lord draws his sword, in a scene in which he walks about.
struct DoLordTakeSword {};
