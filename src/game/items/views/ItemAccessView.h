#pragma once

#include "core/tables/ItemTable.h"
#include "game/items/ItemAccessMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

/// See `ItemAccess`.
class ItemAccessView : public QVCommonFrame {
public:
    explicit ItemAccessView(ItemAccess access);

    void onClose() override;

protected:
    void createBase() override;

private:
    void createItem();
    void followCount(Label& line);
    void setScrollList();
    std::unique_ptr<Node> createRow(const ItemWay& way);
    void goRoute(int code);
    void goStage(const StageId& stage) const;

    const ItemAccess access_;
};

/// "Chapter 1【Elite】" and the name of the stage.
Finished formatStringWay(const StageId& stage);
