#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Equipment goes by quality and position: "EQ3_2". "EQ7_1" to "EQ7_3" are special pieces.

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

/// Which gem slots are open to the piece, to be compared with those of the table `gemSlots`.
int getEquipQuailtyLv(std::string_view equip);
bool isSpecialEquip(std::string_view equip);
