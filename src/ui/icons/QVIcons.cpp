/*
 * Builds an icon from the layout registered for its data type and style, and passes on the touches
 * of that layout's background button as the icon's own signals. The Icon constructor calls create
 * once its data is stored, because the layout gets a pointer to it. Tips and the stamp effect then
 * work on what layout_ holds.
 */
#include "ui/icons/QVIcons.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "engine/widgets/PushButton.h"
#include "ui/icons/IconLayout.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/DebugArea.h"

QVIcons::QVIcons(IconOptions options) : options_(std::move(options)) {
    setSize({options_.size, options_.size});
    setAnchor(anchor::centre);
    setCascade(true, false);
    if (options_.isDebug) showDebugArea(*this, QVColor::orange);
}

QVIcons::~QVIcons() = default;

/// Whoever asked has the icon as far as it got.
void QVIcons::create(std::string_view dataName, ICON_TYPE usualStyle, void* data) {
    // A style in the options wins over the default of the data type; its number becomes part of
    // the name looked up.
    const int style = static_cast<int>(options_.style.value_or(usualStyle));
    const std::string name = text::of(dataName, style);
    if (!IconLayouts::has(name)) return log::warn("QVIcons -createBase undefiend style[", style, "].");
    guarded(name, [&] {
        layout_ = &add((*IconLayouts::find(name))(options_, data));
        // A layout may have no background button; such an icon connects no touches, and listen can
        // rely on iconBg.
        if (!layout_->iconBg) return;
        if (options_.skipEvent)
            layout_->iconBg->setTouchable(false);
        else
            listen();
    });
}

void QVIcons::listen() {
    PushButton& button = *layout_->iconBg;
    button.pressed.connect(scope(), [this](const PushButton::Press&) { pressed(*this); });
    button.released.connect(scope(), [this](const PushButton::Press&) { released(*this); });
    button.clicked.connect(scope(), [this](const PushButton::Press&) { clicked(*this); });
    // Tips hang on the clicked signal, so skipEvent turns them off too.
    if (options_.tips) onClicked([this] { showIconTips(); });
}

QVIcons& QVIcons::onClicked(std::function<void()> function) {
    clicked.connect(scope(), [function = std::move(function)](QVIcons&) { function(); });
    return *this;
}

void QVIcons::showIconTips() {
    // Filling in a copy leaves options_.tips unset, so each tap reads the item that the layout
    // holds at that moment.
    ShowTips tips = *options_.tips;
    if (!tips.data) {
        if (layout_->item.empty()) return;
        tips.data = ItemTips{layout_->item};
    }
    if (!tips.obj) tips.obj = *this;
    gTips->show(tips);
}

void QVIcons::showStampEft(float duration, float delay) {
    if (!layout_ || !layout_->icon) return;
    Node& picture = *layout_->icon;
    const Vec2 scale = picture.scale(), place = picture.position();
    // From a scale of 1 the picture starts at 2.5, drops to 0.85 and springs back to 1; it stays
    // hidden until the delay is over.
    picture.setScale(scale * 2.5f);
    picture.setPosition(place + Vec2{-10, 60});
    picture.setVisible(false);
    picture.run(act::sequence({
        act::wait(delay),
        act::show(),
        act::together({act::scaleTo(duration, scale * 0.85f), act::moveTo(duration, place)}),
        act::scaleTo(0.1f, scale),
    }));
}
