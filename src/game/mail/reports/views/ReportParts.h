#pragma once

#include "base/Words.h"
#include "game/mail/reports/BattleTexts.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Layout;
class Node;

// Pieces of which the reports are put together. All rows are 800 wide.

/// A blue bar with a title, and perhaps a number at its end.
std::unique_ptr<Layout> createHeading(const Words& title, const Words& total = {});
/// One line of text in the middle.
std::unique_ptr<Layout> createTextRow(const Words& text);
std::unique_ptr<Layout> createValueRow(const Words& caption, const Words& value);

/// Resources, each with its abbreviated amount.
std::unique_ptr<Node> createStores(const Amounts<double>& stores);

/// Two cards side by side, the attacker's blue and the defender's red, as high as the longer one.
std::unique_ptr<Node> createCards(const ReportCard& attacker, const ReportCard& defender);

/// The plate of a side.
const char* groundOf(bool isDefender);

/// The parts one below the other, on a picture that is as high as they are.
std::unique_ptr<Node> createStack(const char* ground, std::vector<std::unique_ptr<Node>> parts,
                                  float leastHeight = 0);

/// A text in its place in a layout, from the left. It is underlined when a tap does something.
void addLink(Node& place, const Finished& text, std::function<void()> tapped);
/// Opens the profile of a lord. Nothing for an empty key.
std::function<void()> wayToLord(const std::string& uidk);
