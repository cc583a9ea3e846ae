#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "game/lord/LordMessages.h"

#include <string>
#include <string_view>

/// Where a piece of equipment is.
enum class EquipPlace { Worn = 1, Bag = 2 };

/// Its record: the item's `id`, `streng`, `gem_s` and its `gem`s by their slots. Nothing when it isn't there.
Data findEquipByIdu(const std::string& idu, EquipPlace place);

struct EquipKind {
    int quality = 0;
    int position = 0;  ///< on the lord; special pieces share the seventh
};
/// "EQ3_2" has quality 3 and position 2.
EquipKind formatPosByEquipId(std::string_view id);

/// Asks the server. Its answer moves the piece, and what it replaces goes into the bag.
void setLordEquipToServer(const Scope& lord, const SetLordEquip& change);
