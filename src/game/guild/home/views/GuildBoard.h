#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

#include <string>
#include <vector>

class Layout;

/// What guilds and players have written to a guild, with a field to answer. It leaves out whom the player has
/// blocked.
class GuildBoard : public Node {
public:
    explicit GuildBoard(const std::string& gid);

private:
    void show(const std::vector<GuildDiplomacyDataStruct>& messages) const;

    Layout& page_;
};
