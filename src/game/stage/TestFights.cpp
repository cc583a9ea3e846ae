/*
 * Remembers where each hero stands in a test fight, and leads to the scene of those fights, with
 * or without the formation editor.
 */
#include "game/stage/TestFights.h"

#include "game/gm/FormationEditorMessages.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/Scenes.h"

namespace {

constexpr int frontSlot = 3, middleSlot = 8, backSlot = 13;

}  // namespace

void TestFights::setHeroPos(const std::string& heroId, int slot) {
    if (slot == frontSlot || slot == middleSlot || slot == backSlot) heroSlots_[heroId] = slot;
}

int TestFights::getHeroPos(const std::string& heroId) const {
    const auto found = heroSlots_.find(heroId);
    // A hero who was never placed stands in the middle, slot 8.
    return found == heroSlots_.end() ? middleSlot : found->second;
}

void TestFights::enterScene(std::function<void()> then) const {
    gSceneMgr->enterNextScene(gAsset->getFormationResource(), [then = std::move(then)] {
        gSceneMgr->replaceScene((*Scenes::find("BattleDebugScene"))());
        // Runs only after the scene is replaced, so a view that it opens lands in the new scene.
        then();
    });
}

void TestFights::enterFormation(int mode) const {
    enterScene([mode] { gSceneMgr->getScene().openView(FormationEditor{mode}); });
}
