#pragma once

#include "engine/nodes/Node.h"

#include <vector>

/// Slides out beside the left bar of the older main screen. Its two lines are samples: it reads neither
/// marches nor tasks. Placed by its top left corner.
class QuickMarchInfoView : public Node {
public:
    static constexpr Size DEF_SIZE{340, 100}, TITLE_SIZE{340, 45};

    struct Line {
        enum Type { None, March, Task } type = None;
        int x = 0, y = 0;  ///< of a march's target
        double time = 0;
    };

    QuickMarchInfoView();

    void showPop(bool show);
    void creatItemView(const std::vector<Line>& lines);

private:
    Node* baseNode_;
    bool isOut_ = false;
};
