#pragma once

#include "base/Data.h"
#include "base/Registry.h"

#include <functional>
#include <string>

/// Whose turn it is when the basic info is handed out.
enum class LoginOrder {
    RedTips,
    ActionPower,
    Technology,
    Buildings,  ///< each feature looks for its own in `maincity.building_list`
    Wall,
    Guild,
    Heroes,
    KingTitle,
    Suits,
    Alchemy,
    Compensation,
    Talents,
    CityIncrease,
    CrossArena,
    World,
    Gate,
    Tracking,
    ActorInfo,  ///< the player object keeps its record; before, it is that of an earlier login or none
    SevenDayTips,
    Purchases,
};

struct LoginStepKind {
    LoginOrder order;
    std::function<void(const Data& info)> take;
};
using LoginSteps = Registry<LoginStepKind>;

/// Takes a feature's share of the basic info, which the server sends once after the login. Stands in a file
/// of the feature:
///
///     const LoginStep step{LoginOrder::Guild, "guild", [](const Data& info) { … info["group"] … }};
///
/// Steps of one order follow each other by name. All have run before the first module hears `onLogin`; one
/// that fails is logged, and the others still get their share.
struct LoginStep : LoginSteps::Entry {
    LoginStep(LoginOrder order, const std::string& name, std::function<void(const Data& info)> take)
        : Entry(name, {order, std::move(take)}) {}
};
