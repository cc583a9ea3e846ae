// The formation that fights in both arenas: to be set at leisure, and before a challenge.

#include "engine/layout/Layout.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/formation/views/FormationPreWarView.h"

namespace {

class FormationArenaView : public FormationViewBase {
public:
    FormationArenaView() : FormationViewBase(formationKind(FORMATION_TYPE::eArena)) {}

private:
    void createBase() override {
        FormationViewBase::createBase();
        page().part("band").add(Layout::load("arenaFormationTitle.layout"));
    }
};

FormationKind kindOf(const PreWarBattle& battle) {
    FormationKind kind = formationKind(FORMATION_TYPE::eArenaPreWar);
    if (battle.battleType == battle::BATTLE_TYPE::PVP_CROSS_ARENA) std::erase(kind.rules, "wall_tips6");
    return kind;
}

class FormationArenaPreView : public FormationPreWarView {
public:
    explicit FormationArenaPreView(const FormationArenaPre& options)
        : FormationPreWarView(kindOf(options.battleInfo), options.battleInfo) {}

private:
    /// What has changed is saved and goes with the challenge, too: it must not wait for the save.
    void goToBattle() override {
        const bool allServers = battleInfo().battleType == battle::BATTLE_TYPE::PVP_CROSS_ARENA;
        const auto changed = changedFormJson();
        const auto accepted = whenAccepted();
        FormationPreWarView::goToBattle();
        arenaMgrOf(allServers).Attack(battleInfo().rank.value_or(0), changed, accepted);
    }
};

const ViewRow<FormationArenaView> arena{"app.arena.view.FormationArenaView", FormationArena{}};
const ViewRow<FormationArenaPreView> challenge{
    "app.arena.view.FormationArenaPreView",
    FormationArenaPre{{.battleType = battle::BATTLE_TYPE::PVP_CROSS_ARENA, .rank = 3, .sword = 99000}}};

}  // namespace
