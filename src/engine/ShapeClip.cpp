#include "engine/ShapeClip.h"

#include "engine/Canvas.h"

/// The shape is part of the tree, so that it can act, but hidden from the usual drawing.
ShapeClip::ShapeClip(Show show, float threshold) : shape_(&make<Node>()), show_(show), threshold_(threshold) {
    shape_->setVisible(false);
}

void ShapeClip::beforeDrawing(Canvas& canvas) {
    const Transform place = canvas.placed() * shape_->toParent();
    canvas.beginMask(threshold_);
    for (const auto& part : shape_->children()) part->drawTree(canvas, place, {});
    canvas.useMask(show_ == Show::Inside);
}

void ShapeClip::afterDrawing(Canvas& canvas) { canvas.endMask(); }
