/*
 * Offers the battle's display and sound switches as three groups of boxes. switchOf() makes each
 * box from the state in gBattleSetMgr and hands every tap back to it, so the view keeps no state
 * of its own and needs no confirmation. A button opens the finer tuning of the sounds.
 */
#include "core/messages/GlobalEvent.h"
#include "engine/layout/Layout.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/settings/BattleSettingMessages.h"
#include "game/stage/settings/views/older/SwitchBoxes.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

namespace {

SwitchBox switchOf(const char* label, BattleSwitch which) {
    return {label, gBattleSetMgr->isOn(which), [which](bool on) {
                gBattleSetMgr->set(which, on);
                // Bars already on the screen must be told of the change. The event follows set(),
                // so a listener that asks isOn() gets the new state.
                if (which == BattleSwitch::showBloodBar) gEvent->dispatchTaskEvent(SHOW_TEAM_BLOOD_BAR{on});
            }};
}

/// The switches of the battle's effects. Each tap is applied at once.
class BattleEffectSettingView : public QVCommonFrame {
public:
    BattleEffectSettingView()
        : QVCommonFrame(
              {.title = "word_BSECP", .style = FRAME_STYLE::eBig, .dialog = {.needNotCleanUp = true}}) {}

private:
    void createBase() override {
        using enum BattleSwitch;
        constexpr int columns = 3;
        Layout& page = content().add(Layout::load("battleEffectSetting.layout"));
        addSwitchBoxes(page.part("automatic"), columns, {switchOf("word_AR", autoAdjust)});
        // Each box carries its own BattleSwitch, so this order is free and need not follow the
        // enum.
        addSwitchBoxes(
            page.part("effects"), columns,
            {switchOf("word_WithBlood", showDropBlood), switchOf("word_ASE", showAttackEffect),
             switchOf("word_BFeffect", showBuffEffect), switchOf("word_HSE", showHeroEffect),
             switchOf("word_HPdisplay", showBloodBar), switchOf("word_SSound", canPlaySoldierEffect),
             switchOf("word_HSound", canPlayHeroEffect)});
        // The music switch acts beyond the battle's settings: set() passes it on, which stops the
        // music or starts that of the scene.
        addSwitchBoxes(page.part("screen"), columns,
                       {switchOf("word_weFollow", cameraFollow), switchOf("word_frameRate", showFps),
                        switchOf("word_BM", musicBgm)});
        page.part<QVButton>("btnTuning").onClicked([] {
            gSceneMgr->getScene().openView(BattleMusicSetting{});
        });
    }
};

const ViewRow<BattleEffectSettingView> row{"app.View.Battle.BattleEffectSettingView", BattleEffectSetting{}};

}  // namespace
