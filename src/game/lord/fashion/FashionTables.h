#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/EditionTable.h"
#include "game/lord/LordRecords.h"
#include "game/lord/equip/EquipTables.h"

#include <string>
#include <utility>
#include <vector>

/// Where a piece is worn.
namespace fashionSite {
inline constexpr int weapon = 7, clothes = 8, wing = 9;
}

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
extern const EditionTable<FashionRow> fashions;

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
extern const EditionTable<FashionSuitRow> fashionSuits;

namespace fashion {

/// What a lord of this race wears at a site when he has chosen nothing: 2001, 2101 or 2201 for race 2.
int defaultPiece(int race, int site);

// --- What the number of a piece tells
inline int raceOf(int piece) { return piece / 1000; }
int siteOf(int piece);
inline bool isDefault(int piece) { return piece == defaultPiece(raceOf(piece), siteOf(piece)); }
/// Its pictures come with the game's first package, unlike those of all others that are no default.
inline bool isInFirstPackage(int piece) { return piece % 1000 == 202; }
/// "102" for 2102: what all races have alike.
std::string typeOf(int piece);
/// The picture of a piece. All races share those of wings.
std::string iconOf(int piece);

/// The pieces of a suit, of all races.
std::vector<int> getSuitAllFashion(int suit);
/// The suit's piece for one race and site; 0 when there is none.
int getSuitFashion(int suit, int race, int site);

// --- The suits that this edition has switched on, ascending
std::vector<int> getSuits();
std::vector<int> getNormalSuits();  ///< not limited
std::vector<int> getSpecialSuit();  ///< limited
/// The normal suit at this place, counted from 1; `place` - 1 when there are fewer.
int getNextNormalSuit(int place);

}  // namespace fashion

// --- The same pieces and suits as the wardrobe and the lord's figure read them, alike in all editions

struct WardrobePieceRow {
    int suit_id = 0;  ///< 0: of no suit
    int site = 0;
    int price = 0;  ///< diamonds
};
extern const ConfigTable<WardrobePieceRow> wardrobePieces;
/// By a piece's id without its race: "002".
extern const ConfigTable<std::vector<GearEffect>> wardrobeEffects;

struct WardrobeSuitRow : GearEffect {
    std::string name;  ///< a text key that ends in the suit's number
};
extern const ConfigTable<WardrobeSuitRow> wardrobeSuits;
