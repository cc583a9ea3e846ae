/*
 * Builds the card for one kind of soldier: name, grade and info button are filled once, then the
 * lock decides between the count owned and the building level that unlocks the kind. A tap is
 * passed to the callback together with the card; the card does not select itself, its owner does
 * that through setIsSelected().
 */
#include "game/army/barracks/views/BarracksSoldierCell.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierMgr.h"
#include "game/army/SoldierStock.h"
#include "game/army/SoldierTable.h"
#include "game/army/views/SoldierParts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

// Keeps a reference to the row, not a copy, so the row must outlive the card.
BarracksSoldierCell::BarracksSoldierCell(const SoldierRow& options,
                                         std::function<void(BarracksSoldierCell&)> tapped)
    : options_(options), card_(add(Layout::load("soldierCellNode.layout"))) {
    setName(options_.soldier_id);
    setSize(cellSize);
    card_.part<Label>("name").setText(Words::key(options_.name));
    card_.part<Label>("lvLabel").setText(Words::key(text::of("TroopsUp_num_", options_.grade)));
    card_.part<QVButton>("btnCheck").onClicked([this] { _GSN(SHOW_SOLDIERINFOVIEW{options_.soldier_id}); });
    card_.part("bg").onTap([this, tapped = std::move(tapped)] { tapped(*this); });
    card_.part("bg").setSwallows(false);
    showLockOrCount();
}

void BarracksSoldierCell::showLockOrCount() const {
    const std::string& id = options_.soldier_id;
    const bool isLocked = !gSoldierMgr->checkSoldierTypeIsUnlock(id);
    showOnStand(card_, id, isLocked);
    for (const char* part : {"name", "haveNumWord", "numBg", "num"}) card_.part(part).setVisible(!isLocked);
    card_.part("unlockDes").setVisible(isLocked);
    if (isLocked) {
        const int lv = gSoldierMgr->getSoldierUnlockNeedBuildLv(id);
        card_.part<Label>("unlockDes")
            .setText(_T("castle_unlocks", barracksAtLevel(options_.up_need_build, lv)));
    } else {
        constexpr Color yellowBrown{226, 178, 84};
        card_.part<Label>("lvLabel").setColor(yellowBrown);
        card_.part<Label>("num").setText(Finished{text::of(stock::of(id).sum)});
    }
}

// The frame's visibility is the only record of the selection, and getIsSelected() reads it back
// from there, so no field has to be kept in step.
void BarracksSoldierCell::setIsSelected(bool isSelected) {
    card_.part("selectedFrame").setVisible(isSelected);
}
bool BarracksSoldierCell::getIsSelected() const { return card_.part("selectedFrame").isVisible(); }
