#pragma once

/// The pop-up that ends the tutorial, for `openViewEx`. However it is closed, it hands out its reward.
struct NoviceReward {};

/// The task screen.
struct TaskList {
    int intoView = 1;  ///< the tab to begin with: 1 story, 2 growth
};

/// The task panel of the older main screen, to which no tap leads.
struct QuickTaskLord {};
