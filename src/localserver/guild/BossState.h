#pragma once

#include "localserver/guild/Guilds.h"

namespace localserver {

/// The boss of the guild of the player who asks. It lies in the guild's "boss", with the `end` of its stay
/// and the `damage` of each member by his uid; what a member has bought against it lies in his purse.
class BossState {
public:
    explicit BossState(Caller& caller);

    const Guilds& guilds() const { return guilds_; }
    bool isHere() const { return isHere(boss()); }
    double health() const { return boss()["boss_hp"].number(); }
    std::int64_t level() const { return boss()["now_level"].whole(1); }
    std::int64_t inspirations() const;
    std::int64_t highestLevel() const;
    /// As clients are told of it.
    Data told() const;
    /// Members by the damage that they have done, each with `uid`, `name` and `output_num`.
    std::vector<Data> ranking() const;

    void summon(std::int64_t level);
    /// True when it falls. Then, as when its time is over, the best ten find their reward among their mails.
    bool strike(const std::string& uid, double damage);
    /// Lets the lords of the start data strike, and ends the stay of a boss whose time is over.
    void catchUp();
    /// Tells the player when its health is another than he knows of, and when it is gone.
    void tellHealth();

private:
    Data boss() const { return guilds_.own()["boss"]; }
    bool isHere(const Data& boss) const;
    void rewardRanks();

    Caller& caller_;
    Guilds guilds_;
};

/// A rule of the guild's boss: a row of `union_barrier_general`.
Data bossRule(Caller& caller, const char* name);

}  // namespace localserver
