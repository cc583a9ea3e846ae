#pragma once

#include "localserver/buffs/Boosts.h"

#include <cstdint>
#include <string>

namespace localserver {

/// Until this time VIP runs.
inline double vipEndOf(const Account& account) { return account.state["vipView"]["vip_end"].number(); }

/// The VIP of the player who asks: his points raise the level, and its privileges hold while VIP runs.
class Vip {
public:
    explicit Vip(Caller& caller);

    std::int64_t level() const { return player_["vip_lv"].whole(); }
    bool isRunning() const;
    /// What the level gives now, by the names of "payment_vip_effect"; that of level 0 while VIP rests.
    double privilege(const char* name) const;
    /// What it gives also while VIP rests.
    double lastingPrivilege(const char* name) const;
    /// What the level adds to the player's buffs while VIP runs.
    Boost boost() const;

    /// A new level adds time and offers its gift.
    void addScore(std::int64_t points);
    void addTime(double seconds);
    /// Real money was paid for so many diamonds: each is a point, and VIP runs a day longer.
    void countPurchase(std::int64_t diamonds);
    /// Level, points and time left, added to an answer.
    Data standing(Data info = Data::map()) const;

    /// The first login of a day brings points, and time to a super-VIP. The day on which the account is made
    /// has had it.
    void prepareLogin();

    Data gifts() const;
    Data superVip() const;
    /// What the gift holds; nothing while it can't be taken.
    Data takeGift(const std::string& level);
    Data takeSuperReward(const std::string& level);

    Data record;  ///< `gifts` by level, `paid`, `rewards` by super-VIP level, `draws`, the `day` of login,
                  ///< and `since` when VIP runs

private:
    Data row(std::int64_t level) const;
    Data superRow(std::int64_t level) const;
    std::int64_t superLevel() const { return caller_.account->state["svip_lv"].whole(); }
    Data gift(std::int64_t level) const;

    Caller& caller_;
    Data player_;
};

}  // namespace localserver
