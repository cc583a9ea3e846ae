/*
 * Fills the node's whole box with one colour, from its own origin.
 */
#include "engine/nodes/ColorLayer.h"

#include "engine/drawing/Canvas.h"

ColorLayer::ColorLayer(Color color, Size size) : color_(color) { setSize(size); }

void ColorLayer::draw(Canvas& canvas) { canvas.fill({0, 0, size().width, size().height}, color_); }
