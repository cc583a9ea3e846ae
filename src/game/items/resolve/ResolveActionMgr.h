#pragma once

#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <map>
#include <string>

/// Breaks items down into their fixed reward, which the player knows as selling.
class ResolveActionMgr : public MgrBase {
public:
    /// Takes counts by item. The items leave the bag before `resolved` is called; the reward comes with the
    /// answer. A refusal is shown instead.
    void equipResolve(const std::map<std::string, int>& counts, std::function<void()> resolved);
};

inline constexpr Module<ResolveActionMgr> gResolveMgr;
