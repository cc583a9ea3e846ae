#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/campaign/tower/TowerRecords.h"

class Layout;

/// One difficulty on the tower's entry screen, with its progress, its rewards and its completion box.
class DifficultyCard : public Node {
public:
    DifficultyCard(const TowerEntry& entry, int number);

    Signal<> touched;  ///< anywhere
    Signal<> chosen;   ///< the player wants to enter it; never for a locked one
    void setHighlighted(bool on);

private:
    void showProgress(const TowerDifficulty& row, bool mayChoose);
    void showLock(const TowerEntry& entry, int number);
    void showPossibleRewards(bool isOpen);
    void showBox(GiftState state);
    void onBoxClicked();

    const std::string id_;
    Layout& page_;
    GiftState reward_ = GiftState::NotReached;
};
