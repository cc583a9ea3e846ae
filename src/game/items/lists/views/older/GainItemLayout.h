#pragma once

#include "engine/nodes/Node.h"
#include "game/items/lists/CityGainMessages.h"

#include <functional>

class Layout;

/// A row of `MainBuildingGainView`, named after its item. It counts a running buff down by itself; count and
/// price are those of the moment in which it was made.
class GainItemLayout : public Node {
public:
    GainItemLayout(const std::string& id, const GainTimes& times, std::function<void()> use);

    static bool isRunning(const GainTimes& times);
    void setHighlighted(bool on);

private:
    void showTime();

    const GainTimes times_;
    Layout& page_;
};
