// The fields of the events that name a scene or a view. `core`, which declares them, knows neither class.

#include "core/messages/PlotEvents.h"
#include "ui/scenes/BaseScene.h"

namespace {

Data idOf(const Weak<BaseScene>& scene) {
    return scene ? Data(static_cast<int>(scene->getSceneId())) : Data();
}
Data idOf(const Weak<ViewNode>& view) { return view ? Data(view->getViewId()) : Data(); }

}  // namespace

Data EnterScene::fields() const { return Data::map({{"scene", idOf(scene)}}); }
Data ExitScene::fields() const { return Data::map({{"scene", idOf(scene)}}); }
Data EnterView::fields() const { return Data::map({{"view", idOf(view)}}); }
Data ExitView::fields() const { return Data::map({{"view", idOf(view)}}); }
Data ViewTabBarChange::fields() const {
    return Data::map({{"view", idOf(view)}, {"index", index}, {"h_id", h_id}});
}
Data ViewHeroChange::fields() const { return Data::map({{"view", idOf(view)}, {"h_id", h_id}}); }
