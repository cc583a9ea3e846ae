/*
 * Keeps the counts of deeds in the account, once for ever and once for each recent day. Writing
 * goes through `countDeed`, which also drops old days; the questions look up the same keys and sum
 * nothing.
 */
#include "localserver/task/Deeds.h"

#include "base/Text.h"
#include "localserver/state/Day.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

/// Counts by deed under "ever", and the same for each day under "days".
Data deedsOf(const Caller& caller) { return mapAt(mapAt(caller.account->state, "more"), "deeds"); }

// The soldiers of kind "S1" go by "soldier:S1", those of all kinds by "soldier".
std::string keyOf(deed::Name deed, std::string_view subject) {
    return subject.empty() ? std::string(deed) : text::of(deed, ':', subject);
}

std::string keyOf(std::int64_t day) { return text::of("day", day); }

Data countsOfToday(const Caller& caller) {
    const std::int64_t today = dayOf(caller.now);
    const Data days = mapAt(deedsOf(caller), "days");
    if (const Data counts = days[keyOf(today)]) return counts;

    // The first deed of a day rebuilds the list: on day 100 it keeps the days 84 to 99 and adds an
    // entry for 100.
    Data kept = Data::map();
    for (std::int64_t day = today - rememberedDays; day < today; ++day)
        kept.set(keyOf(day), days[keyOf(day)]);
    deedsOf(caller).set("days", kept);
    return mapAt(kept, keyOf(today));
}

}  // namespace

// 20 soldiers "S1" add 20 to "soldier" and 20 to "soldier:S1", both under "ever" and under today.
// That is why a question without a subject needs no sum.
void countDeed(const Caller& caller, deed::Name deed, std::int64_t count, std::string_view subject) {
    for (Data counts : {mapAt(deedsOf(caller), "ever"), countsOfToday(caller)}) {
        const auto add = [&](std::string_view key) { counts.set(key, counts[key].whole() + count); };
        add(deed);
        if (!subject.empty()) add(keyOf(deed, subject));
    }
}

void countLogin(const Caller& caller) {
    if (deedsToday(caller, deed::login) == 0) countDeed(caller, deed::login);
}

std::int64_t deedsEver(const Caller& caller, deed::Name deed, std::string_view subject) {
    return deedsOf(caller)["ever"][keyOf(deed, subject)].whole();
}

std::int64_t deedsOn(const Caller& caller, std::int64_t day, deed::Name deed, std::string_view subject) {
    return deedsOf(caller)["days"][keyOf(day)][keyOf(deed, subject)].whole();
}

std::int64_t deedsToday(const Caller& caller, deed::Name deed, std::string_view subject) {
    return deedsOn(caller, dayOf(caller.now), deed, subject);
}

}  // namespace localserver
