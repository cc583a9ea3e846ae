#pragma once

#include "game/items/lists/CityGainMessages.h"
#include "ui/dialogs/QVFixedFrame.h"

#include <vector>

class QVScrollList;

/// Lists the items of the type `SG` with the time for which their buffs still run, to use or to buy. The
/// screen that players reach is `CityIncreaseView`.
class MainBuildingGainView : public QVCommonBigFrame {
public:
    explicit MainBuildingGainView(MainBuildingGain data)
        : gain_list_(std::move(data.gain_list)), first_(std::move(data.firstIndex)) {}

private:
    void createBase() override;
    /// The items in their order: running ones, then held ones, then by `sort`.
    std::vector<std::string> combination();
    void refresh();
    /// Highlights the item's row and brings it to the top; no item clears the highlight.
    void setFirstIndex(const std::string& id);
    void btnUseItemFun(const std::string& id);
    void onUserItemHandler(const GainBegan& gain);

    std::map<std::string, GainTimes> gain_list_;
    std::string first_;
    QVScrollList* list_ = nullptr;
};
