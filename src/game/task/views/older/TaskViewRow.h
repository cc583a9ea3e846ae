#pragma once

#include <functional>
#include <memory>

class Node;
struct Task;

/// Creates a row of the task screen: texts, progress, rewards, and the one button that the task's state
/// gives.
std::unique_ptr<Node> createTaskViewRow(const Task& task, std::function<void()> clicked);
