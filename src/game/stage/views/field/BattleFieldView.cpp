/*
 * Joins the parts of the battle map behind one node: a layer under the figures, the teams, and the
 * effects on top. Events go to the director, which works with the roster of teams and the effects.
 * Pausing acts on the team layer alone, and since the effects are its sibling, missiles fly on. A
 * cast by hand runs as `pauseTeams`, `showCast`, `resumeTeams`; the mask and the list of raised
 * teams last from one to the other.
 */
#include "game/stage/views/field/BattleFieldView.h"

#include "battle/BattleBase.h"
#include "engine/nodes/ColorLayer.h"
#include "game/stage/views/field/BattleEffectView.h"
#include "game/stage/views/field/FieldDirector.h"
#include "game/stage/views/field/FieldRoster.h"

namespace {

// --- Orders in the layer of the teams, which stand at those of their columns
constexpr int maskOrder = 254, castOrder = 255;

}  // namespace

// The order of the members matters: the roster is built from the battle and the team layer, and
// the director from the roster and the effects, so each must come after what it refers to.
struct BattleFieldView::Parts {
    std::shared_ptr<const battle::BattleBase> battle;
    Node &under, &teams;
    BattleEffectView& effects;
    FieldRoster roster{*battle, teams};
    FieldDirector director{*battle, roster, effects};
    Weak<Node> mask;
    std::vector<battle::TeamNo> raised;

    template <class Call>
    void forEachFigure(Call call) const {
        for (const BattleTeamView* team : roster.teams())
            for (BattleHumanView* figure : team->getAllAlive()) call(*figure);
    }
};

BattleFieldView::BattleFieldView(std::shared_ptr<const battle::BattleBase> battle) {
    Node& under = make<Node>();
    Node& teams = make<Node>();
    under.setName("effect_under");
    teams.setName("team_con");
    parts_.reset(new Parts{std::move(battle), under, teams, make<BattleEffectView>(under)});
    parts_->roster.rebuild();
}

// Defined here because `unique_ptr` can delete `Parts` only where the type is complete.
BattleFieldView::~BattleFieldView() = default;

void BattleFieldView::show(const battle::BattleEvent& event) { parts_->director.show(event); }

void BattleFieldView::showLastState() {
    parts_->effects.clearQueues();
    parts_->roster.rebuild();
    // The rebuild may have put fresh figures into a layer that is on hold, so the pause is spread
    // once more to reach them.
    if (parts_->teams.isPaused()) parts_->teams.pauseAll();
}

void BattleFieldView::pauseTeams(bool masked) {
    // A second call changes nothing, not even the mask: after an unmasked pause, a masked one adds
    // none.
    if (parts_->teams.isPaused()) return;
    parts_->teams.pauseAll();
    if (!masked) return;
    parts_->mask =
        parts_->teams.add(std::make_unique<ColorLayer>(Color{0, 0, 0, 178}, Size{2220, 1186}), maskOrder);
    parts_->mask->setName("mask");
}

void BattleFieldView::resumeTeams() {
    parts_->teams.resumeAll();
    // `resumeAll` has also woken the frozen figures, so each gets its own state back.
    parts_->forEachFigure([](BattleHumanView& figure) { figure.setPause(figure.isFrozen()); });
    if (parts_->mask) parts_->mask->remove();
    // The list is emptied while it is read, ready for the next cast. Teams that no longer stand
    // are skipped.
    for (const battle::TeamNo no : std::exchange(parts_->raised, {}))
        if (BattleTeamBase* view = parts_->roster.standing(no)) view->setDefaultZorder();
}

// Raised teams get 255 plus their column, above the mask at 254: column 3 stands at 258, and a
// negative column counts as 0. Repeated casts add to the list until the teams resume.
void BattleFieldView::showCast(const battle::Cast& cast, bool gathering) {
    std::vector<battle::TeamNo>& raised = parts_->raised;
    raised.push_back(cast.team);
    raised.insert(raised.end(), cast.enemyTargets.begin(), cast.enemyTargets.end());
    // Among themselves they keep their depth.
    for (const battle::TeamNo no : raised)
        if (BattleTeamBase* view = parts_->roster.standing(no))
            view->setOrder(castOrder + std::max(0, view->cell().x));
    parts_->director.showUltimate(cast.team, cast.playingTime);
    if (BattleTeamView* caster = parts_->roster.team(cast.team); caster && gathering)
        caster->showButtonEffect();
}

Vec2 BattleFieldView::placeOf(battle::TeamNo team) const { return parts_->roster.placeOf(team); }

Node& BattleFieldView::addBehind(battle::TeamNo team, std::unique_ptr<Node> drop) {
    drop->setPosition(placeOf(team));
    // One below the order of the team's column, so a drop for column 4 gets 3. The layer owns the
    // drop from here on; the caller keeps only the reference.
    return parts_->teams.add(std::move(drop), parts_->battle->team(team).cell.x - 1);
}

void BattleFieldView::showArrowAnimationByHeroId(std::string_view heroId, bool isEnemy, bool show) {
    // Several teams may lead with the same hero, so the search does not stop at the first match.
    for (BattleTeamView* team : parts_->roster.teams())
        if (team->getHeroId() == heroId && team->isEnemy() == isEnemy) team->arrowAnimation(show);
}

void BattleFieldView::setHue(float degrees) {
    parts_->forEachFigure([degrees](BattleHumanView& figure) { figure.setHue(degrees); });
}

void BattleFieldView::setHumanColor(Color color) {
    parts_->forEachFigure([color](BattleHumanView& figure) { figure.setHumanColor(color); });
}
