/*
 * Turns the server's answers about guild technologies into records. Most types only list which key
 * fills which member, and the shared reader does the rest; the store and the donor ranking have a
 * read() of their own because they need a default, a sum or an order.
 */
#include "game/guild/technology/GuildTechnologyActions.h"

#include "core/ServerClock.h"

#include <algorithm>
#include <tuple>

// The server tells how many seconds remain, and the record keeps the moment itself, so it doesn't
// age: 600 left at server time 1000 becomes 1600. A missing item_list becomes an empty list.
Group_Store::Answer Group_Store::read(const Data& info) {
    return {info["item_list"] ? info["item_list"] : Data::list(),
            getServerTime() + info["last_time"].number(), info["honor_num"].number(),
            info["r_need_honor"].number(), info["rand_type"].text()};
}

template <>
Fields<GuildTech> fieldsOf() {
    return {{"id", &GuildTech::id, required}, {"lv", &GuildTech::lv}, {"exp", &GuildTech::exp}};
}
template <>
Fields<GuildTechView> fieldsOf() {
    using View = GuildTechView;
    return {{"baseScience", &View::baseScience},
            {"battleScience", &View::battleScience},
            {"advanceScience", &View::advanceScience},
            {"need_item", &View::need_item},
            {"honor", &View::honor},
            {"score", &View::score},
            {"group_score", &View::group_score},
            {"cool_time", &View::cool_time},
            {"cool_cd", &View::cool_cd},
            {"up_cool_time", &View::up_cool_time},
            {"up_tech_id", &View::up_tech_id}};
}
// The pointer leads into one of the three vectors, so donate() can change the experience in place.
// It is invalid once the view is replaced or a list grows.
GuildTech* GuildTechView::find(std::string_view id) {
    for (auto* science : {&baseScience, &battleScience, &advanceScience})
        for (GuildTech& tech : *science)
            if (tech.id == id) return &tech;
    return nullptr;
}

template <>
Fields<To_Donate::Answer> fieldsOf() {
    using Answer = To_Donate::Answer;
    return {{"need_item", &Answer::need_item}, {"honor", &Answer::honor},
            {"score", &Answer::score},         {"group_score", &Answer::group_score},
            {"cool_time", &Answer::cool_time}, {"tech_id", &Answer::tech_id},
            {"tech_exp", &Answer::tech_exp}};
}
template <>
Fields<Tech_Upgrade::Answer> fieldsOf() {
    using Answer = Tech_Upgrade::Answer;
    return {{"up_cool_time", &Answer::up_cool_time},
            {"up_tech_id", &Answer::up_tech_id},
            {"need_item", &Answer::need_item}};
}

template <>
Fields<GuildDonor> fieldsOf() {
    return {{"name", &GuildDonor::name}, {"num", &GuildDonor::num}};
}
GuildDonateRank::Answer GuildDonateRank::read(const Data& info) {
    auto donors = readServerRecords<GuildDonor>(info["rank"]);
    // The minus puts the largest gift first while names still rise, so two donors with 500 each
    // stand in order of name.
    std::ranges::sort(donors, {}, [](const GuildDonor& donor) { return std::tuple(-donor.num, donor.name); });
    return donors;
}
