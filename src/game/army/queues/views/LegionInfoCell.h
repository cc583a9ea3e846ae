#pragma once

#include "engine/nodes/Node.h"
#include "game/world/marches/MarchRecords.h"

class Layout;

/// One march in the list of marches: what it does, how far it has come, and the orders that fit it.
class LegionInfoCell : public Node {
public:
    explicit LegionInfoCell(MarchQueueDataStruct march);

private:
    void showTitle();
    void showButtons();
    void UpdateLabel();

    const MarchQueueDataStruct march_;
    Layout& page_;
};
