#pragma once

#include "base/Data.h"

#include <string>

/// Tells the server how far a player without a lord has come. Nobody reads the answer.
struct SetTask {
    static constexpr auto action = "TaskAction.setTask";
    std::string task_id;
    Data fields() const { return Data::map({{"task_id", task_id}}); }
    struct Answer {};
};
