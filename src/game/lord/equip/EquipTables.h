#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Equipment goes by quality and position: "EQ3_2". "EQ7_1" to "EQ7_3" are special pieces.

struct EquipKind {
    int quality = 0;   ///< of a special piece: its number
    int position = 0;  ///< on the lord; special pieces share the seventh
};
/// "EQ3_2" has quality 3 and position 2.
EquipKind formatPosByEquipId(std::string_view equip);
bool isSpecialEquip(std::string_view equip);

// --- From a piece's row of the item table
/// The lord's level for wearing it.
int getNeedLordLv(std::string_view equip);
/// Its highest strengthening level.
int getLordLimitById(std::string_view equip);

/// What it takes to turn a piece into the next quality. The best quality and the special pieces have empty
/// rows.
struct EquipAdvanceRow {
    std::string advance_eq_id;  ///< what the piece becomes
    double consume_g = 0;       ///< gold
    int lord_lv = -1;
    Amounts<int> need_item;
};
extern const ConfigTable<EquipAdvanceRow> equipAdvances;

/// What it costs to strengthen a piece by one level.
struct StrengthenStep {
    double consume_g = 0;  ///< gold
    Amounts<int> need_item;
    int cool_time = 0;   ///< seconds that it adds to the forge's cool-down
    int time_limit = 0;  ///< a longer cool-down locks the forge
};
/// From `level` to the next one, for an ordinary or a special piece. Nothing past the end of its table.
std::optional<StrengthenStep> nextStrengthenStep(std::string_view equip, int level);
/// The same for any ordinary piece.
std::optional<StrengthenStep> nextStrengthenStep(int level);
/// What a strengthening level adds to an attribute of the piece, such as "attack"; 0 at level 0. An ordinary
/// piece gains the same in all its attributes.
double getStrengthenBonus(std::string_view equip, int level, std::string_view attribute = {});

/// A level to which gems are forged into a piece.
struct ForgingRow {
    double addition = 0;     ///< to what the piece's gems do
    double probability = 0;  ///< that the step to this level succeeds
    std::vector<std::pair<std::string, int>> demand;
};
extern const ConfigTable<ForgingRow> forgingLevels;

/// What a piece or a gem does to one kind of target: shares by the names of the effects. One that is empty
/// does nothing.
struct GearEffect {
    int target_f = 0;
    Data effect;
};
extern const ConfigTable<std::vector<GearEffect>> equipEffects;
extern const ConfigTable<GearEffect> gems;

struct GearEffectText {
    std::string name;  ///< a text key
    std::string buff;  ///< "10_spd_train"
    double value = 0;
    std::string percent() const;  ///< "5%"
};
/// Leaves out what does nothing.
std::vector<GearEffectText> textsOf(const GearEffect& effect);
std::vector<GearEffectText> getEquipEffect(std::string_view equip);

/// Shares summed up by their targets, then by the names of their effects.
using EffectTotals = std::map<int, std::map<std::string, double>>;
/// Leaves out effects that are empty.
void addTo(EffectTotals& totals, const GearEffect& effect);
/// "5%" or "2.5%"
std::string asPercent(double share);
/// "5.0%", always with one decimal.
std::string withOneDecimal(double share);

/// Which gem slots are open to the piece, to be compared with those of the table `gemSlots`.
int getEquipQuailtyLv(std::string_view equip);
