#pragma once

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <string_view>

class Shader;

/// Shows one picture, its anchor in the middle.
class Sprite : public Node {
public:
    explicit Sprite(std::string_view name);
    explicit Sprite(Picture picture);

    const Picture& picture() const { return picture_; }
    /// Takes the size of the new picture.
    void setPicture(Picture picture);
    void setPicture(std::string_view name);
    /// A part of the picture only, in points from its bottom left; an empty one is the whole picture again.
    void setPart(const Rect& part);
    void setFlipped(bool x, bool y);
    void setBlend(Blend blend) { blend_ = blend; }
    /// Grey, hue or any other look; nothing shows the plain picture again.
    void setShader(std::shared_ptr<const Shader> shader) { shader_ = std::move(shader); }

protected:
    void draw(Canvas& canvas) override;

private:
    Picture picture_;
    Rect part_;
    bool flippedX_ = false;
    bool flippedY_ = false;
    Blend blend_ = Blend::Normal;
    std::shared_ptr<const Shader> shader_;
};
