#pragma once

#include "base/Words.h"
#include "ui/icons/IconData.h"

#include <memory>
#include <string>
#include <vector>

class ListView;
class Node;

// What an army consists of, on the screens of embassy and watchtower.

/// A bar above a part of the army, with its total at the right.
void addTroopHeader(ListView& list, const Words& heading, const Finished& total = {});
void addTroopLine(ListView& list, const Words& name, const Finished& count);
/// The heroes side by side; those beyond the edge stand in further rows.
void addHeroRows(ListView& list, const std::vector<HeroIconData>& heroes);
/// A lord's portrait in a frame.
std::unique_ptr<Node> newFramedPortrait(const std::string& img, const std::string& head);
