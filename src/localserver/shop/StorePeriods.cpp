#include "localserver/shop/StorePeriods.h"

#include "base/Text.h"
#include "localserver/state/Day.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <random>

namespace localserver {

namespace {

/// The seconds of "04:30:00" since midnight.
std::int64_t secondsOf(const std::string& time) {
    std::int64_t seconds = 0;
    for (const auto& part : text::split(time, ':')) seconds = 60 * seconds + Data(part).whole();
    return seconds;
}

}  // namespace

StorePeriod periodAt(double now, const Data& times) {
    const std::int64_t today = dayOf(now);
    const auto perDay = static_cast<std::int64_t>(times.size());
    std::int64_t begun = 0;
    for (const Data& time : times.values()) {
        const std::int64_t next = startOfDay(today) + secondsOf(time.text());
        if (now < double(next)) return {today * perDay + begun, next};
        ++begun;
    }
    return {today * perDay + begun, startOfDay(today + 1) + secondsOf(times[1].text())};
}

PeriodicStore::PeriodicStore(Caller& caller, const char* record, const Data& times)
    : caller_(caller), record_(more(caller, record)), period_(periodAt(caller.now, times)) {
    isNew_ = record_["period"].asWhole() != period_.number;
    record_.set("period", period_.number);
}

Data PeriodicStore::withNextChange() const {
    Data info = record_.clone();
    info.set("period", {});
    info.set("next_ref_time", period_.end);
    return info;
}

std::vector<Data> chooseGoods(std::vector<Data> candidates, std::size_t count, const StorePeriod& period,
                              std::int64_t refreshes) {
    std::minstd_rand random(static_cast<std::uint32_t>(1 + period.number * 97 + refreshes));
    random.discard(3);
    const std::size_t chosen = std::min(count, candidates.size());
    for (std::size_t i = 0; i < chosen; ++i)
        std::swap(candidates[i], candidates[i + random() % (candidates.size() - i)]);
    candidates.resize(chosen);
    return candidates;
}

}  // namespace localserver
