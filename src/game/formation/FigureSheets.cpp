#include "game/formation/FigureSheets.h"

#include "ui/scenes/AssetManager.h"
#include "ui/scenes/SceneMgr.h"

FigureSheets::Hold FigureSheets::loadAniAsync(const std::string& sheet, Scoped<> ready) {
    const Scope& scene = gSceneMgr->getScene().scope();
    Hold hold = held_[sheet].lock();
    if (!hold) {
        // A change of scene frees the sheets by itself, and the next scene may be loading this very one.
        const auto release = [scene = scene.watch()](const std::string* name) {
            if (scene && gAsset) gAsset->releaseSourceByName(*name);
            delete name;
        };
        held_[sheet] = hold = Hold(new std::string(sheet), release);
    }
    // The load holds the sheet too, so one that arrives for nobody is freed then.
    gAsset->loadPlistAsync(scene, sheet, [hold, ready = std::move(ready)] { ready(); });
    return hold;
}
