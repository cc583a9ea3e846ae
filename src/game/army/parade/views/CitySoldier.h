#pragma once

#include "engine/nodes/Node.h"
#include "game/army/parade/WalkRoute.h"

#include <functional>
#include <optional>
#include <string>

class Sprite;

struct WalkerOptions {
    Vec2 position;
    std::string id;                  ///< the kind of soldier, "S1"; "0" for the patrol
    int lv = 0;                      ///< of its looks
    float speed = 100;               ///< points a second
    bool isAttack = false;           ///< runs as a figure of the battle
    std::function<void()> callback;  ///< at the end of the route, before the walker removes itself
};

/// A figure that walks over the city map. It shows nothing until its walk begins.
///
///     createSoldier(map, {.position = gate, .id = "S1", .lv = 2})
///         .moveSequence(WalkRoute::from(gate, {{Heading::LeftDown, 20}}));
class Soldier : public Node {
public:
    explicit Soldier(WalkerOptions options);

    void moveSequence(WalkRoute route);
    /// Walks the route of a leader who has been sent off, in the leader's looks and `delay` seconds later.
    void follow(const Soldier& leader, float delay = 0.1f);

private:
    void walk();
    void beginSegment(WalkDirection direction);
    std::unique_ptr<Sprite> createFigure(WalkDirection direction) const;
    void arrive();

    WalkerOptions options_;
    WalkRoute route_;
    float delay_ = 0;  ///< behind the first of a column
    std::optional<WalkDirection> shown_;
};

inline Soldier& createSoldier(Node& map, WalkerOptions options) {
    return map.make<Soldier>(std::move(options));
}

/// Loops a battle animation of a hero or a soldier on a sprite, in place of the one that it played.
void playFigure(Sprite& sprite, const std::string& id, const char* action, const char* facing,
                const std::string& color = {});
/// Keeps the hero's sheet for as long as the figure lives, whatever a formation screen frees meanwhile.
void holdSheet(Node& figure, const std::string& hero, std::function<void()> loaded = {});
