/*
 * Gives views their ids, tells whether a sibling lies over a view, and sends the events for
 * entering and leaving. An id is worked out from the class name when it is first asked for, unless
 * one was set before. The events are dropped while there is no event service.
 */
#include "ui/screens/ViewNode.h"

#include "base/TypeName.h"
#include "core/messages/PlotEvents.h"

#include <map>

std::string viewIdOf(const std::string& className) {
    static const std::map<std::string, const char*> named = {
        {"ActivityEntryView", "view_activity_entry"},
        {"BattleMainView", "view_battle_main"},
        {"DungeonMapView", "view_dungeonmap"},
        {"HeroBrowseView", "view_hero_list"},
        {"HeroMainView", "view_hero"},
        {"LackHeroPopView", "view_lack_hero_pop"},
        {"LackSoldierPopView", "view_addsoldier"},
        {"LordMainView", "view_lord_main"},
        {"QVBuildSelect", "view_building"},
        {"StageDetailView", "view_StageDetail"},
    };
    const auto found = named.find(className);
    // A class outside the table keeps its name: "ShopView" gives "view_ShopView".
    return found != named.end() ? found->second : "view_" + className;
}

bool ViewNode::isCovered() const {
    if (!parent()) return false;
    bool isPast = false;
    for (const auto& sibling : parent()->children()) {
        if (sibling.get() == this) isPast = true;
        const auto* view = dynamic_cast<const ViewNode*>(sibling.get());
        if (!view || view == this || !view->isRunning() || !view->covers()) continue;
        // With equal order the later sibling lies on top, so it covers this node only if the loop
        // has already passed this node.
        if (view->order() > order() || (view->order() == order() && isPast)) return true;
    }
    return false;
}

const std::string& ViewNode::getViewId() const {
    // Not done in a constructor, where the class of the finished object is not known yet.
    if (viewId_.empty()) viewId_ = usualViewId();
    return viewId_;
}

std::string ViewNode::usualViewId() const { return viewIdOf(className(*this)); }

void ViewNode::tellEntered() {
    if (gEvent) gEvent->dispatchTaskEvent(EnterView{*this});
}

void ViewNode::tellExited() {
    if (gEvent) gEvent->dispatchTaskEvent(ExitView{*this});
}
