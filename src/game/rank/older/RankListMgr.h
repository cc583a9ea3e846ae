#pragma once

#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <string>

/// Asks for the rankings of the older ranking window.
class RankListMgr : public MgrBase {
public:
    /// A refusal is shown, and the caller hears nothing.
    void getRankList(int type, int page, std::function<void(const Data& info)> received) const;
};

inline constexpr Module<RankListMgr> gRankListMgr;
