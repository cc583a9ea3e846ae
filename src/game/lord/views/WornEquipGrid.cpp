/*
 * Shows the lord's equipment in two columns of four slots. The constructor builds the grid and
 * connects it to the signal for changed equipment, and each signal throws all slots away and
 * builds them again. A slot holds the worn piece, the shortcut to the titles or a grey
 * placeholder, decided in that order. Nothing outside should therefore keep a reference to a slot.
 */
#include "game/lord/views/WornEquipGrid.h"

#include "base/Text.h"
#include "engine/drawing/Shader.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/EquipIcon.h"
#include "game/lord/views/LordShortcuts.h"
#include "game/update/MissingPackage.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

namespace {

/// What the empty positions from 1 on show. The last one leads to the titles instead.
constexpr const char* placeholders[] = {
    "Lord_Hats_End.png",  "Lord_Weapon_End.png", "Lord_Glove_End.png", "Lord_clothes_End.png",
    "Lord_Shose_End.png", "Lord_Ring_End.png",   "lock_icon.png",
};
constexpr int closedPosition = 7;  // no piece of equipment goes there
constexpr int positions = 8, rows = positions / 2;
constexpr Size slotSize{80, 80};
constexpr Vec2 apart{348, 87};

}  // namespace

WornEquipGrid::WornEquipGrid(std::function<void()> closeScreen) : closeScreen_(std::move(closeScreen)) {
    createLeftEquip();
    gLordMgr->equipment.update_lord_left_equip_item.connect(scope(), [this] { createLeftEquip(); });
}

void WornEquipGrid::createLeftEquip() {
    // Without this each signal would lay another eight slots over the old ones.
    removeChildren();
    for (int i = 0; i < positions; ++i) {
        Node& slot = make<Node>();
        slot.setName(text::of("slot", i + 1));
        slot.setSize(slotSize);
        // Positions run from left to right and from the top row down, while y grows upwards:
        // position 1 is at (0, 261), position 2 at (348, 261) and position 8 at (348, 0).
        slot.setPosition({float(i % 2) * apart.x, float(rows - 1 - i / 2) * apart.y});
        slot.make<Sprite>("80_80.png").setPosition(slotSize.at(anchor::centre));
        fillSlot(slot, i + 1);
    }
}

// `position` counts from 1. A worn piece comes before the special cases, so the last position
// shows the titles only while it is empty.
void WornEquipGrid::fillSlot(Node& slot, int position) {
    if (const auto piece = gLordMgr->equipment.getLordEquipByPos(position)) {
        slot.add(createEquipIcon(*piece));
        if (gLordMgr->forge.canStrengthen(*piece)) addStrengthenArrow(slot, *piece);
    } else if (position == positions) {
        slot.add(createTitleShortcut(closeScreen_));
    } else {
        // Only positions 1 to 7 get here, which matches the seven pictures.
        auto& placeholder = slot.make<Sprite>(placeholders[position - 1]);
        placeholder.setName("placeholder");
        placeholder.setPosition(slot.size().at(anchor::centre));
        placeholder.setShader(Shader::grey());
        placeholder.setOpacity(130);
        const bool isClosed = position == closedPosition;
        slot.onTap([isClosed] { showMsg(isClosed ? "word_notOpen" : "bk_tips8"); });
    }
}

void WornEquipGrid::addStrengthenArrow(Node& slot, const EquipPiece& piece) {
    auto& arrow = slot.add(
        createButton({.images = {"button_upgrade_green_normal.png", "button_upgrade_green_pressed.png",
                                 "button_upgrade_green_disabled.png"}}));
    arrow.setName("btnStrengthen");
    arrow.setScale(0.6f);
    arrow.align(anchor::rightBottom, slot.size().at(anchor::rightBottom));
    // Keeps the piece's `idu` and not the reference, which need not outlast this call. The screen
    // closes in either case, whether the download or the forge follows.
    arrow.onClicked([this, idu = piece.idu] {
        closeScreen_();
        if (!openPackageDownload()) gLordMgr->forge.forgingView(idu, ForgeType::Strengthen);
    });
}
