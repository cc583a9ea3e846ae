#pragma once

#include "game/arena/ArenaRecords.h"
#include "game/camelot/avatars/views/CamelotActor.h"

class Sprite;
struct ArenaActorLook;

/// A player or a robot on the arenas' main screens: a figure that stands still, with name, power and rank.
class ArenaActor : public CamelotActor {
public:
    ArenaActor(const ArenaFighter& fighter, bool allServers, int direction);

    /// The best three wear medals in the place of their ranks. Whoever shows his strength can be attacked.
    void setStrength(int rank, double sword);
    /// The mark that invites a tap.
    void setCanAttack(bool can);

    double sword = 0;
    int rank = 0;

private:
    /// His name turns orange.
    void setRankImg(const std::string& image);
    /// Replaces the child of this name over the figure, which stands higher for who has a mount.
    Node& put(const char* name, std::unique_ptr<Node> node, float height, float heightWithMount);

    const ArenaActorLook& looks_;
};
