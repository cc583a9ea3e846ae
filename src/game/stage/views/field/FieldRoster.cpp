/*
 * Keeps the views of teams and figures in two lists indexed by their numbers. `create` makes a
 * team's view together with those of its figures and enters them, and `rebuild` does so afresh for
 * the whole field. The entries are weak, because the node tree owns the views, so a lookup must
 * expect null. Where a view is missing, the places come from the battle's own data.
 */
#include "game/stage/views/field/FieldRoster.h"

#include "battle/BattleBase.h"
#include "game/stage/views/field/BattleWallView.h"

namespace {

/// Teams that have walked past the edge of the grid have columns below 0.
constexpr int underAllTeams = -1000;

// A number past the end gives null, and so does a negative one, which turns into a huge index.
template <class View>
View* find(const std::vector<Weak<View>>& views, int no) {
    return std::size_t(no) < views.size() ? views[std::size_t(no)].get() : nullptr;
}

// Grows the list to reach the number: entering 5 in a list of two makes it six long, with 2 to 4
// empty. The number must not be negative.
template <class View>
void keep(std::vector<Weak<View>>& views, int no, View& view) {
    if (views.size() <= std::size_t(no)) views.resize(std::size_t(no) + 1);
    views[std::size_t(no)] = view;
}

}  // namespace

// The views' random numbers start from the inverted seed of the record, so showing the same record
// starts from the same state.
FieldRoster::FieldRoster(const battle::BattleBase& battle, Node& teamLayer)
    : battle_(battle),
      kit_{.random = Random(~std::uint64_t(battle.record().seed))},
      layer_(teamLayer),
      fallen_(teamLayer.add(std::make_unique<Node>(), underAllTeams)) {
    fallen_.setName("fallen");
}

// The old views must go first, since `create` overwrites the entries through which they are
// reached.
void FieldRoster::rebuild() {
    for (const auto& view : teams_)
        if (view) view->remove();
    for (const battle::TeamInfo& team : battle_.teams())
        if (!team.removed) create(team);
}

BattleTeamBase& FieldRoster::create(const battle::TeamInfo& team) {
    BattleTeamBase* made;
    if (team.kind == battle::TeamKind::Wall) {
        auto& wall = layer_.make<BattleWallView>();
        wall.updateHp(team.hp, team.maxHp);
        made = &wall;
    } else {
        auto& view = layer_.make<BattleTeamView>(kit_, team, fallen_);
        std::vector<battle::FigureNo> figures = team.soldiers;
        // Hero number 0 means that the team has none.
        if (team.hero) figures.push_back(team.hero);
        for (const battle::FigureNo no : figures)
            keep(figures_, no, view.createHuman(battle_.figure(no), team));
        made = &view;
    }
    made->setName("team" + std::to_string(team.no));
    made->setPositionByPoint(team.cell);
    keep(teams_, team.no, *made);
    return *made;
}

BattleTeamBase* FieldRoster::standing(battle::TeamNo no) const { return find(teams_, no); }
BattleHumanView* FieldRoster::figure(battle::FigureNo no) const { return find(figures_, no); }

std::vector<BattleTeamView*> FieldRoster::teams() const {
    std::vector<BattleTeamView*> views;
    for (std::size_t no = 0; no < teams_.size(); ++no)
        if (BattleTeamView* view = team(int(no))) views.push_back(view);
    return views;
}

Vec2 FieldRoster::placeOf(battle::TeamNo no) const {
    const BattleTeamBase* view = standing(no);
    return view ? view->position() : placeOfCell(battle_.team(no).cell);
}

// A fallen figure hangs in `fallen_` and his position is used as it stands. Any other is placed by
// his team's view, so `teamNo` must be his own team and that team must still be seen.
Vec2 FieldRoster::placeOf(battle::TeamNo teamNo, battle::FigureNo figureNo) const {
    const BattleHumanView* human = figure(figureNo);
    if (!human) return placeOf(teamNo);
    return human->parent() == &fallen_ ? human->position() : team(teamNo)->placeOf(*human);
}
