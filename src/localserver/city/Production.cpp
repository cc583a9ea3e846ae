/*
 * Works out what a producer yields a second and can hold, from its level's figures plus research,
 * guild and timed boosts. The constructor gathers these parts once, as of the whole second of the
 * request, and the other methods combine them without changing them. noteProduction stores the
 * resulting additions in the producers' records and is also registered as a catch-up for the
 * login.
 */
#include "localserver/city/Production.h"

#include "base/Text.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/city/City.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/login/LoginPart.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>

namespace localserver {

namespace {

// The result is an amount a second and is added as it is, while research and boosts are shares of
// the table's speed. A code outside the map gives 0.
double guildShare(Caller& caller, const std::string& code) {
    static const std::map<std::string, GuildEffect> effects{{"W", GuildEffect::Wood},
                                                            {"R", GuildEffect::Food},
                                                            {"G", GuildEffect::Gold},
                                                            {"I", GuildEffect::Iron},
                                                            {"S", GuildEffect::Stone}};
    const auto effect = effects.find(code);
    return effect == effects.end() ? 0 : guildEffect(caller, effect->second);
}

const CatchUp beforeLogin{CatchUpOrder::Production, noteProduction};

}  // namespace

Production::Production(Caller& caller, const Data& level)
    : now_(std::floor(caller.now)), speed_(level["p_speed"].number()), limit_(level["h_limit"].number()) {
    const std::string code = level["p_target"].text();
    research_ = speed_ * lastingBuff(caller, "20_p_speed");
    guild_ = guildShare(caller, code);
    room_ = limit_ * lastingBuff(caller, "20_h_limit");
    for (const Boost& boost : boostsOf(caller)) {
        const double share =
            boost.effect["20_p_speed"].number() + boost.effect[text::of("10_", code, "_yield")].number();
        if (share <= 0) continue;
        boosts_.push_back({speed_ * share, boost.start, boost.end});
        // A boost that is over stays in the list, since a harvest may reach back into its time,
        // but the present speed and room leave it out.
        if (!boost.runs(now_)) continue;
        boosted_ += speed_ * share;
        room_ += limit_ * boost.effect["20_h_limit"].number();
    }
}

double Production::speed() const { return speed_ + research_ + guild_ + boosted_; }

double Production::limit() const { return limit_ + room_; }

// A boost counts for the overlap of its period with the time from start to now. At 2 a second from
// 100 to 200, with start 150 and now 300, that is 50 seconds and 100 made. Without an overlap the
// difference is negative and becomes 0.
double Production::boostedSince(double start) const {
    double made = 0;
    for (const auto& [speed, begun, end] : boosts_)
        made += speed * std::max(0.0, std::min(now_, end) - std::max(start, begun));
    return made;
}

double Production::madeSince(double start) const {
    const double steady = (speed_ + research_ + guild_) * std::max(0.0, now_ - start);
    return std::min(steady + boostedSince(start), limit());
}

/// The client adds the research's speed since the last harvest, and that of one buff while it runs. So what
/// all boosts have brought on average counts as research, and the buff turns that into what they bring from
/// now on, until the first of them ends.
Data Production::additions(double lastHarvest) const {
    // If a boost of 10 a second ran for 50 of the last 100 seconds, the average is 5. Research
    // gets 5 more and the buff 10 - 5 = 5, which makes 500 so far and 10 a second from now on.
    // Right after a harvest there is no time to divide by.
    const double since = now_ - lastHarvest, average = since > 0 ? boostedSince(lastHarvest) / since : 0;
    Data buff = Data::map({{"start_time", now_}, {"p_speed", boosted_ - average}, {"h_limit", room_}});
    double end = std::numeric_limits<double>::max();
    for (const auto& boost : boosts_)
        if (boost.end > now_) end = std::min(end, boost.end);
    if (boosted_ > 0) buff.set("end_time", end);
    return Data::map(
        {{"tech", Data::map({{"p_speed", research_ + average}, {"p_speed_union", guild_}})}, {"buff", buff}});
}

void noteProduction(Caller& caller) {
    City city(caller);
    city.restProducers();
    for (auto [slot, building] : city.buildings().entries()) {
        const Data level = city.row(building["build_id"].text(), city.level(slot))["effect"];
        if (level["p_target"])
            building.set("effect", Production(caller, level).additions(building["start_time"].number()));
    }
}

}  // namespace localserver
