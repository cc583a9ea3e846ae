#pragma once

#include "base/Words.h"
#include "engine/Colors.h"

#include <functional>
#include <memory>
#include <string>

class Node;

/// The rows of the dialogues with a person of the city. A row lights up under the finger and calls `chosen`
/// when the finger lifts.
namespace CamelotDialogLayout {

/// A task to choose.
std::unique_ptr<Node> createTaskLayout(const Finished& title, Color color, bool isLit,
                                       std::function<void()> chosen);
/// The player's answer, in markup. The row grows with a long one.
std::unique_ptr<Node> creatTaskDlgLayout(const Finished& reply, std::function<void()> chosen);
/// One entry of a task's reward.
std::unique_ptr<Node> createRewordLayout(const std::string& code, double count);

}  // namespace CamelotDialogLayout
