#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <string>
#include <vector>

class Sprite;

/// A stage on a map, 90 x 90 and placed by its centre: a picture or the figure of its boss, which may be grey
/// and may burn.
///
///     auto& marker = page.make<StageMarker>();
///     marker.showBoss("H10");
///     marker.showFight(true);
class StageMarker : public Node {
public:
    StageMarker();

    // --- One of the two, once
    void showPicture(const std::string& image, const std::string& fallback);
    /// A placeholder stands there until the hero's sheet has arrived.
    void showBoss(const std::string& hero);

    void showGray(bool grey);
    /// The fire, which marks the stage to fight.
    void showFight(bool burns);
    Signal<> clicked;

private:
    std::vector<Sprite*> looks_;
    Node* fire_ = nullptr;
    bool isGrey_ = false;
};
