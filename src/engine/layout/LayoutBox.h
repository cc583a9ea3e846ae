#pragma once

#include "engine/layout/LayoutHost.h"
#include "engine/nodes/Node.h"

#include <span>

enum class Flow { Right, Left, Down, Up };

struct LayoutBoxOptions {
    Flow flow = Flow::Right;
    float gap = 0;
    float room = 0;  ///< a longer line is drawn smaller; none has all it needs
};

/// Sets its children one after another, in the middle across, and is as large as they need.
class LayoutBox : public Node, public LayoutHost {
public:
    explicit LayoutBox(LayoutBoxOptions options) : options_(options) {}

    /// To be called when children have come, gone, changed their size or visibility. Hidden ones take no
    /// place.
    void layOut();

protected:
    void takeParts(std::vector<std::unique_ptr<Node>> parts) override;

private:
    LayoutBoxOptions options_;
};

/// The same for any nodes of one parent. Returns the size of the whole.
Size layOutInLine(std::span<Node* const> nodes, LayoutBoxOptions options, float leastBreadth = 0);
