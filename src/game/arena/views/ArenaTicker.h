#pragma once

#include "engine/nodes/ClipBox.h"
#include "game/arena/ArenaMgr.h"

#include <vector>

/// The latest battles of the top three, one line after another, each with a button that replays it.
class ArenaTicker : public ClipBox {
public:
    ArenaTicker(ArenaMgr& mgr, Size window);

private:
    void show();
    std::unique_ptr<Node> createLine(const ArenaBattle& battle) const;
    void place();

    ArenaMgr& mgr_;
    Node* belt_ = nullptr;
    std::vector<Node*> lines_;
};
