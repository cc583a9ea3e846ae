#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <string>
#include <vector>

class BuildingBase;

/// One thing that can be done with a building.
struct BuildingBtn {
    std::string name;
    std::string icon;
    Words text;
    std::function<void()> onClicked;
    float scale = 1.25f;  ///< of the icon
    bool blinks = false;
    bool leavesRingOpen = false;
};

/// The buttons that pop out around a selected building, with its name above them. They lie on the map and
/// move with it.
class BuildControlView : public Node {
public:
    static constexpr int mostButtons = 5;

    BuildControlView(BuildingBase& building, const std::vector<BuildingBtn>& buttons);

    /// Folds away, or pops out again.
    void toggle();

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void addName();
    void addButton(const BuildingBtn& button);
    void popOut();
    void popOut(Node& button, int place);
    void moveOntoScreen();

    BuildingBase& building_;
    std::vector<Node*> buttons_;
};
