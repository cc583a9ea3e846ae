#pragma once

#include "localserver/Actions.h"

#include <functional>

namespace localserver {

// What the client gets when it enters the game: a copy of the account, and what the areas add to it. Each
// area enters its own part, from a file of its own.

/// The order in which areas bring the account up to the present before it is copied. `KeptGame` is what this
/// build changes in a game that an older one has kept.
enum class CatchUpOrder {
    KeptGame,
    Marches,
    Hiding,
    Wall,
    Lord,
    Vip,
    LoginGifts,
    KingBoxes,
    Potions,
    Production,
    Guild,
};

///     const CatchUp beforeLogin{CatchUpOrder::Marches, moveMarches};
struct CatchUp {
    CatchUp(CatchUpOrder order, std::function<void(Caller&)> work);
};

/// Adds what doesn't stand in the account in the form that the client reads. Each part has keys of its own.
///
///     const LoginPart part([](Caller& caller, Data info) { info.set("week_accumulated", … ); });
struct LoginPart {
    explicit LoginPart(std::function<void(Caller&, Data info)> add);
};

void catchUp(Caller& caller);
void addLoginParts(Caller& caller, const Data& info);

}  // namespace localserver
