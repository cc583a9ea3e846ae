#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <string>

class Layout;

/// The look of one technology in a tree: icon, name and level. It stands by its lower left corner.
class TechnologyNode : public Node {
public:
    static constexpr Size usualSize{186, 213};

    /// `icon` names a frame of the technologies' sheet, without its ending.
    TechnologyNode(const std::string& name, const std::string& icon, std::function<void()> tapped);

    void showLevel(int lv, int maxLv);
    void showLocked(bool locked);
    /// Changes the yellow frame for the bright ones of the highest level.
    void showMastered();

protected:
    Layout& page_;
};

/// The picture of a technology's icon, from a sheet that is loaded on demand. A missing one is logged.
std::string technologyIcon(const std::string& key);
