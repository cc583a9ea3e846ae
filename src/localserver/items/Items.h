#pragma once

#include "localserver/state/Goods.h"

#include <optional>
#include <string>

namespace localserver {

/// The values of `type` in the item table for which the server has a rule.
enum class ItemKind {
    Equipment = 5,  ///< of the lord; each piece has an id of its own
    MixedPack = 7,
    TrainingSpeedUp = 13,
    ResearchSpeedUp = 14,
    BuildingSpeedUp = 15,
    SpeedUp = 16,
    Blessing = 17,
    Mount = 19,  ///< stands in no bag
    GoldPack = 22,
    WoodPack = 23,
    StonePack = 24,
    IronPack = 25,
    FoodPack = 26,
    Oats = 43,  ///< bought by the royal stables
    FixedBox = 53,
    LuckyBox = 60,
    HeroBox = 69,
    MarchSpeedUp = 100,
    MarchRecall = 102,
    Energy = 134,
    CureSpeedUp = 148,
    FireSand = 149,
    WallSpeedUp = 150,
    TrapSpeedUp = 151,
};

/// Nothing for an item that the table lacks.
Data itemRow(Caller& caller, const std::string& item);
ItemKind kindOf(Caller& caller, const std::string& item);
/// What one item gives, such as the seconds of a speed-up; 0 without an effect.
double firstEffect(Caller& caller, const std::string& item);

inline Answer tooFewItems() { return Answer::refusal("msg_code_9"); }

/// What happens when the bag holds too few.
enum class Lacking { Refused, Bought };

/// Takes items out of the bag, and diamonds for those that are bought. With a refusal nothing is taken.
///
///     if (const auto refusal = spend(caller, goods, item, 1, Lacking::Bought)) return *refusal;
std::optional<Answer> spend(Caller& caller, Goods& goods, const std::string& item, std::int64_t count,
                            Lacking lacking);
/// Takes or buys one item for a command of the gate, which has no answer: the new counts are pushed, or why
/// it can't be paid.
bool spendAtGate(Caller& caller, const std::string& item);

}  // namespace localserver
