#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// The table of a talent's effect at each of its levels, with its heading: the content of a big frame.
class TalentLevelList : public Node {
public:
    /// Marks the row of `lv`; none for level 0.
    TalentLevelList(const std::string& id, int lv);
};
