#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "game/lord/equip/EquipTables.h"

#include <string>
#include <string_view>
#include <vector>

// A suit, "suit_20", has six parts, "20001" to "20006". Suits and parts rise through stars, counted from 1.

struct SuitRow {
    std::string icon;                  ///< its id again
    std::string item_name, item_desc;  ///< text keys
    int sort = 0;
    int type = 0;
};
extern const ConfigTable<SuitRow> lordSuits;

struct SuitPartRow {
    std::string id;  ///< only in the rows of `getConfigBySuitId`
    std::string suit_id;
    std::string part_name;  ///< a text key
    std::string icon;
    int sort = 0;
};
extern const ConfigTable<SuitPartRow> suitParts;

/// What it costs to raise a part to a star.
struct SuitPartStarRow {
    Amounts<int> need_item;
};

/// One effect of a part or a suit at a star. Only the server reads the fields that it adds.
struct SuitEffectRow : GearEffect {
    int judge = 0, type_num = 0;
    double strength = 0;
};

/// One line of what a star does.
struct SuitEffect {
    int target_f = 0;
    std::string name;
    double num = 0;  ///< a share
    int sort = 0;    ///< its place in the star's list, from 1
};

namespace suitPart {

/// In the order of their `sort`.
std::vector<SuitPartRow> getConfigBySuitId(std::string_view suit);
/// Empty for an unknown part.
std::string getSuitIdByPartId(std::string_view part);
int getPartNumBySuitId(std::string_view suit);
int getMaxStarById(std::string_view part);

/// Null for an unknown part or star, like the next one.
const SuitPartStarRow* getPriceByIdStar(std::string_view part, int star);
/// All that the part does at this star.
const std::vector<SuitEffectRow>* getConfigByIdStar(std::string_view part, int star);
/// What this star adds to the one below. The names are those of the effects: "def_p".
std::vector<SuitEffect> getEffectByIdStar(std::string_view part, int star);

}  // namespace suitPart

namespace suitStar {

int getSuitMaxStar(std::string_view suit);
/// All that the suit does at this star; null for an unknown suit or star.
const std::vector<SuitEffectRow>* getConfigByIdStar(std::string_view suit, int star);
/// The same line by line. The names are those of the buffs: "1_def_p".
std::vector<SuitEffect> getEffectByIdStar(std::string_view suit, int star);

}  // namespace suitStar
