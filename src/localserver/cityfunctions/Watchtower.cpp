// Marches of other lords to the player. They bring nothing, take nothing, and are gone when they arrive.
// Their full records lie under "more"/"watchtower"; the tower's level decides how much of them the player
// sees.

#include "localserver/cityfunctions/Watchtower.h"

#include "base/Text.h"
#include "localserver/city/City.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace localserver {

namespace {

constexpr const char* tower = "B13";
constexpr int castle = 1;  ///< the kind of cell

/// Forgets those that have arrived.
Data warnings(Caller& caller) {
    Data coming = Data::list();
    for (const Data& warning : more(caller, "watchtower").values())
        if (warning["offensive"]["arrive_time"].number() > caller.now) coming.append(warning);
    caller.account->state["more"].set("watchtower", coming);
    return coming;
}

/// To one digit: 1840 becomes 2000.
std::int64_t estimate(std::int64_t count) {
    if (count <= 0) return 0;
    const double unit = std::pow(10, std::floor(std::log10(double(count))));
    return std::llround(std::round(double(count) / unit) * unit);
}

Data estimates(const Data& soldiers) {
    Data counts = Data::map();
    for (const auto& [id, count] : soldiers.entries()) counts.set(id, estimate(count.whole()));
    return counts;
}

/// "1" for "S1".
Data kindsOf(const Data& soldiers) {
    Data kinds = Data::list();
    for (const auto& [id, count] : soldiers.entries()) kinds.append(id.substr(1));
    return kinds;
}

Data idsAlone(const Data& heroes) {
    Data ids = Data::map();
    for (const auto& [id, hero] : heroes.entries()) ids.set(id, "");
    return ids;
}

Data revealed(const Data& march, std::int64_t level) {
    Data shown = Data::map();
    const auto show = [&](std::initializer_list<const char*> fields) {
        for (const char* field : fields) shown.set(field, march[field]);
    };
    const Data soldiers = march["soldier"], heroes = march["hero"];
    show({"name", "head", "img", "tp", "c_k", "c_x", "c_y"});
    if (level >= 2) show({"k", "x", "y", "arrive_time", "end_time"});
    if (level >= 3) {
        show({"g_name", "hero_num"});
        if (march.has("soldier_num")) shown.set("soldier_num_e", estimate(march["soldier_num"].whole()));
        shown.set("soldier_type", kindsOf(soldiers));
    }
    if (level >= 4) {
        show({"have_lord"});
        shown.set("soldier_info_e", estimates(soldiers));
        shown.set("hero", idsAlone(heroes));
    }
    if (level >= 5) show({"soldier_num", "soldier", "hero"});
    return shown.clone();
}

const Action view("GET_All_ObservationTower_Data", [](Caller& caller, const Data&) -> Answer {
    const std::int64_t level = City(caller).levelOf(tower);
    Data log = Data::list();
    for (const Data& warning : warnings(caller).values()) {
        Data told = warning.clone();
        told.set("offensive", revealed(warning["offensive"], level));
        log.append(told);
    }
    return Data::map({{"log", log}});
});

void tell(const Caller& caller, const Data& warning) {
    caller.push("Ack_Notice_ObservationTown",
                Data::map({{"type", warning["type"]}, {"time", warning["offensive"]["arrive_time"]}}));
}

/// The other lords never set out by themselves. Nor does any screen ask for it: this is for tests and for
/// trying the watchtower by hand. Enemies come from Gruff, and friends from Ysolde.
const Action march("DemandAction.march", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t type = fields["type"].whole(), seconds = countOf(fields["seconds"]);
    if (type < 1 || type > 6 || seconds == 0) return notAllowed();
    const Data state = caller.account->state, lord = lordRecordOf(caller, type <= 2 ? "u5" : "u2");
    const double now = std::floor(caller.now);
    const Data warning = Data::map(
        {{"type", type},
         {"time", now},
         {"marching_id", text::of("d", std::int64_t(now), "_", type)},
         {"offensive", Data::map({{"name", lord["name"]},
                                  {"head", lord["head"]},
                                  {"k", lord["k"]},
                                  {"x", lord["x"]},
                                  {"y", lord["y"]},
                                  {"tp", castle},
                                  {"c_k", state["k"]},
                                  {"c_x", state["x"]},
                                  {"c_y", state["y"]},
                                  {"arrive_time", now + double(seconds)},
                                  {"end_time", now + double(seconds)},
                                  {"have_lord", 2},
                                  {"hero_num", 1},
                                  {"hero", Data::map({{"H1", Data::map({{"lv", 8}, {"star", 2}})}})},
                                  {"soldier_num", 730},
                                  {"soldier", Data::map({{"S1", 480}, {"S3", 250}})}})}});
    warnings(caller).append(warning);
    tell(caller, warning);
    return Data::map();
});

}  // namespace

void tellWarnings(Caller& caller) {
    // The client shows a sign of the last one until its arrival.
    std::vector<Data> coming = warnings(caller).values();
    std::ranges::stable_sort(
        coming, {}, [](const Data& warning) { return warning["offensive"]["arrive_time"].number(); });
    for (const Data& warning : coming) tell(caller, warning);
}

}  // namespace localserver
