#pragma once

#include "engine/nodes/ClipBox.h"

#include <vector>

class RichText;

/// What other players have found, three lines at a time. Several notices roll up, one line every five
/// seconds.
class ThemeNotices : public ClipBox {
public:
    explicit ThemeNotices(Size window);

private:
    void place();
    void roll();

    std::vector<RichText*> lines_;
};
