/*
 * Finds a piece in the lord's record: the bag is keyed by `idu`, while the worn pieces have to be
 * searched one by one.
 */
#include "game/lord/LordEquip.h"

#include "game/core/User.h"

Data findEquipByIdu(const std::string& idu, EquipPlace place) {
    const Data lord = gUser->getModuleData("lordInfo");
    if (place == EquipPlace::Bag) return lord["equip_bag"][idu];
    for (const Data& piece : lord["equip_on"].values())
        if (piece["eq_idu"].text() == idu) return piece;
    return {};
}
