#pragma once

#include <cstdint>

class QVProgressBar;

/// The picture that says "experience" in the player's language.
const char* expIconImage();

/// Moves an animated bar to the experience inside a level of this span. After a new level the bar first runs
/// full, and a second later from empty to the new share.
void showLevelExp(QVProgressBar& bar, std::int64_t exp, std::int64_t span, bool isNewLevel = false);
