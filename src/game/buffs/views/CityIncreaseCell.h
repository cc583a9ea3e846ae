#pragma once

#include "base/Data.h"
#include "engine/nodes/Node.h"

class Layout;
struct IncreaseRow;

/// One kind of boost: what it does, how long it still runs, and the way to more of it.
class CityIncreaseCell : public Node {
public:
    /// `running` holds its times and the item that has begun it, or the soldiers that hide.
    CityIncreaseCell(int group, const IncreaseRow& row, const Data& running);

private:
    void showRunning(const Data& running);
    void update();

    Layout* page_;
    Data running_;
    TimerId timer_ = 0;
};
