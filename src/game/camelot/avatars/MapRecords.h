#pragma once

#include "net/gate/Protocol.h"

#include <cstdint>
#include <string>
#include <vector>

// What the servers of shared maps tell, as structs. A record that breaks off keeps what was read.

/// What a lord wears and rides on the shared maps, by the numbers of the pieces; 0 is none. Clothes of a
/// number that nobody knows are those of the first race.
struct AvatarLook {
    int clothes = 0, mount = 0, wing = 0, weapon = 0;

    friend bool operator==(const AvatarLook&, const AvatarLook&) = default;
};

/// A cell of a grid map; the rows count from the north.
struct GridPoint {
    int x = 0, y = 0;
    bool isTurning = false;  ///< the map wants to hear when somebody reaches it

    friend bool operator==(const GridPoint&, const GridPoint&) = default;
};
using GridPath = std::vector<GridPoint>;

/// A player on a shared map.
struct MapPlayer {
    int x = 0, y = 0;
    std::string u;                    ///< his user id
    int m = 0, w = 0, c = 0, wp = 0;  ///< mount, wings, clothes and weapon
    std::string n, g;                 ///< his name and his guild's
    std::string title;
    std::int64_t gid = 0;  ///< the guild; 0 for none
    int vip = 0;

    AvatarLook look() const { return {.clothes = c, .mount = m, .wing = w, .weapon = wp}; }
};
/// A record of such a server: the fields behind its code.
Protocol mapRecord(std::vector<Protocol::Field> fields);
/// A player's part of a record. A map whose players have more to them appends its own fields.
std::vector<Protocol::Field> mapPlayerFields();
/// A cell of a path.
Protocol mapPointProtocol();

struct CamelotPlayers {
    std::vector<MapPlayer> list;
    int robotMinNum = 0, robotMaxNum = 0;
};
struct CamelotPlayer {
    MapPlayer player;
};
struct CamelotMove {
    std::string u;
    GridPath list;
};
struct CamelotLeave {
    std::string u;
};
struct CamelotRobots {
    int robotMinNum = 0, robotMaxNum = 0;
};
