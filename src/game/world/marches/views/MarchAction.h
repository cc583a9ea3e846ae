#pragma once

#include "engine/nodes/Sprite.h"
#include "game/world/marches/MarchLook.h"
#include "game/world/marches/MarchRecords.h"

/// The figure of a march. It plays an animation that looks in the direction of its way, and opens the march
/// when it is tapped.
class MarchAction : public Sprite {
public:
    /// The way leads from the march's start to its target, and on the way back from there to the start.
    MarchAction(MarchFigure figure, const MarchDataStruct& march);

    MarchFigure figure() const { return figure_; }
    const MarchDataStruct& march() const { return march_; }
    /// The animation begins anew.
    void updateOptions(const MarchDataStruct& march);
    /// Puts the figure where the march is at this time of the server.
    void follow(double now);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void playAction();
    void addTouchNode();
    void showDebugText();

    MarchFigure figure_;
    MarchDataStruct march_;
    int code_ = 0;  ///< the direction of its pictures, see `MarchFacing`
    bool mirrored_ = false;
    Weak<Node> touchNode_, debugText_;
};
