#pragma once

#include "base/Data.h"

#include <string>

/// Requests for whose sake the player has just started the game again. When the server doesn't answer them
/// now either, another restart would not help, so he goes on without what they bring. Kept on the device.
class VainRestarts {
public:
    VainRestarts();

    /// Notes a request that lacks its answer. Returns false if the session before had lost it too: no restart
    /// helps.
    bool mayHelp(const std::string& action);
    void noteAnswer(const std::string& action);

private:
    Data before_;              ///< what the session before has lost, by action
    Data lost_ = Data::map();  ///< what this one has lost
};
