#pragma once

#include <string>

class Layout;

/// Shows what a player has written in the part "text" of a list's row; its "btnTranslate" and the caption
/// "translate" offer a translation. One that was made from an older text under the same id doesn't count.
/// The row grows with its text, and is at least so high. All it shows hangs from its "body", before a "bg".
void showTranslatable(Layout& row, const std::string& msgId, const std::string& text, float leastHeight = 0);
