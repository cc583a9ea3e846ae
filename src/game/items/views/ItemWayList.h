#pragma once

#include "core/tables/ItemTable.h"
#include "game/hero/HeroMessages.h"
#include "ui/lists/QVScrollList.h"

struct ItemWayOptions {
    std::string item;
    Size size;
    SaveHeroViews wayBack;        ///< what heroes and lord open again after a stage's battle
    bool isClose = false;         ///< other screens close, too, before a shop opens
    std::function<void()> close;  ///< closes the dialog that shows the list
};

/// Where an item can be had; a tap on a row leads there. A stage opens over the dialog, and any other route
/// closes it. Placed by its top left corner.
class ItemWayList : public QVScrollList {
public:
    explicit ItemWayList(ItemWayOptions ways);

private:
    std::unique_ptr<Node> createRow(const ItemWay& way);
    void goRoute(int code) const;
    void goStage(const StageId& stage) const;

    const ItemWayOptions ways_;
};

/// The line that parts two rows.
std::unique_ptr<Node> createWayLine();

/// "Chapter 1【Elite】" and the name of the stage.
Finished formatStringWay(const StageId& stage);
