#pragma once

#include "base/Signal.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/hero/summon/SummonTables.h"
#include "net/http/GameNetwork.h"

#include <string>
#include <vector>

struct HuntCounts {
    double honor = 0;  ///< guild honour, with which draws are paid
    int today_num = 0, max = 0;
};
struct LotteryView {
    static constexpr auto action = "GroupAction.lotteryView";
    using Answer = HuntCounts;
    static Answer read(const Data& info);
};
struct Lottery {
    static constexpr auto action = "GroupAction.lottery";
    struct Answer {
        HuntCounts counts;
        int index = 0;  ///< the place on the wheel at which it stops, from 1
        Amounts<double> item_list;
    };
    static Answer read(const Data& info);
};

/// The guild's wheel, which members turn for guild honour a few times a day.
class TreasureHunt : public ModuleBase {
public:
    static const std::vector<LotteryEntry>& wheel();

    const HuntCounts& counts() const { return counts_; }
    Signal<> changed;
    /// What was won is in the bag by then.
    Signal<const Lottery::Answer&> drawn;

    void view();
    void draw();

    /// The seconds after each move of the light that goes round a wheel of so many places: seven times, and
    /// on to the place that has won.
    static std::vector<float> waits(int places, int won);

private:
    void take(const HuntCounts& counts);

    HuntCounts counts_;
};

inline constexpr Module<TreasureHunt> gTreasureHunt;
