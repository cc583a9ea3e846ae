#pragma once

#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

/// The z-order of the developers' tools and their prompts, above the masks and dialogues of the tutorial.
inline constexpr int toolLevel = SceneMgr::GUIDE_LEVEL + 1;

/// Opens a tool over all that the scene shows.
inline void openTool(const ViewArguments& tool) {
    BaseScene& scene = gSceneMgr->getScene();
    if (BaseView* view = scene.openView(tool, &scene)) view->setOrder(toolLevel);
}
