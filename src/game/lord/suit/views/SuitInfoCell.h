#pragma once

#include "engine/nodes/Node.h"

struct SuitPartRow;

/// A part of a suit, as it stands when the cell is made: what it gives, or what its next star costs and
/// gives.
class SuitInfoCell : public Node {
public:
    explicit SuitInfoCell(const SuitPartRow& part);
};
