#pragma once

#include "engine/nodes/Node.h"

class Layout;

/// The page of the lord's screen about his captor: who he is, where he lives, and the price on his head. It
/// follows the jail record.
class LordInPrisonRightCell : public Node {
public:
    LordInPrisonRightCell();

private:
    void refresh();

    Layout& page_;
};
