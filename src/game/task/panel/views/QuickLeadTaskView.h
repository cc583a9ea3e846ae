#pragma once

#include "engine/nodes/Node.h"

#include <memory>

/// The panel with the present tasks, slid out, its top left corner the place; null before the tasks have
/// come.
std::unique_ptr<Node> newQuickLeadTaskView();
