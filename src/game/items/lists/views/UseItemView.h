#pragma once

#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/views/UseItemFlow.h"
#include "ui/dialogs/QVCommonFrame.h"

class Layout;
class QVScrollList;

/// Offers the items of one kind under a header that shows what they are for: the lord's stamina, a count-down
/// or a resource. It follows the bag and the lord, and closes when the count-down has run out.
class UseItemView : public QVCommonFrame {
public:
    explicit UseItemView(UseItemOfType asked);

    /// Does nothing while a resource that was gained flies to its counter.
    void onClose() override;

private:
    void createBase() override;
    /// Follows the count-down of the work, if there is one.
    void setTimer();
    void refreshSoon();
    void refresh();
    void showStamina();
    void createItem();

    const UseItemOfType asked_;
    UseItemFlow flow_;
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    bool isDue_ = false;
    bool isHeldOpen_ = false;
};
