/*
 * Makes a push button two-state by swapping its normal picture. A click runs setChecked first and
 * emits changed second, so listeners already see the new state.
 */
#include "engine/widgets/CheckBox.h"
#include "engine/layout/LayoutKind.h"

#include <utility>

template <>
Fields<CheckBoxOptions> fieldsOf() {
    return {
        {"image", &CheckBoxOptions::image, required},
        {"checkedImage", &CheckBoxOptions::checkedImage, required},
        {"disabledImage", &CheckBoxOptions::disabledImage},
        {"words", &CheckBoxOptions::words},
        {"checked", &CheckBoxOptions::checked},
        {"enabled", &CheckBoxOptions::enabled},
    };
}

namespace {

const LayoutKind<CheckBox, CheckBoxOptions> kind("checkBox");

}  // namespace

// The base class is built before the members, so it picks the first picture while both names are
// still unmoved.
CheckBox::CheckBox(CheckBoxOptions options)
    : PushButton({.image = options.checked ? options.checkedImage : options.image,
                  .disabledImage = options.disabledImage,
                  .enabled = options.enabled}),
      image_(std::move(options.image)),
      checkedImage_(std::move(options.checkedImage)),
      checked_(options.checked) {
    onClicked([this] {
        setChecked(!checked_);
        changed(checked_);
    });
    if (options.words.empty()) return;
    // The sibling is looked up by name at each test, so it may join after the box or be missing.
    // The point goes through toScreen because isHit takes screen points.
    setHitTest([this, name = std::move(options.words)](Vec2 own) {
        if (Rect{0, 0, size().width, size().height}.contains(own)) return true;
        const Node* words = parent()->child(name);
        return words && words->isVisible() && words->isHit(toScreen()(own));
    });
}

void CheckBox::setChecked(bool checked) {
    checked_ = checked;
    setImage(State::Normal, checked ? checkedImage_ : image_);
}
