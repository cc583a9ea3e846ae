#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <string>
#include <vector>

namespace localserver {

/// The last fight against a world boss, by his number in the event. It lies under "bossFights" of the shared
/// state:
///
///     lv        the boss's level then
///     seconds   how long it took
///     harm      the damage of each lord, by uid
///     killer    who struck last; absent when the boss got away
///     handed    the boxes that guilds have handed out: by gid, then by item
class BossFight {
public:
    BossFight(Caller& caller, const Data& boss);

    /// A fight is over: it becomes the last one, and its lords find their rewards among their mails. The
    /// boxes that are left of the one before go out by mail, too.
    void end(const Data& fight);

    bool hasBeen() const { return fight_["harm"].size() > 0; }
    Data record() const { return fight_; }
    /// The lords and the guilds that took part, each with `rank` and `harm`, and `uid` or `gid`.
    std::vector<Data> lords() const;
    std::vector<Data> guilds() const;
    /// 0 for who took no part.
    std::int64_t rankOfGuild(const std::string& gid) const;

    /// What a guild may still hand out, by item.
    Data boxesOf(const std::string& gid) const;
    void handOut(const std::string& gid, const std::string& box);

private:
    /// The texts have `kind` in their keys.
    void mail(const std::string& uid, const char* kind, const Data& reward, const Data& rank = {}) const;
    void sendBoxesLeft() const;
    std::vector<Data> ranked(const char* id, const Data& harm) const;
    Data prizes(const Data& band) const;
    Data prizesOf(const char* table, std::int64_t rank) const;

    Caller& caller_;
    std::string boss_;
    Data all_, fight_;
};

}  // namespace localserver
