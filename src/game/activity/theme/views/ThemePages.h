#pragma once

#include "base/Words.h"

#include <functional>
#include <memory>
#include <vector>

class Node;

// The pages of the theme event's window, each 630 x 519. They read the manager's record, also when it changes
// under them.

std::unique_ptr<Node> createThemeTopicPage();
std::unique_ptr<Node> createThemeTaskPage(int type);
std::unique_ptr<Node> createThemeCollectionPage();
std::unique_ptr<Node> createThemeLotteryPage();
std::unique_ptr<Node> createThemeEggPage();
std::unique_ptr<Node> createThemeShopPage();
std::unique_ptr<Node> createMountShopPage();
std::unique_ptr<Node> createMountBoxPage();
std::unique_ptr<Node> createKingGiftPage();
std::unique_ptr<Node> createThemeRankPage();

struct ThemeEntry {
    Words name;
    std::function<std::unique_ptr<Node>()> createPage;
};
/// What the theme offers at this moment, in the window's order. What lacks its table is left out.
std::vector<ThemeEntry> listThemeEntries();

/// Leads to the feature that advances tasks of a type; some have none.
void onClickGoBtn(int taskType);
