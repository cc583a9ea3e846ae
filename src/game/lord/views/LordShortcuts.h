#pragma once

#include <functional>
#include <memory>

class Node;

// The ways from the lord's screen to his other functions. Their locks show the state at the time of building;
// a tap goes by the present one. `closeScreen` is called when a tap leads away.

enum class LordFunction { Talents, Suits, Gems, Fashion, Mount, Titles, Peerage };

/// Opens the function, or the download of the full package, or says from which level on it is there.
void clickLordOtherFunction(LordFunction function, const std::function<void()>& closeScreen);

/// The row of talents, suits, gems, fashion and mount.
std::unique_ptr<Node> createLoadChooseIcon(const std::function<void()>& closeScreen);
/// The shortcut to the titles, 80 x 80.
std::unique_ptr<Node> createTitleShortcut(const std::function<void()>& closeScreen);
