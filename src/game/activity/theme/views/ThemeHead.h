#pragma once

#include "base/Words.h"

#include <string>

class Layout;

/// Shows the theme's banner and a headline in the part "themeHead", which the layouts of most pages include.
void showThemeBanner(const Layout& page, const Words& headline);

/// Counts down, in the page's box "time", to the end of what runs or else of the time for its rewards. True
/// when it is the latter.
bool countThemePhases(const Layout& page, double start, double end, double rewardEnd);
/// The phases of the theme itself.
bool countThemeTime(const Layout& page);

/// Shows in a box with "caption", "icon" and "value" how many of an item there are. The caption gets a colon,
/// and a tap on the icon explains the item.
void showThemeCount(const Layout& page, const std::string& box, const Words& caption, const std::string& code,
                    double count);
