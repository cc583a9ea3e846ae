#pragma once

#include "engine/nodes/Node.h"

#include <vector>

struct AchievementCard;

/// The first tab of the achievements dialog: a grid of cards, each named after its achievement.
class AchievementView : public Node {
public:
    explicit AchievementView(const std::vector<AchievementCard>& cards);
};
