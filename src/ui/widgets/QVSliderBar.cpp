/*
 * Picks a number with a thumb, two step buttons or, in the derived class, a typed text. Buttons
 * and typing go through `setBarValue`, which places the thumb by the value; dragging goes through
 * `setBarShiftLength`, which works out the value from the thumb. Both keep the result in `num_`,
 * show it and call the callback. Construction has two stages: the shared parts first, then the
 * view of the number, and `start` last, because it shows the first value through the virtual
 * `showNumber`.
 */
#include "ui/widgets/QVSliderBar.h"

#include "base/Text.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ScrollView.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVTextInput.h"

#include <algorithm>
#include <cmath>

namespace {

// Equals `rightEnd` - `leftEnd`, so a thumb at the right end gives (185 - 5) / 180 = 1, the whole
// maximum.
constexpr float track = 180;
constexpr float leftEnd = 5, rightEnd = 185;
constexpr float fillStart = 13;
constexpr float reach = 10;  // around the thumb, for broad fingers
constexpr Size barSize{190, 15}, numberSize{100, 35};
constexpr float numberLeft = 260;

}  // namespace

// Leaves out `start`: the view of the number isn't there yet, and a virtual call from here
// wouldn't reach the derived class.
QVSliderBar::QVSliderBar(WithoutNumber, SliderInfo info) : info_(std::move(info)) {
    // From here on `minNum` has a value, which the other methods dereference unchecked.
    if (!info_.minNum) info_.minNum = info_.interval;
    setSize({barSize.width, 0});
    addButtons();
    addBar();
}

QVSliderBar::QVSliderBar(SliderInfo info) : QVSliderBar(WithoutNumber{}, std::move(info)) {
    number_ = &make<Node>();
    label_ = &number_->add(createLabel({.color = QVColor::ricewhite, .align = Align::Centre}), 1);
    placeNumber({numberLeft, -numberSize.height / 2, numberSize.width, numberSize.height});
    start();
}

// Sets the first value, which also calls the callback. With a maximum of 0 and a minimum of 1
// there is no range: the bar shows 0, is locked, and the callback isn't called.
void QVSliderBar::start() {
    if (hasRange()) return setBarValue(info_.num);
    // Nothing can be picked.
    num_ = info_.maxNum;
    showNumber(num_);
    placeThumb(leftEnd, 0);
    for (QVButton* button : {minus_, plus_}) button->setIsEnabled(false);
    thumb_->setTouchable(false);
}

void QVSliderBar::addButtons() {
    minus_ = &add(createButton(
        {.images = {"button_minus_normal.png", "button_minus_pressed.png", "button_minus_disabled.png"}}));
    minus_->align(anchor::left, {-55, 0});
    minus_->setName("btnMinus");
    // A step below the minimum lands on the minimum.
    minus_->onClicked([this] { setBarValue(num_ - info_.interval); });
    plus_ = &add(createButton(
        {.images = {"button_add_normal.png", "button_add_pressed.png", "button_add_disabled.png"}}));
    plus_->align(anchor::left, {210, 0});
    plus_->setName("btnAdd");
    // A step past the maximum is dropped, not shortened: from 20 by 10 with a maximum of 25 the
    // value stays 20.
    plus_->onClicked([this] { setBarValue(num_ + info_.interval); });
}

void QVSliderBar::addBar() {
    make<NineSlice>("progressbar_load_bg.png", barSize).align(anchor::left, {});
    fill_ = &make<NineSlice>("progressbar_load_bar.png", Size{0, 6});
    fill_->align(anchor::left, {fillStart, 0});
    thumb_ = &make<Sprite>("progressbar_load_icon.png");
    thumb_->setName("thumb");
    thumb_->setHitTest([size = thumb_->size()](Vec2 own) {
        return Rect{-reach, -reach, size.width + 2 * reach, size.height + 2 * reach}.contains(own);
    });
    // Beyond an end or a screen's own limit the thumb waits until the finger comes back to it.
    thumb_->onTouch([this, grip = 0.0f](const Touch& touch) mutable {
        // `grip` is where the finger took hold, measured from the thumb. Taken 4 to the right and
        // moved by 10, `way` is 14 and the thumb moves 14 - 4 = 10, after which `way` is 4 again.
        // If the thumb was held back, the rest stays in `way` for the next move.
        const float way = fromScreen(touch.point).x - thumb_->position().x;
        if (touch.phase == TouchPhase::Began) {
            ScrollView::keepFinger(*thumb_);
            grip = way;
        }
        if (touch.phase == TouchPhase::Moved) setBarShiftLength(way - grip);
        return TouchAnswer::Claim;
    });
}

void QVSliderBar::placeThumb(float x, float fillWidth) {
    thumb_->setPosition({x, 0});
    // Near the left end the computed width is negative: a way of 4 gives 4 - 10 = -6, drawn as 0.
    fill_->setSize({std::max(fillWidth, 0.0f), fill_->size().height});
}

// --- The value

void QVSliderBar::setBarValue(double value) {
    if (set(value)) tell();
}

void QVSliderBar::setBarValueNoCallBack(double value) { set(value); }

bool QVSliderBar::set(double value) {
    value = std::max(value, *info_.minNum);
    // Negated so that NaN is refused as well; `std::max` above passes it on. A refused value
    // changes nothing, and the caller then skips the callback.
    if (!(value <= info_.maxNum)) return false;
    num_ = value;
    showNumber(value);
    // For 50 of 100 the way is 90, the thumb stands at 88 and the filling is 80 wide. A maximum of
    // 0 would divide by zero.
    const float way = info_.maxNum != 0 ? track * float(value / info_.maxNum) : 0;
    placeThumb(std::max(way - 2, leftEnd), way - 10);
    return true;
}

void QVSliderBar::tell() {
    // The copy keeps the function and its captures alive while it runs, even if it destroys this
    // slider.
    if (const auto callback = info_.callback) callback(*this, num_);
}

void QVSliderBar::setBarShiftLength(float way) {
    if (!hasRange()) return;
    const double least = *info_.minNum, most = info_.maxNum;
    const float lowest = least != 0 ? track * float(least / most) - 2 : leftEnd;
    // `std::clamp` needs its bounds in order, hence the `min` with `rightEnd`.
    const float x = std::clamp(thumb_->position().x + way, std::min(lowest, rightEnd), rightEnd);
    placeThumb(x, x - 15);
    // Dragging gives whole numbers and disregards `interval`: x 95 of a maximum of 100 is 100 * 90
    // / 180 = 50. Rounding down may fall below the minimum, so `least` lifts it again.
    num_ = std::max(std::floor(most * double((x - leftEnd) / track)), least);
    showNumber(num_);
    tell();
}

void QVSliderBar::changeProgressBarWidth(float way, double value) {
    // Neither position nor value is checked against the limits here; the caller has to keep both
    // in range and matching.
    const float x = thumb_->position().x + way;
    placeThumb(x, x - 15);
    num_ = value;
}

void QVSliderBar::setAddButtonEnabled(bool enabled) { plus_->setIsEnabled(enabled); }

// --- The number

void QVSliderBar::showNumber(double value) { label_->setText(Finished{text::of(value)}); }

void QVSliderBar::placeNumber(const Rect& box) {
    number_->setSize(box.size());
    number_->align(anchor::leftBottom, box.origin());
    // The pictures are made for one box size, so each new placing replaces them. The label lies
    // above them by its order of 1.
    if (ground_) ground_->remove();
    ground_ = &number_->make<Node>();
    const Vec2 middle = box.size().at(anchor::centre);
    for (const char* image : {"loading_progress_2_down.png", "num_bg.png"})
        ground_->make<NineSlice>(image, box.size()).setPosition(middle);
    label_->align(anchor::centre, middle);
}

void QVSliderBar::setNumVisible(bool visible) {
    // The variant with a typed field has no `number_`.
    if (number_) number_->setVisible(visible);
}

void QVSliderBar::setLabelPos(Vec2 leftMiddle) {
    const Size size = number_->size();
    placeNumber({leftMiddle.x, leftMiddle.y - size.height / 2, size.width, size.height});
}

void QVSliderBar::setLabelBgContentSize(Size size) {
    // Left edge and vertical middle stay where they are.
    const Rect box = number_->box();
    placeNumber({box.x, box.centre().y - size.height / 2, size.width, size.height});
}

Rect QVSliderBar::numberBox() const { return number_->box(); }

void QVSliderBar::showMaxNums() {
    // The name marks the label as made, so a second call adds nothing.
    if (child("most")) return;
    const Rect box = numberBox();
    auto& most =
        add(createLabel({.text = Finished{"/" + text::of(info_.maxNum)}, .color = QVColor::ricewhite}));
    most.setPosition({box.right() + 5, box.centre().y});
    most.setName("most");
}

// --- With a field

QVSliderBarEditBox::QVSliderBarEditBox(SliderInfo info)
    : QVSliderBar(WithoutNumber{}, std::move(info)), first_(info_.num) {
    field_ = &add(createTextInput({.size = numberSize,
                                   .image = "loading_progress_2_down.png",
                                   .text = "0",
                                   .color = QVColor::ricewhite,
                                   .limit = 30,
                                   .typing = Typing::Numbers}));
    field_->setPosition({numberLeft + numberSize.width / 2, 0});
    field_->ended.connect(scope(), [this] { takeTyped(); });
    // Comes last because it writes the first value into `field_`.
    start();
}

void QVSliderBarEditBox::takeTyped() {
    // Text that is no number brings back the initial value.
    const double typed = text::toNumber(field_->text()).value_or(first_);
    // Cut here because `setBarValue` would ignore it: 250 with a maximum of 100 becomes 100.
    setBarValue(std::min(typed, getMaxNum()));
}

void QVSliderBarEditBox::showNumber(double value) { field_->setText(text::of(value)); }
Rect QVSliderBarEditBox::numberBox() const { return field_->box(); }
void QVSliderBarEditBox::setEditBoxVisible(bool visible) { field_->setVisible(visible); }
