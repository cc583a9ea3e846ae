#pragma once

#include "engine/nodes/Node.h"

#include <functional>

class Layout;

/// The left side of the lord's screen while he is free: figure, names, rating and experience, what he wears,
/// and the shortcuts to his other functions.
class LordFigurePanel : public Node {
public:
    /// `closeScreen` is called for taps that lead to another screen.
    explicit LordFigurePanel(const std::function<void()>& closeScreen);

private:
    void bindNames();
    void bindCorner();
    void bindSword();

    Layout& page_;
};
