#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/hero/HeroViewMessages.h"

class Layout;
class UseExpHeader;
struct HeroRecord;

// What several of the dialogs that raise a hero show alike.

namespace heroView {

/// Fills the two icons of a page that includes "heroIconPair": the hero before and after.
void showIconPair(Layout& page, const std::string& id, int rankBefore, int rankAfter);
/// Puts a row of stars around the origin of a node, in place of its children.
void showStars(Node& place, const char* image, int count);
/// "Attack: 12", an arrow and the value to come.
std::unique_ptr<Node> createRiseRow(const HeroAttribute& before, double after, const char* arrow);

/// The heroes' experience items, from the smallest.
inline constexpr const char* expItems[] = {"EXPH1", "EXPH2", "EXPH3", "EXPH4"};
/// Adds the header of the experience dialogs, with the hero's bar filled.
UseExpHeader& addExpHeader(Node& place, const HeroRecord& hero);

/// Calls now, and whenever a count in the bag has changed.
void followBag(const Scope& owner, const std::function<void()>& show);

}  // namespace heroView
