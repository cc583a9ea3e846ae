/*
 * Shows a value between least_ and most_ as a fill and a thumb on a track, and turns a finger's
 * place back into a value. setValue maps the value to a share and the share to a position; touched
 * goes the other way through valueAt and then calls setValue, so limits and pictures are handled
 * in one place. Only touched sends changed.
 */
#include "engine/widgets/Slider.h"

#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/ScrollView.h"

#include <algorithm>

template <>
Fields<SliderOptions> fieldsOf() {
    return {
        {"image", &SliderOptions::image, required},
        {"fillImage", &SliderOptions::fillImage, required},
        {"thumbImage", &SliderOptions::thumbImage, required},
        {"least", &SliderOptions::least},
        {"most", &SliderOptions::most},
        {"value", &SliderOptions::value},
        {"upright", &SliderOptions::upright},
    };
}

namespace {

constexpr float reach = 10;  // around the thumb, for broad fingers
constexpr Vec2 middle{0.5f, 0.5f};

const LayoutKind<Slider, SliderOptions> kind("slider");

}  // namespace

Slider::Slider(const SliderOptions& options)
    : least_(options.least),
      most_(std::max(options.least, options.most)),
      upright_(options.upright),
      jumps_(options.jumps) {
    auto& track = make<Sprite>(options.image);
    fill_ = &make<Bar>(options.fillImage, upright_ ? BarFill::Bottom : BarFill::Left);
    thumb_ = &make<Sprite>(options.thumbImage);
    setAnchor(middle);
    setSize(track.size());
    track.setPosition(size().at(middle));
    fill_->setPosition(size().at(middle));
    // Needs fill_, thumb_ and the slider's size, so it comes after them.
    setValue(options.value);

    setHitTest([this](Vec2 own) {
        const Rect thumb = thumb_->box();
        const Rect near{thumb.x - reach, thumb.y - reach, thumb.width + 2 * reach, thumb.height + 2 * reach};
        return near.contains(own) || (jumps_ && Rect{0, 0, size().width, size().height}.contains(own));
    });
    onTouch([this](const Touch& touch) { return touched(touch); });
}

void Slider::setValue(float value) {
    value_ = std::clamp(value, least_, most_);
    // From 10 to 30 the value 15 gives 5 / 20 = 0.25; equal limits give 0 instead of a division by
    // zero.
    const float share = most_ > least_ ? (value_ - least_) / (most_ - least_) : 0;
    fill_->setShare(share);
    thumb_->setPosition(size().at(upright_ ? Vec2{0.5f, share} : Vec2{share, 0.5f}));
}

TouchAnswer Slider::touched(const Touch& touch) {
    const Vec2 point = fromScreen(touch.point);
    if (touch.phase == TouchPhase::Began) {
        ScrollView::keepFinger(*this);
        // A thumb stays where it was gripped; elsewhere the thumb jumps under the finger.
        grip_ = !jumps_ || thumb_->box().contains(point) ? thumb_->position() - point : Vec2{};
    }
    // The value stays where the last move put it.
    if (touch.phase == TouchPhase::Cancelled) return TouchAnswer::Claim;
    const float before = value_;
    // A finger beyond the track asks for a value outside the limits; setValue clamps it, so
    // dragging on past an end sends no further changed.
    setValue(valueAt(point + grip_));
    if (value_ != before) changed(value_);
    return TouchAnswer::Claim;
}

float Slider::valueAt(Vec2 own) const {
    const float share = upright_ ? own.y / size().height : own.x / size().width;
    return least_ + share * (most_ - least_);
}
