/*
 * Makes the icon of a piece and, on a tap, its tip. The icon remembers just the idu, and showTips
 * looks the piece up at the tap, so the tip shows the piece's present place and its button does
 * the opposite: worn pieces come off, others are put on.
 */
#include "game/lord/views/EquipIcon.h"

#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/QVIconTips.h"

namespace {

void showTips(Node& icon, const std::string& idu) {
    const auto piece = gLordMgr->equipment.find(idu);
    // The piece may have gone since the icon was made; then no tip opens.
    if (!piece) return;
    const bool isWorn = piece->place == EquipPlace::Worn;
    const auto move = [piece, isWorn] {
        gTips->close();
        if (isWorn)
            gLordMgr->equipment.offLordEquipToServer(formatPosByEquipId(piece->id).position, piece->idu);
        else
            gLordMgr->equipment.wear(piece->idu);
    };
    const EquipTips tips{
        .equip_idu = idu, .equip_id = piece->id, .is_wear = isWorn, .gem_s = piece->gem_s, .fun = move};
    gTips->show({.data = tips, .obj = icon});
}

}  // namespace

std::unique_ptr<Node> createEquipIcon(const EquipPiece& piece) {
    auto icon = createIcon({.id = piece.id});
    icon->setName(piece.idu);
    icon->align(anchor::centre, {40, 40});
    // The idu is copied, as the given piece need not outlive this call. The icon can be held by
    // reference, since the handler belongs to it.
    icon->onClicked([&icon = *icon, idu = piece.idu] { showTips(icon, idu); });
    return icon;
}
