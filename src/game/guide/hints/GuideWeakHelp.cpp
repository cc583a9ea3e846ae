/*
 * Works out what lies on top of the screen and remembers the current float message. The view stack
 * is asked first, and the children of the UI layer count only when the stack yields nothing.
 * bolOnScene builds on that answer and also rules out screens that are covered but are no views.
 */
#include "game/guide/hints/GuideWeakHelp.h"

#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>

namespace {

bool counts(const BaseView* view) { return view && view->getViewId() != viewIdOf("BroadcastView"); }

/// Tells of the mailbox and the like, which are no views.
bool liesScreenOverAnother() {
    return std::ranges::any_of(gSceneMgr->getScene().getUILayer().children(), [](const auto& child) {
        const auto* screen = dynamic_cast<const ViewNode*>(child.get());
        return screen && screen->isCovered();
    });
}

}  // namespace

BaseView* GuideWeakHelp::getCurViewInfo() {
    BaseScene& scene = gSceneMgr->getScene();
    BaseView* top = nullptr;
    // The last entry that counts wins; entries whose view has gone are null and are passed over.
    for (const Weak<BaseView>& view : scene.getViewStack())
        if (counts(view.get())) top = view.get();
    if (top) return top;

    // Views of the typed stack, and dialogs that were shown directly.
    for (const auto& child : scene.getUILayer().children()) {
        auto* view = dynamic_cast<BaseView*>(child.get());
        // A dialog that is still zooming in counts as open even while it is invisible.
        if (!counts(view) || !(view->isVisible() || view->getBolOnScaleShow())) continue;
        // With equal orders the later child wins.
        if (!top || view->order() >= top->order()) top = view;
    }
    return top;
}

SceneId GuideWeakHelp::getCurSceneId() { return gSceneMgr->getScene().getSceneId(); }

bool GuideWeakHelp::bolOnScene() {
    constexpr SceneId withHints[] = {SceneId::CityScene, SceneId::MiniCamelotScene, SceneId::BattleScene};
    return std::ranges::count(withHints, getCurSceneId()) > 0 && !getCurViewInfo() &&
           !liesScreenOverAnother();
}

void GuideWeakHelp::noteFloatMsg(const FloatMsgShow& event) {
    // Hiding clears the message only if it comes from the remembered view, or if that view has
    // gone. When A is shown, then B, and A hides last, B's data stays.
    if (event.bShow)
        floatMsg_ = event;
    else if (!floatMsg_.view || floatMsg_.view.get() == event.view.get())
        forgetFloatMsg();
}
