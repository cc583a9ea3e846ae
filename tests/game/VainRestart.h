#pragma once

#include "game/TestGame.h"
#include "net/http/VainRestarts.h"

#include <string>

/// The player has started again for the sake of this request before, in vain. From now on he plays on when no
/// answer to it comes.
inline void restartInVain(TestGame& game, const std::string& action) {
    VainRestarts{}.mayHelp(action);
    game.restart();
}
