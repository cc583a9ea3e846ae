#pragma once

#include "base/Scope.h"
#include "game/lord/profile/ProfileRecords.h"

#include <functional>
#include <string>
#include <string_view>

/// Fetches the profiles of lords and keeps none of them.
namespace checkLordMgr {

/// A refusal is shown, and an answer without name, level or rating is logged; neither calls back.
void getInfo(const Scope& owner, const std::string& key, std::function<void(const LordProfile&)> answered);

/// What a lord's mounts give to one attribute.
struct MountBonus {
    double base = 0;   ///< from the normal mounts up to his grade
    double added = 0;  ///< from training, the special mounts and their stars
};
/// `attribute` is one of `add_propertys`, and `trained` its value there.
MountBonus bonusOf(const ProfileMount& mounts, std::string_view attribute, double trained);

}  // namespace checkLordMgr
