/*
 * Sets up the formation screen for a tower floor and starts its battle. The level key supplies the
 * enemy's side, while the map and the grade are passed on with the player's formation when the
 * battle starts.
 */
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/formation/views/FormationPreWarView.h"
#include "game/stage/UserBattleMgr.h"

namespace {

/// The formation before the battle on a floor. The server knows the floor from the run.
class DungeonFormationPreView : public FormationPreWarView {
public:
    explicit DungeonFormationPreView(const DungeonFormationPre& level)
        : FormationPreWarView(formationKind(FORMATION_TYPE::eDungeonDnfPre),
                              {.battleType = BATTLE_TYPE::PVE_DNF}),
          level_(level) {}

private:
    void getEnemyFormationData() override {
        // The units and their power come from the local tables by a key such as "DG1_5_3", and go
        // straight into the base class's callback without a request.
        const auto [units, power] = dungeon::getFormationById(level_.dgKey);
        onEnemyFormationViewDataCallBack(makeEnemyFormation(units, power));
    }

    void goToBattle() override {
        // Built before the base class's `goToBattle` runs, so the formation is taken from the
        // draft as it stands at this moment.
        const BattleStartOptions start{
            .battle_type = BATTLE_TYPE::PVE_DNF,
            .map_id = level_.map_id,
            .form = draft().sentForm(),
            .form_json = changedFormJson(),
            .dc_lv = level_.dc_lv,
            .wayBack = {.opens = [] { gDungeonTowerMgr->openDungeonEntryView(); }}};
        FormationPreWarView::goToBattle();
        gBattleMgr->startBattleToServer(start, whenAccepted());
    }

    const DungeonFormationPre level_;
};

const ViewRow<DungeonFormationPreView> row{"app.dungeon.view.DungeonFormationPreView",
                                           DungeonFormationPre{"DG1_1_3", "BR20", 3}};

}  // namespace
