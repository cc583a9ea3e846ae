#pragma once

#include "engine/nodes/Node.h"

#include <string>

class Layout;
struct TechnologyRateRow;

/// A technology of the older table in the institute's older tree. It stands by the middle of its picture.
class InstituteSkill : public Node {
public:
    /// Takes the row of the technology's first level.
    explicit InstituteSkill(const TechnologyRateRow& first);

    /// Shows the player's level, in a colour that tells whether the next one can be studied.
    void checkState();

private:
    void showCountDown();

    const TechnologyRateRow& first_;
    Layout& page_;
    int lv_ = 0;
    Weak<Node> studying_;
};
