#pragma once

#include "engine/nodes/Node.h"

class Label;
class Layout;

/// The panel over the escort map: counts, waiting times and the way back. It belongs at the centre of the
/// screen, and shows its lines once the manager's `viewInfo` has been fetched.
class EscortTreasureMainView : public Node {
public:
    EscortTreasureMainView();

private:
    void refresh();
    void countDown(Label& line, const char* caption, int seconds);

    Layout& page_;
};
