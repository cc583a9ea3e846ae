#pragma once

#include "core/tables/Cost.h"

#include <memory>
#include <string>

class Node;
struct TaskReward;

/// The lord's experience under the code "exp", if there is any, then the resources, then the items.
Amounts<double> entriesOf(const TaskReward& reward);
/// The picture of such an entry, small enough to stand in a line of text.
std::unique_ptr<Node> createRewardPicture(const std::string& code);
