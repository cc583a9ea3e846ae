#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// Lists what a level of a building gives. Hangs down from its place.
class EffectDescView : public Node {
public:
    enum class Show { Next, Present };
    /// What the next level will give, while there is one, or what the present one gives.
    EffectDescView(const std::string& build_id, int lv, Show show = Show::Next);
};
