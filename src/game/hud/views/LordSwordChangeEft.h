#pragma once

#include "engine/nodes/Node.h"

#include <cstdint>

/// Celebrates that the lord is more powerful than ever before; then it goes.
class LordSwordChangeEft : public Node {
public:
    LordSwordChangeEft(double sword, double change) : sword_(sword), change_(change) {}
    /// Keeps `sword` as the lord's record and celebrates it at this height, unless he has had as much before.
    static void showRecord(Node& parent, std::int64_t sword, float height);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void showLight();
    void showChange();
    void addRise(Node& group, float left);
    void finish();

    double sword_, change_;
    bool started_ = false;
};
