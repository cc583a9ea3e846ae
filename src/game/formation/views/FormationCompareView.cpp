/*
 * Sets the enemy's army as fixed figures opposite the own side, whose editing comes from the base
 * class and works directly on the draft passed in by the opener. The enemy's formation is held as
 * a copy of its own and is only read.
 */
#include "engine/layout/Layout.h"
#include "game/formation/PreWarMessages.h"
#include "game/formation/views/DragHero.h"
#include "game/formation/views/FormationAreaPanel.h"
#include "game/formation/views/FormationViewBase.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"

/// Both armies side by side. The own heroes can change places, soldiers and rows, in the opener's draft.
class FormationCompareView : public FormationViewBase {
public:
    explicit FormationCompareView(const FormationCompare& options)
        : FormationViewBase(formationKind(FORMATION_TYPE::eCompare), options.draft),
          enemy_(options.enemyFormationData) {}

private:
    void onBuilt() override {
        gControls->registerControlID("btn_back_warF", {.ctrl = page().part("btnReturn")});
        addEnemys();
        page().part("hintPlate").setVisible(draft().count() > 0);  // it tells of the own heroes
        // The delay of 0 puts the message off until `onBuilt` has returned, so listeners do not
        // meet a half-built view.
        after(0, [this] { tellEntered(); });
    }

    void addEnemys() {
        auto& area = page().part("enemyArea").make<FormationAreaPanel>(FormationSide::eEnemy);
        // Facing front and in red, the enemies mirror the own squads, and their health is shown.
        const DragHeroOptions look{
            .direction = DragHeroOptions::FRONT, .color = DragHeroOptions::RED, .bShowHp = true};
        for (const auto& [place, hero] : enemy_.order)
            area.addFixedFigure(place, std::make_unique<DragHero>(hero, look));
    }

    EnemyFormation enemy_;
};

// The example options place H4 with S3 on place 2, in the default row, and H3 with S2 on place 6,
// in row 2.
static const ViewRow<FormationCompareView> row{
    "app.battle.formation.view.FormationCompareView",
    FormationCompare{.enemyFormationData = {{{2, {.id = "H4", .soldier_id = "S3"}},
                                             {6, {.id = "H3", .soldier_id = "S2", .hero_pos = 2}}}}}};
