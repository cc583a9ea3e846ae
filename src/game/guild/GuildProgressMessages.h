#pragma once

// How far the player's guild has come; 0 without one.

struct GuildBossLevel {
    using Answer = int;
};
struct GuildTechValue {
    using Answer = int;
};
