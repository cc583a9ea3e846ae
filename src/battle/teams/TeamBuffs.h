#pragma once

#include "battle/tables/Buffs.h"

namespace battle {

class BattleTeam;

/// The timed buffs that a team carries. The timer keeps their times, and calls `tick` and `end`.
///
/// A `heroOnly` buff keeps its hit points, its freeze and its bonuses to the hero; all else that it does
/// holds for the whole team.
class TeamBuffs {
public:
    /// How many running buffs do each thing, so that it holds until the last of them ends.
    struct Counters {
        int noMoving = 0, noAttacking = 0, noskill = 0;
        int noAction = 0;          ///< stone or ice
        int inbuff = 0;            ///< harmful buffs are refused
        int nonPh = 0, nonMh = 0;  ///< immune to normal strikes; to skills
        std::array<int, buffStates> buffState{};
    };

    explicit TeamBuffs(BattleTeam& team);

    /// Does nothing when the team is immune to the buff, or has as many of it as can stack.
    void addBuff(const BuffInfo& buff, bool heroOnly);
    void tick(const BuffInfo& buff, bool heroOnly) { handleBuff(buff, Call::Tick, heroOnly); }
    void end(const BuffInfo& buff, bool heroOnly);

    const Counters& counters() const { return counters_; }
    bool isSilenced() const { return counters_.noskill != 0; }
    bool isIn(BuffState state) const { return counters_.buffState[int(state)] > 0; }
    int getBuffStack(const BuffInfo& buff) const { return buffStack_[buff.kind]; }

private:
    /// Its value is what the call adds to the counters.
    enum class Call { Start = +1, Tick = 0, End = -1 };

    bool checkAddBuff(const BuffInfo& buff) const;
    void handleBuff(const BuffInfo& buff, Call call, bool heroOnly);
    void handleSilence(const BuffInfo& buff, Call call);
    void handleState(BuffState state, Call call, bool heroOnly);
    void handleEffect(const BuffEffect& effect, Call call, bool heroOnly);
    static void count(int& counter, Call call);

    BattleTeam& team_;
    Counters counters_;
    std::vector<int> buffStack_;  ///< by `BuffInfo::kind`
};

}  // namespace battle
