#pragma once

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <string>
#include <vector>

struct BurstOptions {
    std::string image;
    int count = 30;
    float seconds = 1;
    float speed = 250;  ///< points a second, at most
    float fall = 400;   ///< how much faster they fall in every second
    float scale = 1;
};

/// Small pictures that fly apart, fall and fade: coins, sparks. The node goes with the last of them.
class Burst : public Node {
public:
    explicit Burst(const BurstOptions& options);

protected:
    void draw(Canvas& canvas) override;

private:
    BurstOptions options_;
    Picture picture_;
    std::vector<Vec2> speeds_;
    float age_ = 0;
};
