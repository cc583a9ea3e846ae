#pragma once

#include "base/Random.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <string>
#include <string_view>
#include <vector>

struct EmitterOptions {
    std::string image;
    float rate = 10;    ///< particles a second
    float seconds = 1;  ///< that each one lives, fading in and out
    Vec2 speed;         ///< points a second
    float spread = 0;   ///< the share by which a particle may be slower and smaller than the others
    float startScale = 1, endScale = 1;
    float rotation = 0;  ///< of the picture; degrees, clockwise
    float opacity = 255;

    /// From a JSON file of the resources. What is wrong with it is logged, and nothing is emitted then.
    static EmitterOptions fromFile(std::string_view name);
};

/// A steady stream of small pictures all over its box: rain, dust. They are drawn in one call.
class Emitter : public Node {
public:
    Emitter(EmitterOptions options, Size area);

    /// Emits for this much longer, and removes itself with its last particle.
    void finishAfter(float seconds);
    std::size_t particleCount() const { return particles_.size(); }

protected:
    void draw(Canvas& canvas) override;

private:
    struct Particle {
        Vec2 middle;   ///< where it is at half its life
        float factor;  ///< of speed and size
        float age;
    };
    void step(float seconds);

    EmitterOptions options_;
    Picture picture_;
    Random random_;
    std::vector<Particle> particles_;
    float due_ = 0;  ///< the part of a particle that the last frame left over
    bool emits_ = true;
};
