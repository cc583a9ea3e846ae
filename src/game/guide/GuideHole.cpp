/*
 * Opens and shuts the gap in the scene's guide mask, with a session-wide count telling whose
 * opening is the latest.
 */
#include "game/guide/GuideHole.h"

#include "engine/Engine.h"
#include "game/guide/GuideMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

void GuideHole::open(const Rect& rect) {
    scene_ = gSceneMgr->getScene();
    scene_->setGuideRect(rect.centre(), rect.size());
    number_ = ++gGuideMgr->holesOpened;
}

void GuideHole::openWholeScreen() { open({0, 0, engine().screen().width, engine().screen().height}); }

void GuideHole::shut() {
    // After another step has opened hole 5, shutting hole 4 does nothing.
    if (scene_ && number_ == gGuideMgr->holesOpened) scene_->setGuideRect({}, {});
}
