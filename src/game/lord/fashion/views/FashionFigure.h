#pragma once

#include "engine/nodes/Node.h"

#include <string>
#include <vector>

/// The lord's figure in motion, 300 x 400 around the node's origin. A new outfit shows once its sheets are
/// loaded; each piece begins with a gesture.
class FashionFigure : public Node {
public:
    /// The numbers of the pieces; wings may be 0.
    void wear(int sword, int clothes, int wing);

private:
    struct Layer {
        std::string gesture, motion;  ///< animations; the motion may be empty
        int order = 0;
    };
    void show(const std::vector<Layer>& layers);

    int outfit_ = 0;  ///< counts them, so that a slow one doesn't replace a later one
};
