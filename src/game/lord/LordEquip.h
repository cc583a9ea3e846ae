#pragma once

#include "base/Data.h"

#include <string>

/// Where a piece of equipment is.
enum class EquipPlace { Worn = 1, Bag = 2 };

/// Its record: the item's `id`, `streng`, `gem_s` and its `gem`s by their slots. Nothing when it isn't there.
Data findEquipByIdu(const std::string& idu, EquipPlace place);
