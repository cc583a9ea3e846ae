#pragma once

// What the task manager answers. Where there is none, the guide line counts as over and finished.

struct IsGuideTaskOver {
    using Answer = bool;
};
/// Later than over: the player has taken the last reward of the guide.
struct IsGuideTaskFinish {
    using Answer = bool;
};
