#pragma once

#include "game/buffs/BuffMessages.h"
#include "game/buffs/IncreaseTable.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/UiBaseNode.h"

#include <map>

/// All boosts that items can give the city, by groups. Those that run tell how long; each leads to where it
/// is used or bought.
class CityIncreaseView : public UiScreen<SHOW_CITYINCREASEVIEW> {
public:
    void refershUI() override;

private:
    void build() override;
    void addKingdomBoosts();
    void addGroup(int group, const IncreaseGroup& entries);
    /// Records of what runs, by group and entry.
    std::map<std::pair<int, int>, Data> running() const;

    QVScrollList* list_ = nullptr;
    std::map<std::pair<int, int>, Data> running_;
};
