// The actions on the scene and its camera, on the tasks, and in the intro story.

#include "core/messages/Questions.h"
#include "game/army/parade/CityTroopsMessages.h"
#include "game/city/CityMessages.h"
#include "game/guide/GuideAction.h"
#include "game/guide/GuideMessages.h"
#include "game/guide/GuideStoryMessages.h"
#include "game/task/TaskMgr.h"

namespace {

void maskOpen(GuideStep& step) {
    gSceneMgr->getScene().createGuideMask();
    step.endAtOnce();
}

void maskClose(GuideStep& step) {
    gSceneMgr->getScene().closeGuideMask();
    step.endAtOnce();
}

void moveToGrid(GuideStep& step, int slot) {
    constexpr float seconds = 0.6f;
    const Scoped<> arrived{step.scope(), [&step] { step.finish(); }};
    if (gSceneMgr->getScene().getSceneId() != SceneId::CityScene ||
        !tell(LookAtPlace{.slot = slot, .duration = seconds, .done = arrived}))
        step.fail("the city scene");
}

/// No scene has an avatar that walks.
void moveToNpc(GuideStep& step, const std::string& npcId) {
    step.fail("a scene in which to walk to the NPC " + npcId);
}

// --- Tasks. After a refusal the step stays doing.

TaskRequests::Answered finishIfAgreed(GuideStep& step) {
    return {step.scope(), [&step](bool agreed) {
                if (agreed) step.finish();
            }};
}

void acceptTask(GuideStep& step, const std::string& id) {
    gTaskMgr->requests.acceptTaskRequest(id, finishIfAgreed(step));
}

void getTaskReward(GuideStep& step, const std::string& id) {
    gTaskMgr->requests.getTaskRewardRequest(id, finishIfAgreed(step));
}

// --- The intro story

/// Ends at once, so that the next step is there to hear of the siege's end.
void startBoomAtk(GuideStep& step) {
    tell(StartBoomAtkAndMoveMap{}) ? step.endAtOnce() : step.fail("the intro story");
}

void attackMonster(GuideStep& step) {
    const Scoped<> marched{step.scope(), [&step] {
                               step.finish();
                               tell(StartStoryBattle{});
                           }};
    if (!tell(StartAttackMonster{marched})) step.fail("the city's parade ground");
}

void selectLord(GuideStep& step) {
    step.endAtOnce();
    tell(SelectHero{});
}

const GuideAction actions[] = {
    {"maskOpen", maskOpen},         {"maskClose", maskClose},         {"moveToGrid", moveToGrid},
    {"moveToNpc", moveToNpc},       {"acceptTask", acceptTask},       {"getTaskReward", getTaskReward},
    {"startBoomAtk", startBoomAtk}, {"attackMonster", attackMonster}, {"selectLord", selectLord},
};

}  // namespace
