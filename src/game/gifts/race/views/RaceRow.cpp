/*
 * Builds one row of the race's list. createRaceRow joins the goal's table row with the manager's
 * record of it, loads the layout and has showGoal fill in what is to be reached; then come the
 * limit, the reward, the state of the offer and the two buttons. The goal's picture is the key to
 * `kinds`, which settles both how the goal is shown and where its button leads, so a new kind of
 * goal needs an entry there only if it has a badge or a place to go.
 */
#include "game/gifts/race/views/RaceRow.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/gifts/race/NewServerTable.h"
#include "game/gifts/race/OpenServerMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/task/views/GoalOffers.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

namespace {

void goToTower() { gJumpEntryMgr->goTo("dungeon_entry"); }

void upgradeCastle() {
    constexpr int castle = 1;  // its slot
    // The view is opened from the callback handed to inCity. The selection is dropped apart from
    // that, and only when there is a city view to ask.
    gJumpEntryMgr->inCity("castleLevel", [] { gCityMgr->openView(BuildLvUpCommon{castle}); });
    if (CityView* city = getCityView()) city->unselectAllBuildings();
}

/// How the goals of a kind are shown, and where their button leads.
struct RaceKind {
    std::string_view picture;
    const char* badge = nullptr;  ///< the part before the number; without one the goal has a name
    void (*go)() = nullptr;       ///< without it the button only closes the centre
};
// The picture is the key. "dungeon_challenge" has neither badge nor way, so it shows a name and
// its button only closes the centre; "dungeon_rank" shows a number but leads nowhere either.
constexpr RaceKind kinds[] = {{"lord_lv", "LvIcon", goToTower},
                              {"B1_lv", "LvIcon", upgradeCastle},
                              {"dungeon_challenge"},
                              {"dungeon_rank", "NoIcon"}};

// A picture that isn't in the table gives an empty kind: the goal is shown by name, and its button
// only closes the centre.
RaceKind kindOf(const NewServerGoalRow& goal) {
    const auto kind = std::ranges::find(kinds, goal.picture, &RaceKind::picture);
    return kind == std::end(kinds) ? RaceKind{} : *kind;
}

/// "Lord level: Lv 45", "Tower difficulty: Novice"
void showGoal(const Layout& row, const RaceGoalId& id, const NewServerGoalRow& goal) {
    row.part<Label>("titleName").setText(_TC(text::of("news_activity_type_", id.type)));
    if (gLanguage->getNowLang() == "ru") row.part<Sprite>("LvIcon").setPicture("LV_ru.png");
    const char* badge = kindOf(goal).badge;
    // The number and the name exclude each other. A badge's own part is switched on by its name,
    // so that name must be a part of the layout.
    row.part("number").setVisible(badge);
    row.part("lblName").setVisible(!badge);
    if (badge) {
        row.part(badge).setVisible(true);
        constexpr float scale = 0.6f;
        auto& number =
            row.part("number").add(createAtlasNum({.cfgId = 4, .num = Data(goal.condition).number()}));
        number.setScale(scale);
        number.align(anchor::leftBottom, {});
        // The holder takes the number's size before the box is laid out at the end, so that the
        // line is arranged around the number as it is now.
        row.part("number").setSize(number.layoutSize());
    } else
        row.part<Label>("lblName").setText(Words::key(text::of("dungeons_difficulty_", id.number)));
    row.part<LayoutBox>("goal").layOut();
}

}  // namespace

std::unique_ptr<Layout> createRaceRow(const RaceGoalId& id, std::function<void()> closeCentre) {
    // The table is read from 0 and goals are numbered from 1, so goal 1 is at(0). The record below
    // is asked with the number itself.
    const NewServerGoalRow& goal = payment_server_new::getDataById(text::of(id.type)).at(id.number - 1);
    const RaceGoals& goals = *gOpenServerMgr->find(id.type);
    const RaceGoal& state = goals.list.at(id.number);

    auto row = Layout::load("raceRow.layout");
    row->setName(text::of("goal", id.number));
    showGoal(*row, id, goal);
    row->part("limit").setVisible(goal.num_limit > 0);
    showLine(*row, "limit", "news_activity_tips1", text::of(goal.num_limit));
    row->part("leftNum").setVisible(!isRanking(goal));
    // More may have been taken than the limit says: with a limit of 10 and 12 taken the row shows
    // 0, not -2.
    showLine(*row, "leftNum", "news_activity_tips2", text::of(std::max(0, goal.num_limit - state.get)));
    row->part<Label>("rewardValue").setText(_T("news_activity_tips5", goal.reward_value));
    row->part("rewards").add(createRewardIcons(goal.reward, {.iconSize = 70, .gap = 15, .inList = true}));

    showOffer(*row, offerOf(goals, state, goal));
    // The id is captured as a copy, since the click comes after the caller's reference may be
    // gone.
    row->part<QVButton>("btnClaim").onClicked([id] { gOpenServerMgr->getReward(id.type, id.number); });
    row->part<QVButton>("btnGo").onClicked([close = std::move(closeCentre), go = kindOf(goal).go] {
        close();
        if (go) go();
    });
    return row;
}
