#pragma once

#include "game/lord/equip/EquipTables.h"
#include "game/lord/equip/views/ForgeTab.h"

/// Turns a piece into its next grade. It shows one grade for its whole life: the forge makes a new tab for
/// the next one.
class AdvanceTab : public ForgeTab {
public:
    explicit AdvanceTab(EquipPiece piece);

    /// Disables the button, which would now pay for a grade that the player hasn't seen.
    void onForged() override;

private:
    void showPieces();
    void showEffects(const char* column, const char* title, const std::string& equip, bool hasArrow);
    void createMaterial(const std::string& slot, const std::string& item, int needed);
    void showHoldings();

    const EquipAdvanceRow advance_;
    const bool hasLordLevel_;
    bool isSpent_ = false;
};
