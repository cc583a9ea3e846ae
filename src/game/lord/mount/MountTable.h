#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "core/tables/EditionTable.h"
#include "game/lord/LordRecords.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A level of the mount that every lord trains.
struct NormalMountRow : LordBonus {
    std::string mount_id;  ///< "MT1_3"
    std::string next_id;   ///< none at the top
    bool if_mb_on = false;
    int exp_need = 0;  ///< of training, before it can advance
    int unlock_need_lordlv = 0;
    Amounts<int> advance;    ///< items for the next level
    Amounts<int> intensify;  ///< items for one training
};
/// By level.
extern const ConfigTable<NormalMountRow> normalMounts;

/// A mount that is bought with its own fragments.
struct SpecialMountRow : LordBonus {
    std::string mount_id;  ///< "MT2_501"
    bool if_mb_on = false;
    int unlock_need_prosperity = 0;    ///< the server's level
    Amounts<int> exchange;             ///< the fragment and how many
    std::string start_time, end_time;  ///< when it is offered; none: always
};
extern const EditionTable<SpecialMountRow> specialMounts;
/// The special mount whose pictures are in every package.
inline constexpr const char* NORMAL_MOUNT = "MT2_501";

namespace mount {

/// An item and its count.
using Price = std::pair<std::string, int>;

/// 2 for a special mount that is offered now or owned, otherwise 1.
int getTypeById(std::string_view id);
/// The mount is in one of the two lists below.
bool checkMountOpen(std::string_view id);

// --- Normal mounts. A level that is switched off counts as unknown; an unknown one gives nothing, "" or 0.
struct NormalMount {
    int lv = 0;
    const NormalMountRow* row = nullptr;
};
/// Ascending, like the next one.
std::vector<NormalMount> getAllNormalMount();
/// Those up to this level.
std::vector<NormalMount> getUnlockNormalMountByLv(int lv);
std::string getFirstMount();
/// The highest one up to this level.
std::string getMaxMount(int lv);

std::optional<int> getNormalMountLvMountId(std::string_view id);
std::string getNormalMountNextLvMountId(std::string_view id);
const LordBonus& getNormalMountAttrById(std::string_view id);
std::string getNormalMountIdByLv(int lv);
std::string getNormalMountNextLvMountIdByLv(int lv);
int getNormalMountExpNeed(int lv);
int getNormalMountLordLvNeed(int lv);
std::optional<Price> getNormalMountAdvance(int lv);
std::optional<Price> getNormalMountIntensify(int lv);

// --- Special mounts. Their attributes, times and server level are read from `specialMounts`.
/// Those that are offered now or owned, by their numbers.
std::vector<const SpecialMountRow*> getAllSpecialMount();
std::optional<Price> getSpecialMountExchangeById(std::string_view id);
/// The special mount that an item buys, switched on or not; empty for other items.
std::string getSpecialMountExchangeByResId(std::string_view item);

// --- Their stars, 1 to 5. The server's records hold the star plus 1.
/// What the mount adds beside its own attributes; it includes the lower stars.
const LordBonus& getAttrByIdLv(std::string_view id, int star);
/// The price of reaching this star.
std::optional<Price> getRisingStarConsume(std::string_view id, int star);

}  // namespace mount
