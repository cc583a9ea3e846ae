/*
 * Lays out a row or column of buttons that act as radio buttons or check boxes. A click and the
 * selecting methods meet in `touch`, which updates the buttons, remembers the index in `current_`
 * and reports the change. Indices count from 1, and methods that take one from outside check it
 * before they use it.
 */
#include "ui/widgets/QVCheckBoxGroup.h"

#include "base/Log.h"

#include <algorithm>
#include <utility>

QVCheckBoxGroup::QVCheckBoxGroup(CheckBoxGroupOptions options)
    : LayoutBox({.flow = options.direction, .gap = 10}), type_(options.isRadio) {
    for (ButtonOptions& button : options.groupBtns) addButton(std::move(button));
}

QVCheckBoxGroup& QVCheckBoxGroup::addButton(ButtonOptions options) {
    QVButton& button = add(createButton(std::move(options)));
    buttons_.push_back(&button);
    button.onClicked([this, &button] {
        // The index is looked up at the time of the click because `removeAt` shifts the buttons
        // that follow.
        touch(int(std::find(buttons_.begin(), buttons_.end(), &button) - buttons_.begin()) + 1);
    });
    layOut();
    return *this;
}

void QVCheckBoxGroup::removeAt(int index) {
    if (!checkIndex(index)) return;
    buttons_[index - 1]->remove();
    buttons_.erase(buttons_.begin() + index - 1);
    // Keeps `current_` on the same button: if it is 3 and button 1 goes, it becomes 2. 0 means
    // that the button itself is gone.
    if (current_ == index)
        current_ = 0;
    else if (current_ > index)
        --current_;
    layOut();
}

bool QVCheckBoxGroup::checkIndex(int index) const {
    if (index >= 1 && index <= int(buttons_.size())) return true;
    log::error("QVCheckBoxGroup -checkIndex param index[", index, "] is out of range.");
    return false;
}

// Expects a checked index. A radio group selects this button and clears the others, while a check
// box flips and leaves the rest alone.
void QVCheckBoxGroup::touch(int index) {
    const bool isRadio = type_ == CHECK_BOX_GROUP_TYPE::eRadioBox;
    QVButton& touched = *buttons_[index - 1];
    if (isRadio)
        for (QVButton* button : buttons_) button->setIsSelected(button == &touched);
    else
        touched.setIsSelected(!touched.getIsSelected());

    const int last = std::exchange(current_, index);
    // Touching the current radio button again is not reported; for check boxes each touch is a
    // change. `last` is the button touched before, selected or not.
    if (tells_ && !(isRadio && last == index))
        selectChanged({.selected = index, .last = last, .isSelected = touched.getIsSelected()});
}

void QVCheckBoxGroup::setSelectAt(int index) {
    // In a group of check boxes this flips the button, so a second call undoes the first;
    // `setCheckedAt` leaves a selected one as it is.
    if (checkIndex(index)) touch(index);
}

void QVCheckBoxGroup::setCheckedAt(int index) {
    if (checkIndex(index) && !buttons_[index - 1]->getIsSelected()) touch(index);
}

void QVCheckBoxGroup::removeCheckedAt(int index) {
    if (checkIndex(index) && buttons_[index - 1]->getIsSelected()) touch(index);
}

std::vector<int> QVCheckBoxGroup::getSelectedInfo() const {
    std::vector<int> selected;
    for (std::size_t i = 0; i < buttons_.size(); ++i)
        if (buttons_[i]->getIsSelected()) selected.push_back(int(i) + 1);
    return selected;
}

void QVCheckBoxGroup::setEnabledAt(int index, bool enabled) {
    if (checkIndex(index)) buttons_[index - 1]->setIsEnabled(enabled);
}

void QVCheckBoxGroup::setEnabledAll(bool enabled) {
    // Also ends the click pause of each button, so none of them enables itself later.
    for (QVButton* button : buttons_) button->setIsEnabled(enabled);
}
