#pragma once

#include "core/tables/CommonEnums.h"

#include <functional>
#include <string>

/// Whether the guild's list holds the player's request for this work.
struct HasAskedForHelp {
    using Answer = bool;
    G_H_Help type{};
    std::string subject;  ///< the slot of a building, or a technology
};

// --- Orders that go to the server. `done` hears whether it accepted.
struct AskGroupHelp {
    int build_idu = 0;
    G_H_Help type{};
    std::function<void(bool accepted)> done;
};
/// The screen that lists who has helped the player.
struct GuildAssistLog {};

/// An event: the player has helped all who had asked.
struct HAVEHELPALL {};
/// An event: a member has asked for help.
struct GuildAskHelp {
    std::string uid;
};
