#pragma once

#include "engine/widgets/ScrollView.h"

#include <string>

class Layout;
class QVButton;

/// The gems in the bag, side by side between two arrows.
class GemStrip : public ScrollView {
public:
    /// Takes the parts "strip", which it fills as its child, "btnLeft" and "btnRight".
    explicit GemStrip(const Layout& page);

    /// Shows the present gems from the first one on.
    void refresh();
    Signal<const std::string&> tapped;

private:
    void flip(float way);
    void checkBoarder();

    QVButton &left_, &right_;
};
