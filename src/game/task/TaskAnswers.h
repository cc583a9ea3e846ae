#pragma once

class TaskMgr;

/// What the tasks answer to the features before them, for as long as the manager lives.
void answerForTasks(TaskMgr& tasks);
