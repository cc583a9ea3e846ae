#pragma once

#include "base/Words.h"

#include <string>

class Layout;
struct SuitEffect;

// What the list of suits, a suit and its parts write in the same way.

/// A name with the stars behind it: "Vanguard's Suit Ⅱ". There are five numerals.
Finished withStar(const std::string& key, int star);
/// " (2/6)", behind a word
std::string outOf(int count, int all);
/// "+2.5%"
Finished bonusText(const SuitEffect& effect);
/// Lights as many of the five stars in "suitStars.layout".
void showStars(const Layout& page, int star);
