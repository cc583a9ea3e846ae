#pragma once

#include <string>

// Opening boxes. The server's answer carries no counts for them, so these functions take the boxes out of the
// bag, put the content in and show it. Only the refusal of a gem box is shown.

/// The content is the effect of the box's own row.
void openFixedBox(const std::string& id, int count);
/// The server draws the content.
void openDrawnBox(const std::string& id, int count);
/// A new hero joins when his card closes. For one whom the player has, the first reward comes instead.
void openHeroBox(const std::string& id, int count);
