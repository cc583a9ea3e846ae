#pragma once

#include "base/Words.h"
#include "core/tables/Cost.h"
#include "ui/widgets/CaptionedLine.h"

#include <optional>
#include <string_view>

class Layout;
class Node;
struct TowerClimber;

// Small pieces that several of the tower's screens have.

/// "Novice" for "DG1".
Finished difficultyName(std::string_view difficulty);

/// Fills a box of a layout with icons that explain themselves, named "reward_" and their codes.
void showRewards(const Layout& page, std::string_view box, const Amounts<double>& rewards,
                 float iconSize = 80);
/// A line of markup, centred on a node of a layout.
void addMarkup(Node& place, const Finished& markup);
/// A lord's portrait, centred on a node of a layout.
Node& addPortrait(Node& place, const TowerClimber& lord, float scale);
