#include "localserver/city/Production.h"

#include "localserver/buffs/LastingBuffs.h"
#include "localserver/city/City.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/vip/Vip.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace localserver {

namespace {

double guildShare(Caller& caller, const std::string& code) {
    static const std::map<std::string, GuildEffect> effects{{"W", GuildEffect::Wood},
                                                            {"R", GuildEffect::Food},
                                                            {"G", GuildEffect::Gold},
                                                            {"I", GuildEffect::Iron},
                                                            {"S", GuildEffect::Stone}};
    const auto effect = effects.find(code);
    return effect == effects.end() ? 0 : guildEffect(caller, effect->second);
}

/// "RESG_W1" is for wood; a blessing is for all.
bool isFor(const Boost& boost, const std::string& code) {
    constexpr std::string_view ofOne = "RESG_";
    return boost.effect["p_speed"].number() > 0 &&
           (!boost.item.starts_with(ofOne) || boost.item.substr(ofOne.size(), 1) == code);
}

}  // namespace

Production::Production(Caller& caller, const Data& level)
    : now_(std::floor(caller.now)), speed_(level["p_speed"].number()), limit_(level["h_limit"].number()) {
    const std::string code = level["p_target"].text();
    research_ = speed_ * (lastingShare(caller, "20_p_speed") + Vip(caller).buff(code + "_yield"));
    room_ = limit_ * lastingShare(caller, "20_h_limit");
    guild_ = guildShare(caller, code);
    for (const Boost& boost : boostsOf(caller))
        if (isFor(boost, code)) boosts_.push_back(boost);
}

double Production::speed() const {
    return speed_ + research_ + guild_ + additions()["buff"]["p_speed"].number();
}

double Production::limit() const { return limit_ + additions()["buff"]["h_limit"].number(); }

double Production::madeSince(double start) const {
    double made = (speed_ + research_ + guild_) * std::max(0.0, now_ - start);
    for (const Boost& boost : boosts_) {
        const double seconds = std::min(now_, boost.end) - std::max(start, boost.start);
        made += speed_ * boost.effect["p_speed"].number() * std::max(0.0, seconds);
    }
    return std::min(made, limit());
}

/// The client knows one buff for each building: of several, the times at which all of them run.
Data Production::additions() const {
    double start = 0, end = 0, speed = 0, room = room_;
    for (const Boost& boost : boosts_) {
        if (!boost.runs(now_)) continue;
        start = std::max(start, boost.start);
        end = end > 0 ? std::min(end, boost.end) : boost.end;
        speed += speed_ * boost.effect["p_speed"].number();
        room += limit_ * boost.effect["h_limit"].number();
    }
    Data buff = Data::map({{"start_time", start}, {"p_speed", speed}, {"h_limit", room}});
    if (end > 0) buff.set("end_time", end);
    return Data::map(
        {{"tech", Data::map({{"p_speed", research_}, {"p_speed_union", guild_}})}, {"buff", buff}});
}

void noteProduction(Caller& caller) {
    const City city(caller);
    for (auto [slot, building] : city.buildings().entries()) {
        const Data level = city.row(building["build_id"].text(), city.level(slot))["effect"];
        if (level["p_target"]) building.set("effect", Production(caller, level).additions());
    }
}

}  // namespace localserver
