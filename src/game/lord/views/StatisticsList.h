#pragma once

#include "base/Data.h"
#include "base/Words.h"

#include <memory>

class ListView;
class Node;

// The rows of the lists that describe a lord: the player's own, or another one.

/// A brown bar, 40 high, with an orange title. A `remark` follows it in green.
std::unique_ptr<Node> createListHeading(float width, const Words& title, const Words& remark = {});
/// A line, 26 high, with a name at the left and a value at the right. A `remark` follows the value in green.
std::unique_ptr<Node> createListLine(float width, const Words& name, const Finished& value,
                                     const Finished& remark = {});

/// Adds every statistic, under the headings of its groups. `stat` holds the numbers by group and id; a
/// missing one is 0.
void addStatistics(ListView& list, const Data& stat);
