#pragma once

#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <array>
#include <memory>
#include <string_view>
#include <utility>

class Shader;

/// A picture whose corners keep their size while the rest is stretched: frames, plates, bubbles. Its anchor
/// is in the middle; it may be resized at any time.
class NineSlice : public Node {
public:
    /// The middle piece is a part of the picture, in points from its bottom left. Without it every side keeps
    /// a third.
    NineSlice(const Picture& picture, Size size, const Rect& middle = {});
    NineSlice(std::string_view name, Size size, const Rect& middle = {});

    void setPicture(const Picture& picture, const Rect& middle = {});
    void setShader(std::shared_ptr<const Shader> shader) { shader_ = std::move(shader); }

protected:
    void draw(Canvas& canvas) override;

private:
    std::array<Picture, 9> pieces_;  ///< row by row from the bottom left
    std::shared_ptr<const Shader> shader_;
};
