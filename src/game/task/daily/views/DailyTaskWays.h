#pragma once

struct DailyTaskRow;

/// Takes the player to where a daily task is done. Some types lead nowhere.
void goToDailyTask(const DailyTaskRow& task);
