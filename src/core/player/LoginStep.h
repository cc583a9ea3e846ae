#pragma once

#include "base/Data.h"
#include "base/Registry.h"

#include <functional>
#include <string>

/// The order in which features read the basic info that the server sends after the login.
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
    ActorInfo,  ///< `User` stores the record "actorInfo"; earlier steps see an old one or none
    SevenDayTips,
    Purchases,
};

struct LoginStepKind {
    LoginOrder order;
    std::function<void(const Data& info)> take;
};
using LoginSteps = Registry<LoginStepKind>;

/// Reads a feature's part of the basic info, which the server sends once after the login. Define one in a
/// source file of the feature:
///
///     const LoginStep step{LoginOrder::Guild, "guild", [](const Data& info) { … info["group"] … }};
///
/// Steps of the same order run sorted by name, and all of them before the first module's `onLogin`. A step
/// that throws is logged, and the others still run.
struct LoginStep : LoginSteps::Entry {
    LoginStep(LoginOrder order, const std::string& name, std::function<void(const Data& info)> take)
        : Entry(name, {order, std::move(take)}) {}
};
