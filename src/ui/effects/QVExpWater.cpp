/*
 * Shows a rate in two layers: a picture revealed from the bottom up, and a looping ripple cut to
 * the outline of that same picture.
 */
#include "ui/effects/QVExpWater.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "ui/effects/AnimationManager.h"

QVExpWater::QVExpWater(float rate) {
    constexpr const char* vessel = "city_uniting_water.png";
    water_ = &make<Bar>(vessel, BarFill::Bottom);
    water_->setAnchor(anchor::centre);
    water_->setPosition({});
    auto& inside = make<ShapeClip>(ShapeClip::Show::Inside, 0.5f);
    inside.shape().make<Sprite>(vessel);
    engine().pictures().loadSheet("city_uniting_ripple");
    ripple_ = &inside.add(gAnimation->getPlayingAnimation("city_uniting_ripple"));
    setRate(rate);
}

void QVExpWater::setRate(float rate) {
    water_->setShare(rate);
    // The share is read back from the bar, so both layers follow one value. The ripple travels 168
    // in all: a share of 0 puts it at -94, 0.5 at -10 and 1 at 74.
    ripple_->setPosition({0, -10 + (water_->share() - 0.5f) * 168});
}
