/*
 * Shows the battle switches as check boxes and stores them when the player confirms. The boxes
 * write into `chosen_`, and `confirm` carries that over to `gBattleSetMgr`, sends the event and
 * closes. Filling the page and confirming walk the same `options` table, so a new row there gets
 * both its box and its storing.
 */
#include "core/Edition.h"
#include "core/messages/GlobalEvent.h"
#include "engine/layout/Layout.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/settings/BattleSettingMessages.h"
#include "game/stage/settings/views/older/SwitchBoxes.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <map>

namespace {

constexpr std::pair<const char*, BattleSwitch> options[] = {
    {"word_weFollow", BattleSwitch::cameraFollow}, {"word_sound", BattleSwitch::musicEffect},
    {"word_music", BattleSwitch::musicBgm},        {"word_BFiconView", BattleSwitch::showBuff},
    {"word_frameRate", BattleSwitch::showFps},     {"士兵攻击音效", BattleSwitch::playAtkEffect},
    {"士兵移动音效", BattleSwitch::playMoveEffect}};

/// The combat settings. Nothing changes until the player confirms; then all of them are applied.
class BattleSetView : public QVCommonFrame {
public:
    BattleSetView()
        : QVCommonFrame(
              {.title = "word_combatSettings", .dialog = {.addMask = false, .needNotCleanUp = true}}) {}

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("battleSet.layout"));
        std::vector<SwitchBox> boxes;
        // Only a box that starts on reports at once and so gets its entry in `chosen_` here. One
        // that starts off has no entry until it is tapped.
        for (const auto& [label, which] : options)
            boxes.push_back(
                {label, gBattleSetMgr->isOn(which), [this, which](bool on) { chosen_[which] = on; }});
        addSwitchBoxes(page.part("switches"), 2, boxes);

        page.part<QVButton>("btnConfirm").onClicked([this] { confirm(); });
        page.part<QVButton>("btnTuning")
            .onClicked([] { gSceneMgr->getScene().openView(BattleMusicSetting{}); })
            .setVisible(gEdition->hasDeveloperTools);
    }

    void confirm() {
        // For a box that began off and was not tapped, `operator[]` makes the missing entry as
        // false, which is its state.
        for (const auto& [label, which] : options) gBattleSetMgr->set(which, chosen_[which]);
        // Sent after the loop, so that a listener reading the switches finds the new values.
        gEvent->dispatchTaskEvent(BATTLE_SETTING_EVENT{});
        onClose();
    }

    std::map<BattleSwitch, bool> chosen_;
};

const ViewRow<BattleSetView> row{"app.View.Battle.BattleSetView", BattleSet{}};

}  // namespace
