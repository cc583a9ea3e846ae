#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

#include <functional>

class Layout;

/// A member's request for help. Without `help` it has no button: it is the player's own.
class GuildGodHelpCell : public Node {
public:
    GuildGodHelpCell(const GuildHelpDataStruct& request, std::function<void()> help);

    void showHelps(const GuildHelpDataStruct& request) const;
    /// For a help that the server has refused.
    void allowHelp() const;

private:
    Layout& page_;
};
