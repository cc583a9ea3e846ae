/*
 * Turns the server's answers about a new server into typed records. The fieldsOf tables pair the
 * names of fields with members, and readServerRecord fills a record by them. NewServerView::read
 * sorts the entries into goals and race by their keys, and the seconds left that the server sends
 * become moments on its clock.
 */
#include "game/gifts/newserver/NewServerRecords.h"

#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/tables/ServerRecord.h"
#include "game/gifts/newserver/NewServerActions.h"

template <>
Fields<NewServerGoal> fieldsOf() {
    return {{"fn", &NewServerGoal::fn},
            {"condition", &NewServerGoal::condition},
            {"reward", &NewServerGoal::reward},
            {"num_limit", &NewServerGoal::num_limit}};
}
template <>
Fields<NewServerGoals> fieldsOf() {
    return {{"i", &NewServerGoals::i},
            {"list", &NewServerGoals::list},
            {"now", &NewServerGoals::now},
            {"chapter", &NewServerGoals::chapter},
            {"last_time", &NewServerGoals::last_time},
            {"server_time", &NewServerGoals::server_time},
            {"end_time", &NewServerGoals::end_time},
            {"HK_time", &NewServerGoals::HK_time}};
}
template <>
Fields<RaceGoal> fieldsOf() {
    return {{"fn", &RaceGoal::fn}, {"get", &RaceGoal::get}};
}
template <>
Fields<RaceGoals> fieldsOf() {
    return {{"list", &RaceGoals::list},
            {"last_time", &RaceGoals::last_time},
            {"close_time", &RaceGoals::close_time}};
}

template <>
Fields<ClaimNewServerGoal::Answer> fieldsOf() {
    return {{"item_list", &ClaimNewServerGoal::Answer::item_list}};
}

template <>
Fields<ActivateCode::Answer> fieldsOf() {
    return {{"item_list", &ActivateCode::Answer::item_list}};
}

NewServerGoals readNewServerGoals(const Data& record) {
    auto goals = readServerRecord<NewServerGoals>(record);
    // Only a time that was sent is shifted; otherwise last_time stays empty, which differs from an
    // end at the present moment.
    if (goals.last_time) *goals.last_time += getServerTime();
    return goals;
}

NewServerView NewServerView::read(const Data& info) {
    NewServerView view;
    for (const auto& [key, record] : info.entries()) {
        if (!record.isContainer()) continue;
        // The key alone decides: "lord_lv" goes to the goals, while "2" becomes entry 2 of the
        // race.
        const auto type = text::toWhole(key);
        if (!type) {
            view.goals.emplace(key, readNewServerGoals(record));
            continue;
        }
        // A reference into the map, so the shift below changes the stored record.
        RaceGoals& goals = view.race[int(*type)] = readServerRecord<RaceGoals>(record);
        for (double* time : {&goals.last_time, &goals.close_time}) *time += getServerTime();
    }
    return view;
}
