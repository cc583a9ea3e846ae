/*
 * Draws one picture, or a part cut from it, stretched to the node's size. Choosing a picture or
 * part sets that size anew, so a size of one's own must be set afterwards.
 */
#include "engine/nodes/Sprite.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"

Sprite::Sprite(std::string_view name) : Sprite(engine().pictures().get(name)) {}

Sprite::Sprite(Picture picture) {
    setAnchor({0.5f, 0.5f});
    setPicture(std::move(picture));
}

void Sprite::setPicture(Picture picture) {
    picture_ = std::move(picture);
    // Drops the part chosen from the previous picture and takes the new size.
    setPart({});
}

void Sprite::setPicture(std::string_view name) { setPicture(engine().pictures().get(name)); }

void Sprite::setPart(const Rect& part) {
    part_ = part;
    setSize(part.isEmpty() ? picture_.size : part.size());
}

void Sprite::setFlipped(bool x, bool y) {
    flippedX_ = x;
    flippedY_ = y;
}

void Sprite::draw(Canvas& canvas) {
    canvas.setBlend(blend_);
    canvas.setShader(shader_.get());
    const auto [width, height] = size();
    // A flip starts at the far edge and runs backwards: width 100 gives x 100 and width -100,
    // covering the same area.
    canvas.picture(part_.isEmpty() ? picture_ : picture_.cut(part_),
                   {flippedX_ ? width : 0, flippedY_ ? height : 0, flippedX_ ? -width : width,
                    flippedY_ ? -height : height});
}
