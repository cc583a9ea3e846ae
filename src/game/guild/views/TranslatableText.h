#pragma once

#include <string>

class Layout;

/// Shows what a player has written in the part "text" of a cell; its "btnTranslate" and the caption
/// "translate" offer a translation. One that was made from an older text under the same id doesn't count.
void showTranslatable(Layout& cell, const std::string& msgId, const std::string& text);
