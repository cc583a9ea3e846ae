/*
 * Fills a scrolling list with one card for each achievement it is given. createCard loads the
 * layout of a card, sets its texts, emblem and stars, and shows either the mark of completion or,
 * through showGoal, the reward and the progress towards the next level. The part names used here
 * must match those in the layouts.
 */
#include "game/task/achievements/views/AchievementView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/task/achievements/AchievementMgr.h"
#include "game/task/achievements/views/AchievementStarLevelLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVLabel.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

constexpr float nameWidth = 235, starSpace = 52, rewardScale = 0.4f;
constexpr Vec2 cardGap{9, 8};

void showGoal(Layout& cell, const AchievementCard& card) {
    cell.part<Label>("rewardCaption").setText(_TC("word_reward"));
    auto& rewards = cell.part<LayoutBox>("rewards");
    for (const auto& [code, count] : card.reward) {
        rewards.make<Sprite>(getItemIconPath(code)).setScale(rewardScale);
        rewards.add(createLabel({.text = _N(count), .size = QVFont::qv_18, .color = QVColor::ricewhite}));
    }
    // Follows the loop, so that all icons and counts are there to be placed.
    rewards.layOut();

    auto& bar = cell.part<QVProgressBar>("progress");
    // For a rank the bar and the text run opposite ways: rank 40 with a need of 10 fills a
    // quarter, while the text reads 40/10.
    bar.updateSale(card.share());
    bar.text().setText(Finished{text::of(card.curPro, "/", card.nextLvNeed)});
    bar.text().setName("count");
}

std::unique_ptr<Node> createCard(const AchievementCard& card) {
    auto cell = Layout::load("achievementCard.layout");
    cell->setName(card.id);
    // With 2 of 5 levels reached the texts are those of level 3; with 5 of 5 they stay at level 5.
    const std::string level = text::of(card.id, "_", card.shownLevel());
    auto& name = cell->part<Label>("name");
    name.setText(Words::key("achievement_name_" + level));
    // Shrinks only a name that is too wide: one of 470 gets the scale 0.5.
    if (name.size().width > nameWidth) name.setScale(nameWidth / name.size().width);
    cell->part<Label>("description").setText(Words::key("achievement_desc_" + level));
    cell->part("emblem").make<Sprite>("lord_achievement_" + card.id + ".png");
    cell->part("stars").make<AchievementStarLevelLayout>(card.lv, card.max).setSpace(starSpace);

    cell->part("complete").setVisible(card.isComplete());
    cell->part("goal").setVisible(!card.isComplete());
    if (!card.isComplete()) showGoal(*cell, card);
    return cell;
}

}  // namespace

AchievementView::AchievementView(const std::vector<AchievementCard>& cards) {
    const Layout& page = add(Layout::load("achievementGrid.layout"));
    QVScrollList& list = addListIn(page.part("cards"), cardGap);
    list.setName("list");
    list.initWithArray(cards, createCard);
}
