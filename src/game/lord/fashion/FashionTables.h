#pragma once

#include "core/tables/ConfigTable.h"
#include "game/lord/LordRecords.h"

#include <string>
#include <utility>
#include <vector>

/// A piece by its number: the lord's figure, 0 clothes, 1 weapon or 2 wings, and two digits of the model.
struct FashionRow : LordBonus {
    int buy = 0;  ///< 1: sold
    int lord_id = 0;
    int model_id = 0;
    int part = 0;
    int site = 0;  ///< where it is worn: 7 weapon, 8 clothes, 9 wings
    int price = 0;
    int suit_id = 0;  ///< 0: of no suit
    int intensify_limit = 0;
    std::vector<std::pair<std::string, int>> need_item;
    std::string start_time, end_time;  ///< when it is sold; none: always
};
extern const ConfigTable<FashionRow> fashions;

/// What a piece of this strengthening level adds beside its own.
struct FashionLevelRow : LordBonus {
    int FS2 = 0;      ///< items for the step to this level
    int lord_lv = 0;  ///< that the lord needs for it
};
extern const ConfigTable<FashionLevelRow> fashionLevels;

/// What three pieces of one suit add together.
struct FashionSuitRow : LordBonus {
    std::string name;  ///< a text key
    bool if_mb_on = false;
    bool whether_limit = false;  ///< sold for a time only
};
extern const ConfigTable<FashionSuitRow> fashionSuits;
