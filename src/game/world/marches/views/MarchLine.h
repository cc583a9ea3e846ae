#pragma once

#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"
#include "game/world/marches/ArrowFlow.h"
#include "game/world/marches/MarchWay.h"

/// Arrows that flow along the way of a march, from its start to its target or back. The line lies at the
/// origin of the map. It is one node, and draws only those arrows that are on the screen.
class ArrowLine : public Node {
public:
    struct Options {
        MeshId beginMeshId, endMeshId;
        March_State state{};
        March_Line_Type lineType{};
        friend bool operator==(const Options&, const Options&) = default;
    };

    const Options& getOptions() const { return options_; }
    /// The map has moved.
    virtual void updatePos(Vec2 /*screenCentre*/) {}

protected:
    explicit ArrowLine(const Options& options);

    void start(ArrowFlows flows);
    void draw(Canvas& canvas) override;

    const MarchWay way_;

private:
    Options options_;
    Picture arrow_;
    ArrowFlows flows_;
    float share_ = 0;  ///< of the arrows' ways
};

class MarchLine : public ArrowLine {
public:
    explicit MarchLine(const Options& options) : ArrowLine(options) { showAllLine(); }

    void showAllLine() { start(arrowFlow::whole(way_.from, way_.to)); }
    void showBothEndsLine() { start(arrowFlow::ends(way_.from, way_.to)); }
};

/// Shows arrows near the start and near the target only.
class BothEndsLine : public ArrowLine {
public:
    explicit BothEndsLine(const Options& options) : ArrowLine(options) {
        start(arrowFlow::fadingEnds(way_.from, way_.to));
    }
};

/// As much of a long way as the screen can show: a strip that stays under the middle of the screen.
class DynamicMarchLine : public ArrowLine {
public:
    explicit DynamicMarchLine(const Options& options) : ArrowLine(options) {
        start(arrowFlow::strip(way_.from, way_.to, length()));
    }

    static float length();
    void updatePos(Vec2 screenCentre) override;
};
