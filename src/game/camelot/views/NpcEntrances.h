#pragma once

#include <functional>
#include <string>

class Layout;

/// Adds the buttons that lead from a talk to the place which the person keeps, if he keeps one. `left` is
/// called when the player goes there; a locked place says what it needs, and he stays.
void addEntrances(Layout& parts, const std::string& npcId, std::function<void()> left);
