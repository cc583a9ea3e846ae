#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/campaign/StageTables.h"

#include <map>

class StageMarker;

/// The picture of one chapter with its stages and boss boxes. It is empty until `build`.
class ChapterPage : public Node {
public:
    ChapterPage(const ChapterRow& chapter, Size size);

    /// Does nothing the second time. The fire burns on the lead stage; without one, on the stage to fight
    /// now.
    void build(const std::string& leadStage);
    const ChapterRow& chapter() const { return chapter_; }
    /// By stage.
    const std::map<std::string, StageMarker*>& markers() const { return markers_; }
    /// Null for a stage without a box.
    Node* bossBox(const std::string& stage) const { return child("box_" + stage); }
    /// For a stage of this page.
    Vec2 getGuideArrowPos(const StageRow& stage) const;

    Signal<const StageRow&> stageClicked;

private:
    void addStage(const StageRow& stage, bool burns);
    Vec2 pointOf(const StageRow& stage, int point) const;

    const ChapterRow& chapter_;
    std::map<std::string, StageMarker*> markers_;
    bool isBuilt_ = false;
};
