#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string>

class Bar;
class Label;

struct ProgressBarOptions {
    std::string imgBg;
    std::string imgFront;
    Size bgSize;           ///< empty: the picture's size; otherwise it is stretched as a nine-slice
    Size frontSize;        ///< the same for the filling
    Vec2 frontAt;          ///< the filling's bottom left corner in the bar
    float offX = 0;        ///< the filling's extra offset to the right when the bar is empty
    float percent = 0.2f;  ///< 0 to 1
    bool revert = false;   ///< shows what is missing
    bool bolAnimation = false;
    std::string loadIcon;  ///< a picture that moves with the end of the filling
};

/// Progress with a text on it: counts, a time that is left.
class QVProgressBar : public Node {
public:
    explicit QVProgressBar(const ProgressBarOptions& options);

    /// Sets the progress. With `bolAnimation` the filling grows from 0, or from its present length if
    /// `fromLast`.
    void updateSale(float percent, bool fromLast = false);

    /// Shows the text "5/10", or "MAX".
    void setRate(double count, double total, bool isMax = false);
    void setTime(double seconds);
    Label& text() const { return *text_; }
    /// For a count-down; see `CountDown.h`.
    Bar& filling() const { return *front_; }

private:
    ProgressBarOptions options_;
    Bar* front_;
    Label* text_;
    Node* icon_ = nullptr;
};
