#pragma once

#include "engine/nodes/NineSlice.h"

#include <functional>

struct TouchAreaOptions {
    Size size;
    float opacity = 0;
    std::function<void()> callback;
};

/// A box to tap on, mostly an invisible one over a part of a screen.
class OpacityTouchArea : public Node {
public:
    explicit OpacityTouchArea(TouchAreaOptions options) : callback_(std::move(options.callback)) {
        setSize(options.size);
        auto& ground = make<NineSlice>("new_scale9_90_right_texture.png", options.size);
        ground.setPosition(options.size.at(anchor::centre));
        ground.setOpacity(options.opacity);
        onTap([this] {
            if (callback_) callback_();
        });
    }

    void setCallBack(std::function<void()> callback) { callback_ = std::move(callback); }

private:
    std::function<void()> callback_;
};
