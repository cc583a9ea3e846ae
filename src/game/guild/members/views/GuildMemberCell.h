#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/GuildMessages.h"
#include "game/world/WorldMessages.h"

#include <functional>

class Layout;

/// A member in the list of his guild, with one button, which does what the list was opened for.
class GuildMemberCell : public Node {
public:
    /// `touched` is called for every tap on the row, its button included.
    GuildMemberCell(const GuildMemberDataStruct& member, const SHOW_GUILD_MEMBER_VIEW& list,
                    std::function<void()> touched);

private:
    void showPresence(const GuildMemberDataStruct& member) const;

    Layout& page_;
};

MarchTarget marchTo(const GuildMemberDataStruct& member, March_Type type);
