#pragma once

#include "base/Words.h"

#include <functional>
#include <string>
#include <vector>

class Layout;
class Node;
class Sprite;
struct SoldierAttribute;
struct SoldierRow;

// What several screens of soldiers show alike. The functions that take a page find their parts in it by name.

Words soldierName(const std::string& soldier_id);
/// "Infantry barracks Lv.4"
Finished barracksAtLevel(const std::string& build_id, int lv);

/// Puts the whole figure on its place, instead of what stood there. A kind without one borrows that of "S1".
Sprite& showFigure(Node& place, const std::string& soldier_id, bool isPressed = false);
/// Shows the figure of a card that includes "soldierStand"; a locked one is grey.
void showOnStand(const Layout& card, const std::string& soldier_id, bool isLocked, bool isPressed = false);
/// Fills the box "owned": "Owned 280 +20".
void showOwned(const Layout& page, int present, int wounded);

/// Fills "soldierFigures": the attributes in two columns, the features as icons with tips, and the hint on
/// the soldier's role. A blank row follows the first `firstBlock` attributes.
void showFigures(const Layout& page, const SoldierRow& row, const std::vector<SoldierAttribute>& attributes,
                 std::size_t firstBlock);

struct Dismissal {
    std::string soldier_id;
    int num = 0;   ///< the count that is shown
    int most = 0;  ///< of the slider
    std::function<void(int count)> fire;
};
/// Fills "soldierDismissal". The slider starts at `num`.
void showDismissal(const Layout& page, const Dismissal& dismissal);
