#pragma once

#include "engine/Node.h"

#include <functional>
#include <memory>
#include <string>

/// Empty without a guild.
struct OwnGuildId {
    using Answer = std::string;
};

/// The share of every building's time that the guild's research saves.
struct BuildTimeCut {
    using Answer = double;
};
/// The work for which its members were asked to help is over.
struct ForgetHelpForBuilding {
    int build_idu = 0;
};

struct SHOW_GUILD_VIEW {};
struct SHOW_GUILD_LIST_VIEW {};
struct SHOW_GUILD_GOD_HELP_VIEW {};  ///< who asks for help
/// What a new member gets.
struct GuildJoinGoods {};

/// A bubble that recommends a guild, its tip at the bottom; nothing when there is none to join.
struct NewGuildRecommendView {
    using Answer = std::unique_ptr<Node>;
};
/// It has been answered, or the player has applied elsewhere.
struct REMOVE_JOIN_GUILD_REMIND {};

/// The guild fights its boss now.
struct IsGuildBossOn {
    using Answer = bool;
};

/// Asks the server for the player's guild, then calls.
struct RefreshGuildMainInfo {
    std::function<void()> done;
};
struct GuildMain {};
/// All guilds, for who has none.
struct GuildScroll {};
struct GuildShopNew {};
struct GuildBossActivity {};

// --- Orders that go to the server
struct RequestGuildHelpList {};  ///< who asks for help
struct RequestSelfInfo {};       ///< what the player is in his guild
