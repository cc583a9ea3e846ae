#pragma once

#include "base/Data.h"

/// The live record of the chat manager: the messages of each channel under its number, "2" being the guild's.
struct ChatLines {
    using Answer = Data;
};
