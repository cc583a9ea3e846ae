#pragma once

#include "base/Data.h"

#include <string>

/// The live record of the chat manager: the messages of each channel under its number, "2" being the guild's.
struct ChatLines {
    using Answer = Data;
};
/// Opens the bar with the newest line in the current scene, unless it is open.
struct OpenChatMiniView {};
/// What a message says, as plain text; some have only a kind and its arguments.
struct FormatChatMsg {
    Data message;
    using Answer = std::string;
};
