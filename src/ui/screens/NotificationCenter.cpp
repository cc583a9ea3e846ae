/*
 * Creates the screens of the city or the world with their mediators, and finds them by class name.
 * The root node owns the screens, which are held only weakly here, while the mediators belong to
 * this class. Lookups give null outside these two scenes.
 */
#include "ui/screens/NotificationCenter.h"

#include "base/Guard.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"

#include <algorithm>
#include <tuple>

namespace {

/// In the order of the tables, the scene's own before the common one.
std::vector<std::pair<std::string, ScreenKind>> screensOf(ScreenTable table) {
    std::vector<std::pair<std::string, ScreenKind>> screens;
    for (const auto& entry : Screens::all())
        if (entry.second.table == table || entry.second.table == ScreenTable::Common)
            screens.push_back(entry);
    // Relies on `Common` being the last enumerator: a city screen in row 9 comes before a common
    // one in row 1.
    std::sort(screens.begin(), screens.end(), [](const auto& a, const auto& b) {
        return std::tie(a.second.table, a.second.row) < std::tie(b.second.table, b.second.row);
    });
    return screens;
}

}  // namespace

bool NotificationCenter::isInCityOrWorld() {
    if (!gSceneMgr || !gSceneMgr->hasScene()) return false;
    const SceneId id = gSceneMgr->getScene().getSceneId();
    return id == SceneId::CityScene || id == SceneId::WorldScene;
}

void NotificationCenter::registerViewMediator(ScreenTable table, Node& uiRoot) {
    cleanAllData();
    uiRoot_ = uiRoot;
    for (const auto& [name, kind] : screensOf(table)) {
        // Guarded one by one, so an error in one screen doesn't keep the others from being
        // created.
        guarded(name, [&, &name = name, &kind = kind] {
            UiBaseNode& view = uiRoot.add(kind.make());
            screens_[name] = view;
            mediators_.push_back(kind.mediate(view));
            mediators_.back()->registerAllNotificationCode();
        });
    }
}

Node* NotificationCenter::getUiViewRootNode() const { return isInCityOrWorld() ? uiRoot_.get() : nullptr; }

UiBaseNode* NotificationCenter::findScreen(std::string_view name) const {
    const auto found = screens_.find(name);
    if (isInCityOrWorld() && found != screens_.end() && found->second) return found->second.get();
    log::info("NotificationCenter:getUiViewByName is nil ", name);
    return nullptr;
}

void NotificationCenter::cleanAllData() {
    // The listeners refer to the mediators, and the mediators to the screens, so they are cleared
    // in that order.
    bus_.clear();
    screens_.clear();
    mediators_.clear();
    if (uiRoot_) uiRoot_->removeChildren();
    uiRoot_ = {};
}
