#pragma once

#include "engine/widgets/PushButton.h"

struct CheckBoxOptions {
    std::string image;
    std::string checkedImage;
    std::string disabledImage;
    std::string words;  ///< the name of a part beside the box on which a tap ticks it, too
    bool checked = false;
    bool enabled = true;
};

/// A button that keeps what was chosen: each tap turns it on or off.
class CheckBox : public PushButton {
public:
    explicit CheckBox(CheckBoxOptions options);

    bool isChecked() const { return checked_; }
    /// Tells nobody: `changed` is for what the player does.
    void setChecked(bool checked);

    Signal<bool> changed;

private:
    std::string image_, checkedImage_;
    bool checked_;
};
