#pragma once

#include "game/lord/LordRecords.h"
#include "game/lord/mount/RideTable.h"

#include <optional>
#include <string>
#include <vector>

/// How far the lord is from having a mount.
enum class MountState { Owned, Next, Locked };

/// The rules of the mounts that the lord rides. Their record is that of `HLordFashionCommand`.
namespace riding {

/// The item that a lord's normal mounts advance for.
inline constexpr const char* advanceItem = "MT3";

/// Of a normal mount, when the lord has reached another grade.
MountState stateOfGrade(int grade, int reached);
MountState stateOf(const RideRow& ride, const LordMountDataStruct& mounts);

/// The rows of one `RideRow::Type`, by their grades.
std::vector<const RideRow*> ridesOf(int type);
int gradeOf(const RideRow& ride);
int topGrade();
/// "MT1_3" for grade 3.
std::string rideOfGrade(int grade);

/// What the server says, without what the table lacks: the log names it. A grade beyond the table is the
/// nearest.
LordMountDataStruct readMounts(LordMountDataStruct mounts);
bool isRiding(const LordMountDataStruct& mounts);

/// How many of the item the next grade costs.
int advanceCost(const LordMountDataStruct& mounts);
bool canAdvance(const LordMountDataStruct& mounts);
/// The shards that a special mount costs.
struct Shards {
    std::string item;
    int count = 0;
};
std::optional<Shards> shardsFor(const std::string& ride);
bool canPay(const Shards& shards);
/// Without any special mount only the first one counts.
bool canExchangeAny(const LordMountDataStruct& mounts);

/// What the normal mounts up to this grade do.
EffectTotals totalsOfGrade(int grade);
EffectTotals totalsOfSpecial(const LordMountDataStruct& mounts);

}  // namespace riding
