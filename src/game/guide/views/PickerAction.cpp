#include "game/city/views/overlays/QVBuildSelect.h"
#include "game/guide/GuideAction.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

/// Turns the wheel of the building picker, which the scene may not know yet while it enters.
void selectBuildId(GuideStep& step, const std::string& build_id) {
    auto* picker = dynamic_cast<QVBuildSelect*>(step.view().get());
    if (!picker) picker = dynamic_cast<QVBuildSelect*>(gSceneMgr->getScene().getView<BuildSelect>());
    if (!picker) return step.fail("the building picker");
    picker->selectBuilding(build_id);
    step.endAtOnce();
}

const GuideAction action{"selectBuildId", selectBuildId};

}  // namespace
