#pragma once

#include "game/ui/QVLabel.h"

#include <functional>
#include <string>

/// Opens the question whether the player wants to spend diamonds. Whoever asks can leave that to
/// `useDiamonds`, which also knows who doesn't want to be asked.
struct DiamondQuestion {
    double price = 0;
    std::string promt_key;  ///< under which "don't ask again" is kept; features may share it
    LabelText text;         ///< none: the usual words
    std::function<void()> confirmed;
    bool canTurnOff = true;
    bool showsPrice = true;  ///< on the button, instead of OK
    std::string item = "D";  ///< what the price is in
};
