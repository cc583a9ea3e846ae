#pragma once

#include "base/Words.h"
#include "core/LorwickConfig.h"
#include "engine/Geometry.h"
#include "engine/nodes/Action.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <memory>
#include <string>

class Label;
class RedTip;
class Sprite;

// What several of the heroes' screens show or do alike.

namespace heroView {

/// The large frame of the list, the preview and the hero screen.
FrameOptions frame(DialogOptions dialog = {});

/// "Elenor Lv.8"
Finished nameLine(const std::string& id, int level);
/// Writes the name of a military rank in its colour.
void showRank(Label& label, int rank);
/// The same for a hero's quality.
void showQuality(Label& label, int quality);
Color qualityColor(int quality);
/// The hero's bust, framed in a room of this size as `HERO_EXT_CFG` says.
std::unique_ptr<Sprite> createBust(const std::string& id, Size room);
/// Whether the artists' bust of the hero is there. Tables tell where its face lies; a stand-in's is in the
/// middle.
bool hasPaintedBust(const std::string& id);
/// Puts a red dot that follows the count at the node's upper right corner, in place of an earlier one.
void showDot(Node& node, RedTip& tip, Vec2 inset = {6, 6});

/// Plays the frames of the sheet of this name once, on a sprite.
Action playEffect(const std::string& name);
/// A sprite that loops them.
std::unique_ptr<Sprite> createLoop(const std::string& name, float interval = 1.0f / 24);

/// Tells where the hero's soul stones are found. `way` names the screens to come back to.
void openSoulSources(const std::string& id, ACCESS_WAY way);

}  // namespace heroView
