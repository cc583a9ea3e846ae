/*
 * Opens the formation screen with the settings for the world boss, either for editing or locked
 * for looking. The options shape the screen twice: kindOf() strips the settings before the base is
 * built, and onBuilt() adds a notice and locks the page afterwards.
 */
#include "engine/layout/Layout.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/formation/FormationMgr.h"
#include "game/formation/views/FormationNorView.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

namespace {

// Changes a copy of the settings, so a locked view doesn't affect the next one.
FormationKind kindOf(const WorldBossFormation& options) {
    FormationKind kind = formationKind(FORMATION_TYPE::eWorldBoss);
    if (options.isLocked) {
        kind.buttons.clear();
        kind.hasHeroList = false;
    }
    return kind;
}

/// Presets of their own for the world boss. The boss's map opens the ordinary ones.
class WorldBossFormationView : public FormationNorView {
public:
    explicit WorldBossFormationView(const WorldBossFormation& options)
        : FormationNorView(kindOf(options)), isLocked_(options.isLocked) {}

private:
    void onEnter() override {
        // Comes before the base's entry, so that the screen doesn't start with entries left from
        // an earlier visit.
        gFormationMgr->clearCash(kind().proxy);
        FormationNorView::onEnter();
    }

    void onBuilt() override {
        // The base goes first, because the notice is placed by the size of the finished page.
        FormationNorView::onBuilt();
        if (!isLocked_) return;
        page()
            .add(createLabel({.text = "allianceBattle_tips30",
                              .size = 22,
                              .color = QVColor::red,
                              .outline = QVColor::black,
                              .align = Align::Centre}))
            .setPosition({page().size().width / 2, 80});
        lock();
    }

    const bool isLocked_;
};

const ViewRow<WorldBossFormationView> row{"app.WorldBoss.view.WorldBossFormationPreView",
                                          WorldBossFormation{}};

}  // namespace
