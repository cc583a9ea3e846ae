// The personal points event. Every day brings the next period, which names the deeds that count. Who reaches
// a mark gets its reward by mail. Here all players are in the first band, and nobody is ranked.

#include "localserver/activity/Points.h"

#include "localserver/Chores.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <array>
#include <cmath>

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

double pointsFrom(const Caller& caller, std::int64_t number) {
    const Source& source = sources.at(number - 1);
    const Data rates = caller.world.tables.rows("personal_activity_task")[number]["score"];
    double points = 0;
    if (source.isByGrade) {
        for (const auto& [key, row] : caller.world.tables.rows("soldier").entries())
            if (row["lv"].whole() == 1)
                points += rates[row["grade"].text()].number() *
                          double(deedsToday(caller, source.deed, key.substr(0, key.find('_'))));
    } else {
        for (const auto& [subject, rate] : rates.entries())
            points +=
                rate.number() * double(deedsToday(caller, source.deed, rates.size() > 1 ? subject : ""));
    }
    return points;
}

constexpr std::int64_t band = 1;

Data periodsOf(const Caller& caller) { return caller.world.tables.rows("personal_activity_reward")[band]; }

void sendReward(Caller& caller, std::int64_t phase, const Data& reward) {
    const auto naming = [phase](const char* key) {
        return Data::map({{"key", key}, {"replace", Data::list({phase})}});
    };
    sendSystemMail(caller, Data::map({{"tp", 0},
                                      {"preview1", Data::map({{"key", "personal_activity_1"}})},
                                      {"preview2", naming("points_mail_title")},
                                      {"content", naming("points_mail_text")},
                                      {"reward", reward.clone()}}));
}

const Action view("Single_Activity", [](Caller& caller, const Data&) -> Answer { return pointsOf(caller); });

const Sequel afterActions([](Caller& caller, Answer&) {
    const std::int64_t needed =
        caller.world.tables.row("f_funtion_unlock_mb", "PERSONAL_ACTIVITY")["lord_lv"].whole(1);
    if (caller.account->state["lord"]["lv"].whole() < needed) return;
    Data record = more(caller, "points");
    if (isNewDay(caller, record)) record.set("phase", 0);
    const Data event = pointsOf(caller), period = periodsOf(caller)[event["rewardID"].whole()];
    for (std::int64_t phase = record["phase"].whole() + 1; const Data target = period["target"][phase];
         ++phase) {
        if (event["scores"].whole() < target.whole()) return;
        record.set("phase", phase);
        sendReward(caller, phase, period["reward_" + std::to_string(phase)]);
    }
});

}  // namespace

Data pointsOf(const Caller& caller) {
    const Data periods = periodsOf(caller);
    const std::int64_t number = dayOf(caller.now) % static_cast<std::int64_t>(periods.size()) + 1;
    double points = 0;
    for (const Data& source : periods[number]["type_show"].values())
        points += pointsFrom(caller, source.whole());
    return Data::map({{"section", band},
                      {"rewardID", number},
                      {"scores", std::floor(points)},
                      {"endTime", nextMidnight(caller.now)}});
}

}  // namespace localserver
