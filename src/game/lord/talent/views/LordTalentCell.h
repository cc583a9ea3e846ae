#pragma once

#include "engine/nodes/Node.h"

#include <string>

class Layout;

/// A talent of the tree, as it stands when the cell is made. A tap opens its dialog.
class LordTalentCell : public Node {
public:
    explicit LordTalentCell(const std::string& id);
};

/// Shows a talent in a "lordGeniusNode.layout": its icon, name and level, and a lock unless it is open.
void showTalent(const Layout& node, const std::string& id, int lv, bool isOpen);
/// The same with what the player's lord has.
void showTalent(const Layout& node, const std::string& id);
