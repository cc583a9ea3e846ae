#pragma once

#include "base/Words.h"
#include "ui/scenes/SceneMgr.h"

#include <memory>

class Node;

/// A text, or whatever the node holds, that floats over the screen for a moment. Only one shows at a time.
void showMsg(const Words& text, int level = SceneMgr::TOP_LEVEL_1);
void showMsg(std::unique_ptr<Node> content, int level = SceneMgr::TOP_LEVEL_1);

/// Shows guild news, which slide in from the right one after another. Waiting ones are dropped with the
/// scene.
void showGuildMsg(const Words& text, int level = SceneMgr::TOP_LEVEL_1);
