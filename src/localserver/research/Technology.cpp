// The institute. A level counts, and gives its buffs, from the start of its research.

#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <cmath>

namespace localserver {

namespace {

Data levels(const Caller& caller) { return caller.account->state["techView"]["tech"]; }

Answer unmetCondition() { return Answer::refusal("institute_skillPre"); }

void clearResearch(Data& building) {
    for (const char* field : {"tech_id", "tech_lv", "end_time"}) building.set(field, {});
}

/// The institute's record, without a research whose time is over; nothing when the city has no institute.
Data institute(Caller& caller) {
    for (Data building : City(caller).buildings().values()) {
        if (building["build_id"].text() != "B19") continue;
        if (building["end_time"].number() <= caller.now) clearResearch(building);
        return building;
    }
    return {};
}

/// The row of a technology's next level; nothing when there is none, or the player may not study it yet.
Data nextLevel(Caller& caller, const std::string& tech) {
    const Data rows = caller.world.tables.row("brannock_technology", "sourceData")[tech];
    const Data row = rows[std::to_string(levels(caller)[tech].whole() + 1)];
    for (const auto& [needed, lv] : row["need_tech"].entries())
        if (levels(caller)[needed].whole() < lv.whole()) return {};
    return row["up_need_buildlv"].whole() <= City(caller).levelOf("B19") ? row : Data();
}

double secondsOf(Caller& caller, const Data& row) {
    return row["need_time"].number() / (1 + buffShare(caller, "10_spd_technology", caller.now));
}

/// Gives the level of this row, and tells what it strengthens.
Answer raise(Caller& caller, Lord& lord, const std::string& tech, const Data& row, const Data& info) {
    levels(caller).set(tech, levels(caller)[tech].whole() + 1);
    const std::int64_t powerBefore = lord.record["sword"].whole();
    const Answer answer = lord.answerWithBuffs({}, row["buff_effect"], info);
    countDeed(caller, deed::researchPower, lord.record["sword"].whole() - powerBefore);
    return answer;
}

const Action all("GET_All_Technology_Data", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"tech", levels(caller).clone()}});
});

const Action study("Study_Technology", [](Caller& caller, const Data& fields) -> Answer {
    Data building = institute(caller);
    const std::string tech = fields["tech_id"].text();
    const std::int64_t lv = fields["tech_lv"].whole(1);
    const Data row = nextLevel(caller, tech);
    if (!building || lv != levels(caller)[tech].whole() + 1) return notAllowed();
    if (building["end_time"]) return Answer::refusal("institute_isBusy");
    if (!row) return unmetCondition();
    Lord lord(caller);
    if (!lord.goods.pay(row["need_res"])) return tooPoor();
    const double share = 1 - guildEffect(caller, GuildEffect::ResearchTime);
    const double end = std::floor(caller.now) + std::floor(secondsOf(caller, row) * share);
    building.set("tech_id", tech);
    building.set("tech_lv", lv);
    building.set("end_time", end);
    return raise(caller, lord, tech, row, Data::map({{"end_time", end}}));
});

/// Ends the running research, or gives the next level of another technology without one.
const Action atOnce("Immediately_Study_Technology", [](Caller& caller, const Data& fields) -> Answer {
    Data building = institute(caller);
    const std::string tech = fields["tech_id"].text();
    City city(caller);
    if (building["end_time"] && building["tech_id"].text() == tech) {
        if (!city.payForTime(building["end_time"].number() - city.now())) return tooFewDiamonds();
        clearResearch(building);
        return Data::map({{"money", city.money()}});
    }
    const Data row = nextLevel(caller, tech);
    if (!building) return notAllowed();
    if (!row) return unmetCondition();
    if (!city.payAtOnce(
            Data::map({{"need_time", secondsOf(caller, row)}, {"need_res", row["need_res"].clone()}})))
        return tooFewDiamonds();
    Lord lord(caller);
    return raise(caller, lord, tech, row, Data::map({{"money", city.money()}}));
});

}  // namespace

}  // namespace localserver
