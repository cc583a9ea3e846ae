#pragma once

#include "base/Scoped.h"
#include "core/tables/Cost.h"
#include "game/campaign/ChapterMessages.h"

// Star boxes and boss boxes as the screens see them: alike.

struct ChapterBoxState {
    Amounts<double> rewards;
    bool bReceived = false, bCanReceive = false;
};
/// Empty and locked for a box that no table knows.
ChapterBoxState stateOf(const ChapterBox& box);

/// The fanfare sounds at once. The caller hears whether the server has granted it.
void claimBox(const ChapterBox& box, Scoped<bool> answered = {});

/// The box that presents itself when its chapter is shown: the first boss box or else the first star box,
/// while it waits.
std::optional<ChapterBox> boxToPresent(const std::string& chapter);
