#pragma once

#include <string>

/// The function that a main task unlocks by itself; empty for none. Asking announces nothing.
struct FunctionOfTask {
    std::string taskId;
    using Answer = std::string;
};
