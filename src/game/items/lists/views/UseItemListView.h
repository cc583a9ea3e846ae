#pragma once

#include "game/items/lists/ItemListMessages.h"
#include "ui/screens/UiBaseNode.h"

class Layout;
class QVScrollList;

/// Offers the items that help with one need: a work or a march to speed up, a resource, action points or a
/// city buff. A count-down that runs out closes it.
class UseItemListView : public UiScreen<SHOW_USE_ITEM_LIST_VIEW> {
public:
    void refershUI() override;
    void updateNeedNum(double seconds);
    void updateMassParticipantAcceleate(const SC_MASS_PARTICIPANT_ACCELEATE& push);

    /// Seconds.
    struct CountDown {
        double left = 0, total = 0;
        bool isCalledOff = false;  ///< a march that neither goes nor returns
    };

private:
    void build() override;
    void tick();

    SHOW_USE_ITEM_LIST_VIEW asked_;  ///< the options, with the need as it is now
    CountDown count_down_;
    double tickedAt_ = 0;  ///< on the server's clock; no ticks come while the game is in the background
    TimerId ticking_ = 0;
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};
