#pragma once

#include "game/city/BuffMessages.h"
#include "game/city/IncreaseTable.h"
#include "game/core/UiBaseNode.h"
#include "game/ui/QVScrollList.h"

#include <map>

/// All boosts that items can give the city, by groups. Those that run tell how long; each leads to where it
/// is used or bought.
class CityIncreaseView : public UiScreen<SHOW_CITYINCREASEVIEW> {
public:
    void refershUI() override;

private:
    void build() override;
    void fill(QVScrollList::Then then);
    void addKingdomBoosts();
    void addGroup(int group, const IncreaseGroup& entries);
    /// Records of what runs, by group and entry.
    std::map<std::pair<int, int>, Data> running() const;

    QVScrollList* list_ = nullptr;
    std::map<std::pair<int, int>, Data> running_;
};
