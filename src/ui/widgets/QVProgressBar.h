#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string>

class Bar;
class Label;

struct ProgressBarOptions {
    std::string imgBg;
    std::string imgFront;
    Size bgSize;           ///< none: as the picture; else it is a nine-slice
    Size frontSize;        ///< the same for the filling
    Vec2 frontAt;          ///< its left bottom corner in the bar
    float offX = 0;        ///< how far to the right of that it stands when the bar is empty
    float percent = 0.2f;  ///< 0 to 1
    bool revert = false;   ///< shows what is missing
    bool bolAnimation = false;
    std::string loadIcon;  ///< rides on the end of the filling
};

/// Progress with a text on it: counts, a time that is left.
class QVProgressBar : public Node {
public:
    explicit QVProgressBar(const ProgressBarOptions& options);

    /// With animation the filling runs there from nothing, or from where it is.
    void updateSale(float percent, bool fromLast = false);

    /// "5/10", or "MAX".
    void setRate(double count, double total, bool isMax = false);
    void setTime(double seconds);
    Label& text() const { return *text_; }

private:
    ProgressBarOptions options_;
    Bar* front_;
    Label* text_;
    Node* icon_ = nullptr;
};
