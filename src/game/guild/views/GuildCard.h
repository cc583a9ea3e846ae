#pragma once

#include "game/guild/GuildRecords.h"

#include <string>

class Layout;

/// Fills the parts "flag", "name", "leader", "power" and "members" of a page.
void showGuildCard(const Layout& page, const GuildRankDataStruct& guild);

/// The profile of a lord, or first the download of the pictures that it needs.
void openLordProfile(const std::string& uidk);
