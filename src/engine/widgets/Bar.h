#pragma once

#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>
#include <string_view>
#include <utility>

class Shader;

/// Where a bar begins to fill. The ring fills clockwise from its top.
enum class BarFill { Left, Bottom, Middle, Ring };

/// Shows a share from 0 to 1: progress, health, time that is left. What lies outside counts as 0 or 1, and
/// what is no number as 0.
class Bar : public Node {
public:
    /// Uncovers the picture.
    explicit Bar(Picture picture, BarFill fill = BarFill::Left);
    explicit Bar(std::string_view picture, BarFill fill = BarFill::Left);
    /// Stretches the content, a nine-slice for example. Not for rings.
    explicit Bar(std::unique_ptr<Node> content, BarFill fill = BarFill::Left);

    float share() const { return share_; }
    void setShare(float share);
    /// Goes there from the present share. A later call or `setShare` takes over, and `done` is not called.
    void fillTo(float share, float seconds, std::function<void()> done = {});

    void setPicture(Picture picture);
    void setShader(std::shared_ptr<const Shader> shader) { shader_ = std::move(shader); }

protected:
    void draw(Canvas& canvas) override;

private:
    void show(float share);
    /// What shows of a box when the bar is as full as now.
    Rect filled(Size size) const;
    void drawRing(Canvas& canvas) const;

    Picture picture_;
    Weak<Node> content_;
    BarFill fill_;
    float share_ = 1;
    std::shared_ptr<const Shader> shader_;
};
