/*
 * Builds the list row for one kind of soldier, with its icon, name and count. The overload without
 * an icon picks one by the soldier's configured type and hands over to the other, which fills the
 * layout.
 */
#include "game/cityfunctions/embassy/views/SoldierKindRow.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/army/SoldierTable.h"
#include "game/army/views/SoldierParts.h"

#include <iterator>

std::unique_ptr<Node> newSoldierKindRow(const std::string& soldier_id, const std::string& count) {
    constexpr const char* icons[] = {"army_infantry.png", "army_arrow.png", "army_knight.png",
                                     "army_magic.png", "army_gun.png"};
    const int type = int(soldier::getConfigById_Lv(soldier_id).type);
    // Types count from 1 and the array from 0, so type 3 takes icons[2], army_knight.png. A type
    // outside 1 to 5 passes an empty name, which hides the icon.
    const bool isKnown = type >= 1 && type <= int(std::size(icons));
    return newSoldierKindRow(soldier_id, count, isKnown ? icons[type - 1] : "");
}

std::unique_ptr<Node> newSoldierKindRow(const std::string& soldier_id, const std::string& count,
                                        const std::string& icon) {
    auto row = Layout::load("soldierKindRow.layout");
    row->part("icon").setVisible(!icon.empty());
    if (!icon.empty()) row->part<Sprite>("icon").setPicture(icon);
    row->part<Label>("name").setText(soldierName(soldier_id));
    row->part<Label>("count").setText(Finished{count});
    return row;
}
