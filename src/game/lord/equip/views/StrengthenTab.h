#pragma once

#include "game/lord/equip/EquipTables.h"
#include "game/lord/equip/views/ForgeTab.h"

/// Raises a piece's strengthening level, one level a tap, and shows the forge's cool-down.
class StrengthenTab : public ForgeTab {
public:
    /// `openedWith` is the piece to which a way through a stage leads back.
    StrengthenTab(EquipPiece piece, std::string openedWith, std::function<void()> closeForge);

private:
    void refresh();
    void showAttributes(const char* column, const char* title, int level, bool hasArrow);
    void showCosts();
    void showCoolDown();

    void strengthen();
    void offerClearing();
    void openWayTo(const std::string& code) const;

    const std::string openedWith_;
    const std::function<void()> closeForge_;
    std::optional<StrengthenStep> step_;  ///< to the next level; nothing at the limit
};
