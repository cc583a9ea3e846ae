#pragma once

#include <string>
#include <string_view>

class Node;
class PushButton;
struct ButtonImages;

/// Does what a tap on a function's button leads to. The main screen owns the buttons; tips point at them.
void pressHudButton(std::string_view id, Node& button);

ButtonImages hudImagesOf(std::string_view id);
/// Gives the button of the tasks one of its two flags.
void showFlagOn(PushButton& button, bool isSecond);
/// The id by which the tutorial knows the button of a function; empty for most.
std::string guideIdOf(std::string_view id);
/// Lets the tutorial point at a square around the button. Does nothing for an empty id.
void registerForGuide(const std::string& guideId, Node& button);
