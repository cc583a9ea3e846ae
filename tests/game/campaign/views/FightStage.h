#pragma once

#include "game/TestGame.h"

/// From the open dialog of a stage through formation, battle and result, until this part is on the screen.
void fightStage(TestGame& game, const std::string& partAfterwards);

/// Now and then a stage holds a surprise box, which shows itself over whatever is open.
void lookPastSurpriseBox();
