#pragma once

#include "engine/nodes/Node.h"

#include <map>
#include <optional>

class AncientEpStageModel;
class AncientEpStageRwdBox;
struct AncientEpViewData;

/// One page of the expedition's map, as large as the screen: its land, and a marker and a box for each stage.
class AncientEpPage : public Node {
public:
    AncientEpPage(int number, Size screen);

    /// Makes the land and the hidden markers and boxes, the first time.
    void build();
    void updateStages(const AncientEpViewData& progress);
    /// Where the guide arrow stands for the current stage; nothing when that is not on this page.
    std::optional<Vec2> arrowPoint(const AncientEpViewData& progress) const;

private:
    struct Stage {
        AncientEpStageModel* marker;
        AncientEpStageRwdBox* box;
    };

    /// On a narrow screen the land is wider than its page.
    const Rect* clip() const override { return &area_; }

    const int number_;
    const Rect area_;
    bool isBuilt_ = false;
    std::map<int, Stage> stages_;
};
