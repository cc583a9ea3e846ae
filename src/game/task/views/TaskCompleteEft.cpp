// What a handed-in task shows: its banner with the notice of a new function, then the reward pop-up. These
// close by themselves, so each waits while another dialog would hide it.

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/NewFunction.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskMgr.h"
#include "ui/effects/AnimationManager.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/WhenClosed.h"

namespace {

class TaskCompleteEft : public Node {
public:
    /// Plays once and removes itself; `done` is called when the banner has grown.
    void showEft(std::function<void()> done) {
        constexpr float growing = 0.8f, fading = 0.4f;
        engine().pictures().loadSheet("task_fashion_light2");
        add(gAnimation->getPlayAnimationOnce("task_fashion_light2", {})).setPosition({0, -10});
        auto& banner = make<Sprite>(text::of("task_fashion_", gLanguage->getNowLang(), ".png"));
        banner.setScale(0.5f);
        banner.run(act::sequence({act::scaleTo(growing, 1), act::call(std::move(done)), act::fadeOut(fading),
                                  act::call([this] { remove(); })}));
    }
};

void showBanner(const ShowTaskComplete& task) {
    constexpr float aboveCentre = 150;
    BaseScene& scene = gSceneMgr->getScene();
    if (!task.function.empty()) scene.openView(NewFunctions{{newFunctionOf(task.function)}});
    auto& effect = scene.add(std::make_unique<TaskCompleteEft>(), SceneMgr::GUIDE_LEVEL_2);
    effect.setPosition(engine().screen().at(anchor::centre) + Vec2{0, aboveCentre});
    effect.showEft([task] {
        if (task.kind == TaskKind::Main) gEvent->dispatchTaskEvent(CHANGE_MAIN_TASK_ID{});
        if (task.kind == TaskKind::Branch) gEvent->dispatchTaskEvent(CHANGE_BRANCH_TASK_ID{});
        whenClosed<LordLvUp, NewFunctions, GainReward>([task] {
            if (task.rewards.size()) gSceneMgr->getScene().openView(GainReward{task.rewards});
        });
    });
}

void show(const ShowTaskComplete& task);

/// Tries again in the frame after the event, when the next scene stands.
template <class Event>
void showAfter(const ShowTaskComplete& task) {
    gEvent->addTaskListener<Event>(gTaskMgr->scope(), [task](const Event&) {
        engine().after(gTaskMgr->scope(), 0, [task] { show(task); });
        return Listening::Ends;
    });
}

/// A battle is left in peace, and a loading screen goes before the banner has grown.
void show(const ShowTaskComplete& task) {
    if (!gSceneMgr->hasScene()) return;
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    if (scene == SceneId::BattleScene) return showAfter<BattlePlotEnd>(task);
    if (scene == SceneId::TransitionScene) return showAfter<EnterScene>(task);
    whenClosed<LordLvUp>([task] { showBanner(task); });
}

const SessionStart banners("task banners",
                           {[](const Scope& session) { gQuestions->obey<ShowTaskComplete>(session, show); }});

}  // namespace
