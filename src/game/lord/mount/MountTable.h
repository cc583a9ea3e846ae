#pragma once

#include "core/tables/ConfigTable.h"
#include "game/lord/LordRecords.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>

/// A level of the mount that every lord trains.
struct NormalMountRow : LordBonus {
    std::string mount_id;  ///< "MT1_3"
    std::string next_id;   ///< none at the top
    bool if_mb_on = false;
    int exp_need = 0;
    int unlock_need_lordlv = 0;
    std::vector<std::pair<std::string, int>> advance;    ///< items for the next level
    std::vector<std::pair<std::string, int>> intensify;  ///< items for one training
};
extern const ConfigTable<NormalMountRow> normalMounts;

/// A mount that is bought with its own fragments.
struct SpecialMountRow : LordBonus {
    std::string mount_id;  ///< "MT2_501"
    bool if_mb_on = false;
    int unlock_need_prosperity = 0;                     ///< of the server
    std::vector<std::pair<std::string, int>> exchange;  ///< the fragment and how many
    std::string start_time, end_time;                   ///< when it is offered; none: always
};
extern const ConfigTable<SpecialMountRow> specialMounts;
/// The special mount whose pictures are in every package.
inline constexpr const char* NORMAL_MOUNT = "MT2_501";

namespace mount {

/// 2 for a special mount that is offered now or owned, otherwise 1.
int getTypeById(std::string_view id);
/// Nothing for a mount that is no normal one.
std::optional<int> getNormalMountLvMountId(std::string_view id);
const LordBonus& getNormalMountAttrById(std::string_view id);
/// The special mount that an item buys; nothing for other items.
std::string getSpecialMountExchangeByResId(std::string_view item);

}  // namespace mount
