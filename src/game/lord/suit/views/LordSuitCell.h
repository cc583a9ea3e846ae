#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// A suit in the list of suits, as it stands when the cell is made. A tap opens the suit.
class LordSuitCell : public Node {
public:
    explicit LordSuitCell(const std::string& suit);
};
