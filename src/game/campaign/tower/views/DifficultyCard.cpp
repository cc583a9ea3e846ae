/*
 * Fills one card from the tower's entry record and handles the completion box on it. The
 * constructor reads the record once, drops the layout parts of the other state (open or locked)
 * and fills in the rest. Of the record just the box's state is kept, in `reward_`, so new progress
 * needs a new card. Entering is left to the owner through `chosen`, while a tap on the box goes
 * through the reward dialog to the manager and back to `showBox`.
 */
#include "game/campaign/tower/views/DifficultyCard.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVButton.h"

DifficultyCard::DifficultyCard(const TowerEntry& entry, int number)
    : id_(tower::difficultyId(number)), page_(add(Layout::load("towerCard.layout"))) {
    constexpr int cardsOfAPicture = 3;
    // `number` counts from 1 and the list from 0; `at` throws if the record has no such
    // difficulty.
    const TowerDifficulty& row = entry.dnf_list.at(number - 1);
    setName(id_);
    setSize(page_.size());
    setLooksFirst(true);
    onTouch([this](const Touch&) {
        touched();
        return TouchAnswer::Look;
    });

    auto& picture = page_.part<Sprite>("picture");
    // Three neighbouring difficulties share a picture: numbers 1 to 3 give dungeonItem1.png,
    // number 4 gives (4 - 1) / 3 + 1 = 2.
    const std::string image = text::of("dungeonItem", (number - 1) / cardsOfAPicture + 1, ".png");
    picture.setPicture(engine().pictures().get(image, "dungeonItem1.png"));
    // A locked card gets no handler here and no enter button, which keeps the promise that
    // `chosen` never fires for it.
    if (row.open) picture.onTap([this] { chosen(); });
    page_.part<Label>("title").setText(difficultyName(id_));
    page_.part(row.open ? "locked" : "open").remove();
    row.open ? showProgress(row, gDungeonTowerMgr->mayChoose(entry, number)) : showLock(entry, number);
    showPossibleRewards(row.open);

    page_.part<QVButton>("boxClosed").onClicked([this] { onBoxClicked(); });
    page_.part<QVButton>("boxReady").onClicked([this] { onBoxClicked(); });
    page_.part("boxOpened").onTap([] {});  // keeps the tap from the picture
    showBox(row.reward);
}

void DifficultyCard::setHighlighted(bool on) { page_.part("highlight").setVisible(on); }

void DifficultyCard::showProgress(const TowerDifficulty& row, bool mayChoose) {
    showLine(page_, "floors", "dungeons_tips35", text::of(row.lv, "/", dungeon::getMaxLvByType(id_)));
    showLine(page_, "stars", "dungeons_tips36", text::of(row.star));
    // One of the two buttons stays. Both emit `chosen`, and the entry screen tells entering from
    // resetting by the same `attack` flag.
    page_.part(row.attack ? "btnEnter" : "btnReset").remove();
    page_.part<QVButton>(row.attack ? "btnReset" : "btnEnter")
        .onClicked([this] { chosen(); })
        .setIsEnabled(mayChoose);
}

void DifficultyCard::showLock(const TowerEntry& entry, int number) {
    const TowerDifficultyRow& shown = dungeon_show[id_];
    // The difficulty before this one lies at `number - 2`; the first has none, so it must be
    // tested before `at` is called.
    const bool isNext = number == 1 || entry.dnf_list.at(number - 2).reward != GiftState::NotReached;
    auto& condition = page_.part<Label>("condition");
    if (dungeon::getMaxLvByType(id_) == 0)
        condition.setText(Words::key("word_nOpen"));
    else if (isNext)
        condition.setText(_T("dungeons_lordLevel", shown.lord_lv));
    else
        condition.setText(_T("dungeons_tips40", difficultyName(shown.condition)));
}

void DifficultyCard::showPossibleRewards(bool isOpen) {
    auto& icons = page_.part<LayoutBox>("rewards");
    for (const auto& [place, item] : dungeon_show[id_].reward)
        icons.add(createIcon({.id = item, .num = -1, .bGary = !isOpen},
                             {.size = ICON_SIZE::S60_60, .tips = ShowTips{}, .grey = true}));
    icons.layOut();
}

void DifficultyCard::showBox(GiftState state) {
    // Kept for `onBoxClicked`, which offers the reward just while the state is `Claimable`.
    reward_ = state;
    page_.part("boxClosed").setVisible(state == GiftState::NotReached);
    page_.part("boxReady").setVisible(state == GiftState::Claimable);
    page_.part("boxOpened").setVisible(state == GiftState::Taken);
}

void DifficultyCard::onBoxClicked() {
    // Runs when the dialog calls back; the box changes to opened in the manager's callback, not at
    // the tap.
    const auto take = [this] {
        gDungeonTowerMgr->getReward(id_, {scope(), [this] { showBox(GiftState::Taken); }});
    };
    const DungeonReward box{id_, reward_ == GiftState::Claimable, {scope(), take}};
    endWith(scope(), gDungeonTowerMgr->openView(box));
}
