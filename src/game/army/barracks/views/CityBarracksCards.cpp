/*
 * Builds one card per kind of soldier that a building trains, and keeps track of which one is
 * selected. The constructor sorts the kinds, makes the cards, scrolls to the selection and
 * connects the signals; from then on updateView redraws the existing cards when the barracks' data
 * or the selection changes. An index into kinds_ identifies a kind throughout, while the card
 * itself is found by the soldier's id, which is its node name.
 */
#include "game/army/barracks/views/CityBarracksCards.h"

#include "base/Guard.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierStock.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/barracks/views/CardStrip.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr Size cardSize{280, 370};

std::vector<CityArmy::Trainable> kindsOf(const std::string& build_id) {
    std::vector<CityArmy::Trainable> kinds;
    for (const auto& [id, kind] : gCityArmy->getSoldierInfoByBuild(build_id)) kinds.push_back(kind);
    // Ordered by the level that unlocks them, then by type, so the locked kinds stand together at
    // the end. The constructor relies on this when it looks for the last unlocked kind.
    std::ranges::sort(kinds, {}, [](const CityArmy::Trainable& kind) {
        return std::pair(kind.unlock_lv, soldier::getConfigById_Lv(kind.soldier_id).type);
    });
    return kinds;
}

}  // namespace

CityBarracksCards::CityBarracksCards(const std::string& build_id, int buildingLv)
    : buildingLv_(buildingLv),
      kinds_(kindsOf(build_id)),
      page_(add(Layout::load("cityBarracksCards.layout"))),
      list_(page_.part("list").make<CardStrip>(cardSize)) {
    for (int index = 0; index < std::ssize(kinds_); ++index) {
        // Ends at the last unlocked index; if all kinds are locked it stays 0, and the selection
        // is then a locked kind.
        if (!isLocked(index)) selected_index_ = index;
        guarded("the card of " + kinds_[index].soldier_id, [&] { list_.addCard(createSoldierItem(index)); });
    }
    // One card before the selection goes to the left end, which puts the selected card in the
    // middle of the three in view. With index 4 selected, cards 3, 4 and 5 show.
    list_.showFrom(selected_index_ - 1);

    page_.part<QVButton>("btnLeft").onClicked([this] { list_.turnPage(-1); });
    page_.part<QVButton>("btnRight").onClicked([this] { list_.turnPage(1); });
    list_.moved.connect(scope(), [this] { checkBoarder(); });
    _GPHC<HBarracksCommand>()->changed.connect(scope(), [this] { updateView(); });
    // The strip was scrolled before `moved` was connected, so the arrows have to be set once by
    // hand.
    checkBoarder();
    updateView();
}

const SoldierRow& CityBarracksCards::getCurSelectedInfo() const {
    // at() throws when the building trains no kinds, as index 0 doesn't exist then.
    const CityArmy::Trainable& kind = kinds_.at(selected_index_);
    return soldier::getConfigById_Lv(kind.soldier_id, kind.lv);
}

std::unique_ptr<Node> CityBarracksCards::createSoldierItem(int index) {
    const CityArmy::Trainable& kind = kinds_[index];
    auto card = Layout::load("cityBarracksCard.layout");
    card->setName(kind.soldier_id);
    card->part<Label>("name").setText(soldierName(kind.soldier_id));
    card->part<Label>("lvLabel").setText(Finished{text::of(_T("Lv_tips").text, kind.lv)});
    card->part("btnUpgrade")
        .setVisible(kind.canUpgrade && gCityMgr->buildings.hasBuilding(building::institute));
    card->part<QVButton>("btnDetails").onClicked([detail = SoldierDetail{kind.soldier_id, kind.lv}] {
        gCityMgr->openView(detail);
    });
    // A locked card gets the text on what unlocks it and no tap handler, so selectSoldier is never
    // called with a locked index.
    if (isLocked(index)) {
        card->part<Label>("unlockDes")
            .setText(_T("castle_unlocks", barracksAtLevel(kind.build_id, kind.unlock_lv)));
        for (const char* label : {"lblOwned", "lblNum"}) card->part<Label>(label).setColor({160, 160, 160});
    } else {
        card->part("bg").onTap([this, index] { selectSoldier(index); });
    }
    return card;
}

void CityBarracksCards::showCard(const Layout& card, int index) const {
    const SoldierDataStruct owned = stock::of(kinds_[index].soldier_id);
    // The sum includes the wounded: of 100 owned with 30 hurt, 70 are present.
    const int present = owned.sum - owned.hurt;
    const bool isSelected = index == selected_index_;
    showOnStand(card, kinds_[index].soldier_id, isLocked(index), isSelected && !isLocked(index));
    showOwned(card, present, isLocked(index) ? 0 : owned.hurt);
    // Soldiers of a kind that is still locked here can be owned all the same; their count shows
    // only if some are present.
    card.part("owned").setVisible(!isLocked(index) || present > 0);
    card.part("selectedFrame").setVisible(isSelected);
}

void CityBarracksCards::updateView() const {
    for (int index = 0; index < std::ssize(kinds_); ++index)
        if (const Node* card = list_.content().child(kinds_[index].soldier_id))
            showCard(static_cast<const Layout&>(*card), index);
}

void CityBarracksCards::selectSoldier(int index) {
    // Stores the new index and compares the old one in one step; a tap on the selected card
    // neither redraws nor emits `selected`.
    if (std::exchange(selected_index_, index) == index) return;
    updateView();
    selected();
}

void CityBarracksCards::checkBoarder() const {
    page_.part<QVButton>("btnLeft").setIsEnabled(!list_.isAtLeft());
    page_.part<QVButton>("btnRight").setIsEnabled(!list_.isAtRight());
}
