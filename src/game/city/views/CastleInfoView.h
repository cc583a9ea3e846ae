#pragma once

#include "game/buffs/BuffMessages.h"
#include "ui/screens/UiBaseNode.h"

class QVScrollList;
struct CastleInfoRow;

/// The figures of the city, as the server has counted them.
class CastleInfoView : public UiScreen<SHOW_CASTLE_INFO_VIEW> {
private:
    void build() override;
    void addRow(QVScrollList& list, const CastleInfoRow& row, bool leadsToWall);
    void showWall();
    std::string valueOf(const std::string& value_key) const;
};
