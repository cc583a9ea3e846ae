#pragma once

#include "engine/nodes/Node.h"

#include <optional>
#include <string>

/// A red dot that marks something new. It is hidden until `showRd(true)`.
class RedDot : public Node {
public:
    explicit RedDot(Size size = {24, 24});
    void showRd(bool show);

protected:
    /// Builds the look, before the dot is first shown.
    virtual void create();

private:
    bool created_ = false;
};

struct GuideArrowOptions {
    enum class From { Above = 1, Right, Below, Left };
    From dir = From::Above;
    Size target;  ///< the size of what it points at; the arrow's node stands at its centre
    std::string image = "guide_dir_arrow.png";  ///< or "Expedition_Green_Arrow.png"
    Size size = {15, 15};
};

/// An arrow that bounces beside the next thing to tap, and flies to the one after that.
class GuideArrow : public RedDot {
public:
    explicit GuideArrow(GuideArrowOptions options = {});

    /// Flies to a new target; the first call places the arrow there at once.
    void flyTo(Vec2 position);

private:
    void create() override;
    void doIdle();

    GuideArrowOptions options_;
    Node* arrow_ = nullptr;
    Vec2 rest_;  ///< where the arrow bounces
    std::optional<Vec2> target_;
};
