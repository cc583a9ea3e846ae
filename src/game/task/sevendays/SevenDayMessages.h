#pragma once

/// An event of `gEvent`: the time for doing the tasks of a seven-day event is over.
struct SEVEN_DAY_TASK_EVENT_RESIDE_OVER {
    int atv_flag = 1;
};
