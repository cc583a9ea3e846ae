// The personal points event. Every day brings the next period, which names the deeds that count. Who reaches
// a mark gets its reward by mail, and so does at the day's end who is ranked. Here all players are in the
// first band, and each is ranked among a hundred lords of whom nobody knows more than their points.

#include "localserver/activity/Points.h"

#include "localserver/Chores.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <array>

namespace localserver {

namespace {

/// What the sources of `personal_activity_task` count. Some have a rate for each subject of the deed, or for
/// each grade of soldiers and traps, others one for all.
struct Source {
    deed::Name deed;
    bool isByGrade = false;
};
constexpr std::array<Source, 7> sources{{{deed::soldiers, true},
                                         {deed::monsterSlain},
                                         {deed::monsterSlain},
                                         {deed::researchPower},
                                         {deed::buildingPower},
                                         {deed::gathered},
                                         {deed::trapBuilt, true}}};

double pointsFrom(const Caller& caller, std::int64_t day, std::int64_t number) {
    const Source& source = sources.at(number - 1);
    const Data rates = caller.world.tables.rows("personal_activity_task")[number]["score"];
    double points = 0;
    if (source.isByGrade) {
        for (const auto& [key, row] : caller.world.tables.rows("soldier").entries())
            if (row["lv"].whole() == 1)
                points += rates[row["grade"].text()].number() *
                          double(deedsOn(caller, day, source.deed, key.substr(0, key.find('_'))));
    } else {
        for (const auto& [subject, rate] : rates.entries())
            points +=
                rate.number() * double(deedsOn(caller, day, source.deed, rates.size() > 1 ? subject : ""));
    }
    return points;
}

constexpr std::int64_t band = 1;

Data periodsOf(const Caller& caller) { return caller.world.tables.rows("personal_activity_reward")[band]; }

Data eventOf(const Caller& caller, std::int64_t day) {
    const Data periods = periodsOf(caller);
    const std::int64_t number = day % static_cast<std::int64_t>(periods.size()) + 1;
    double points = 0;
    for (const Data& source : periods[number]["type_show"].values())
        points += pointsFrom(caller, day, source.whole());
    return Data::map({{"section", band},
                      {"rewardID", number},
                      {"scores", std::int64_t(points)},
                      {"endTime", startOfDay(day + 1)}});
}

/// `about` begins the keys of its texts, which name the phase or the place.
void sendReward(Caller& caller, const std::string& about, std::int64_t number, const Data& reward) {
    sendSystemMail(caller, {.from = "personal_activity_1",
                            .title = about + "_title",
                            .text = about + "_text",
                            .names = {number},
                            .reward = reward});
}

void rewardPhases(Caller& caller, Data record, std::int64_t day) {
    const Data event = eventOf(caller, day), period = periodsOf(caller)[event["rewardID"].whole()];
    for (std::int64_t phase = record["phase"].whole() + 1; const Data target = period["target"][phase];
         ++phase) {
        if (event["scores"].whole() < target.whole()) return;
        record.set("phase", phase);
        sendReward(caller, "points_mail", phase, period["reward_" + std::to_string(phase)]);
    }
}

void rewardRank(Caller& caller, std::int64_t day) {
    constexpr std::int64_t best = 400000;  // the second has half of it, the third a third …
    const std::int64_t points = eventOf(caller, day)["scores"].whole();
    if (points == 0) return;
    const std::int64_t place = (best + points - 1) / points;
    for (const Data& bracket : caller.world.tables.rows("personal_activity_rank")[band].values())
        if (place >= bracket["rank_max"].whole() && place <= bracket["rank_min"].whole())
            sendReward(caller, "points_rank_mail", place, bracket["reward"]);
}

const Action view("Single_Activity", [](Caller& caller, const Data&) -> Answer { return pointsOf(caller); });

const Sequel afterActions([](Caller& caller, Answer&) {
    const std::int64_t needed =
        caller.world.tables.row("f_funtion_unlock_mb", "PERSONAL_ACTIVITY")["lord_lv"].whole(1);
    if (caller.account->state["lord"]["lv"].whole() < needed) return;
    Data record = more(caller, "points");
    const std::int64_t today = dayOf(caller.now), last = record["day"].whole(today);
    if (last != today) {
        rewardPhases(caller, record, last);
        rewardRank(caller, last);
        record.set("phase", 0);
    }
    record.set("day", today);
    rewardPhases(caller, record, today);
});

}  // namespace

Data pointsOf(const Caller& caller) { return eventOf(caller, dayOf(caller.now)); }

}  // namespace localserver
