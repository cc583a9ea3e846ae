#pragma once

#include "base/Signal.h"
#include "engine/layout/LayoutBox.h"
#include "ui/widgets/QVButton.h"

#include <memory>
#include <vector>

enum class CHECK_BOX_GROUP_TYPE {
    eCheckBox,  ///< each button goes on and off by itself
    eRadioBox,  ///< one at a time is selected
};

struct CheckBoxGroupOptions {
    CHECK_BOX_GROUP_TYPE isRadio = CHECK_BOX_GROUP_TYPE::eRadioBox;
    Flow direction = Flow::Right;
    std::vector<ButtonOptions> groupBtns;  ///< their pressed pictures show what is selected
};

/// A row of check boxes or radio buttons, counted from 1.
///
///     auto& sound = add(createCheckBoxGroup({.isRadio = CHECK_BOX_GROUP_TYPE::eCheckBox,
///                                            .groupBtns = {…}}));
///     sound.selectChanged.connect(scope(), [](const auto& change) { allowSound(change.isSelected); });
class QVCheckBoxGroup : public LayoutBox {
public:
    explicit QVCheckBoxGroup(CheckBoxGroupOptions options);

    struct Change {
        int selected;     ///< the button that was touched
        int last;         ///< the button touched before it; 0 at first
        bool isSelected;  ///< whether it is on now
    };
    Signal<const Change&> selectChanged;

    QVCheckBoxGroup& addButton(ButtonOptions options);
    void removeAt(int index);

    /// Acts like a tap on the button.
    void setSelectAt(int index);
    void setCheckedAt(int index);
    /// Unchecks a button. The selected button of a radio group stays selected.
    void removeCheckedAt(int index);
    std::vector<int> getSelectedInfo() const;
    QVButton& getButtonAt(int index) const { return *buttons_.at(index - 1); }

    /// Stops emitting `selectChanged`; the buttons still show changes.
    void disableEventThrow() { tells_ = false; }
    void enableEventThrow() { tells_ = true; }

    void setEnabledAt(int index, bool enabled);
    void setEnabledAll(bool enabled);

private:
    bool checkIndex(int index) const;
    void touch(int index);

    CHECK_BOX_GROUP_TYPE type_;
    std::vector<QVButton*> buttons_;
    int current_ = 0;
    bool tells_ = true;
};

inline std::unique_ptr<QVCheckBoxGroup> createCheckBoxGroup(CheckBoxGroupOptions options) {
    return std::make_unique<QVCheckBoxGroup>(std::move(options));
}
