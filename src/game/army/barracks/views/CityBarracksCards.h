#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/army/CityArmy.h"

#include <vector>

class CardStrip;
class Layout;

/// The upper half of `CityBarracksView`: a card for each kind that the barracks ever train, between two
/// arrows. The last kind that is unlocked starts selected.
class CityBarracksCards : public Node {
public:
    CityBarracksCards(const std::string& build_id, int buildingLv);

    /// Its row at the level that the player's soldiers have.
    const SoldierRow& getCurSelectedInfo() const;
    Signal<> selected;

private:
    std::unique_ptr<Node> createSoldierItem(int index);
    void showCard(const Layout& card, int index) const;
    void updateView() const;
    void selectSoldier(int index);
    bool isLocked(int index) const { return kinds_[index].unlock_lv > buildingLv_; }
    void checkBoarder() const;

    int buildingLv_;
    std::vector<CityArmy::Trainable> kinds_;
    int selected_index_ = 0;
    Layout& page_;
    CardStrip& list_;
};
