#pragma once

/// The page of the guild's screen that lists the rallies.
struct SHOW_GUILD_MASS_VIEW {};
