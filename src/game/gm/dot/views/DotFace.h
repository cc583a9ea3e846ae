#pragma once

#include "engine/nodes/Node.h"

#include <vector>

/// The look of the debug dot. It breathes and blinks at its edge, and lies on its side while it is away.
class DotFace : public Node {
public:
    explicit DotFace(Size size);

    void idle();
    void takeDragPose();
    /// Stands up again and goes on breathing.
    void comeHome();

private:
    Node* body_;
    std::vector<Node*> eyes_;
};
