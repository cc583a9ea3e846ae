#pragma once

#include "base/Random.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

struct Animation;

/// A few icons that fly from where something was gained to where it is counted.
class HarvestView : public Node {
public:
    /// `from` is asked anew for each icon, as the map may move. Without a target they fly to the counter of
    /// the main screen, which beats as they arrive. Places are those of the screen.
    HarvestView(std::string id, double amount, std::function<Vec2()> from, std::optional<Vec2> to = {});

private:
    void sendOne();
    void arrive();

    std::string id_;
    std::function<Vec2()> from_;
    std::optional<Vec2> to_;
    std::shared_ptr<const Animation> motion_;
    int flying_;
    Random random_;
};
