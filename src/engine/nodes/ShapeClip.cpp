#include "engine/nodes/ShapeClip.h"

#include "engine/drawing/Canvas.h"

/// The shape is part of the tree, so that it can act, but hidden from the usual drawing.
Node& ShapeClip::shape() {
    if (!shape_) {
        shape_ = make<Node>();
        shape_->setVisible(false);
    }
    return *shape_.get();
}

void ShapeClip::beforeDrawing(Canvas& canvas) {
    const Transform place = canvas.placed() * shape().toParent();
    canvas.beginMask(threshold_);
    for (const auto& part : shape().children()) part->drawTree(canvas, place, {});
    canvas.useMask(show_ == Show::Inside);
}

void ShapeClip::afterDrawing(Canvas& canvas) { canvas.endMask(); }
