#pragma once

#include "game/lord/equip/EquipTables.h"

#include <string>
#include <string_view>

struct Finished;

// Gems are items that go by kind and level: "GEM2_5". What they do is in the table `gems`.

namespace gem {

inline constexpr int kinds = 10;
inline constexpr int countedKinds = 9;  ///< sums and red tips leave the last kind out
inline constexpr int topLevel = 9;
inline constexpr int perCompose = 4;  ///< gems that make one of the next level
inline constexpr int sockets = 4;     ///< of the best pieces

inline constexpr int topForgingLevel = 10;
inline constexpr const char* forgingMaterial = "FS5";

/// "GEM2_5" for kind 2 and level 5.
std::string idOf(int kind, int level);

}  // namespace gem

/// The first effect above 0 in the order of the gem's row. Without one the value is 0 and the names are
/// empty.
GearEffectText getGemBonus(std::string_view gem);

struct GemSlotRow {
    int unlock_lv = 0;  ///< compare `getEquipQuailtyLv`
};
/// The sockets of a piece of equipment, 1 to 4.
extern const ConfigTable<GemSlotRow> gemSlots;

/// Special pieces have no open socket.
bool isSocketOpen(std::string_view equip, int socket);
/// The number of open sockets.
int getCanSetGemNum(std::string_view equip);
/// What a closed socket says: the quality level that a piece needs for it.
Finished describeClosedSocket(int socket);
