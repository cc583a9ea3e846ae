#pragma once

#include "game/formation/PreWarMessages.h"
#include "game/formation/views/FormationViewBase.h"

class FormationAreaThumbPanel;
struct ViewEnemyFormation;

/// The editor between a battle's entry and the battle, with the enemy in small. It starts the battles of
/// stages and of the guild's boss. The screens of other battles derive from it:
///
///     explicit TowerFormationView(const TowerFormation& floor)
///         : FormationPreWarView(formationKind(FORMATION_TYPE::eDungeonDnfPre), floor.battleInfo) {}
///     void getEnemyFormationData() override { onEnemyFormationViewDataCallBack(enemyOf(key_)); }
///     void goToBattle() override { … }
class FormationPreWarView : public FormationViewBase {
public:
    explicit FormationPreWarView(const FormationPreWar& options);

protected:
    FormationPreWarView(FormationKind kind, PreWarBattle battleInfo);

    const PreWarBattle& battleInfo() const { return battle_; }

    /// Called once, before the screen is seen. It knows the enemies of stages, the guild's boss and both
    /// arenas.
    virtual void getEnemyFormationData();
    void requestEnemy(const ViewEnemyFormation& request);
    /// At any time, also before the editor stands.
    void onEnemyFormationViewDataCallBack(const EnemyFormation& enemy);

    /// For the battles that it doesn't know it only saves a change.
    void goToBattle() override;
    // --- Overrides call these first.
    void createBase() override;
    void onBuilt() override;

private:
    void setExtParams() override { getEnemyFormationData(); }
    void fightStage();
    void fightBoss();

    PreWarBattle battle_;
    EnemyFormation enemy_;
    FormationAreaThumbPanel* thumb_ = nullptr;
};
