/*
 * Reads the guild's technology and donation tables and works out levels, stars and experience from
 * them. Two separate reckonings stand side by side: guildTechnology divides one bar per level by
 * common rates, while guildTechnologyExp has an explicit value for every star, by kind and level.
 * Levels and stars count from 1 and vectors from 0, hence the many steps of one.
 */
#include "game/guild/technology/GuildTechnologyTables.h"

#include "core/tables/ConfigTable.h"

#include <algorithm>
#include <numeric>

template <>
Fields<GuildTechLevelRow::Effect> fieldsOf() {
    return {{"type", &GuildTechLevelRow::Effect::type, required},
            {"number", &GuildTechLevelRow::Effect::number, required}};
}
template <>
Fields<GuildTechLevelRow> fieldsOf() {
    using Row = GuildTechLevelRow;
    return {{"type", &Row::type},
            {"effect", &Row::effect},
            {"need_star", &Row::need_star},
            {"cool_time", &Row::cool_time},
            {"exp_need", &Row::exp_need},
            {"icon", &Row::icon},
            {"open", &Row::open}};
}
template <>
Fields<GuildDonationRow::Reward> fieldsOf() {
    return {{"score", &GuildDonationRow::Reward::score}, {"honor", &GuildDonationRow::Reward::honor}};
}
template <>
Fields<GuildDonationRow> fieldsOf() {
    return {{"reward", &GuildDonationRow::reward, required}, {"need_star", &GuildDonationRow::need_star}};
}

namespace {

using Levels = std::vector<GuildTechLevelRow>;
const ConfigTable<Levels> technologies{"union_technology_effect"};
const ConfigTable<double> rates{"union_technology_exprate"};
// By kind, then level, then star: the value of star 2 at level 3 is [type][2][1].
const ConfigTable<std::vector<std::vector<double>>> experience{"union_technology_exp"};
const ConfigTable<GuildDonationRow> donations{"union_donation"};
const ConfigTable<double> donationRules{"union_donation_general"};

// A row holds what it takes to reach its level, so the bar at level 3 is in row 4. At the top
// level the last row serves again.
double barOf(std::string_view id, int lv) { return guildTechnology::getLastRow(id, lv + 1).exp_need; }

}  // namespace

int guildTechnology::getMaxLvById(std::string_view id) { return static_cast<int>(technologies[id].size()); }

const GuildTechLevelRow& guildTechnology::getRow(std::string_view id, int lv) {
    // Static, because callers get a reference that has to outlive the call.
    static const GuildTechLevelRow none;
    return lv >= 1 && lv <= getMaxLvById(id) ? technologies[id][static_cast<std::size_t>(lv - 1)] : none;
}
// Only the upper end is capped; a level below 1 still gives the empty row.
const GuildTechLevelRow& guildTechnology::getLastRow(std::string_view id, int lv) {
    return getRow(id, std::min(lv, getMaxLvById(id)));
}

double guildTechnology::getCurLvSumExp(std::string_view id, int lv) {
    double sum = 0;
    // One past the top is allowed, since the sum leaves out lv itself. With 10 levels, a lv of 15
    // becomes 11 and all 10 rows are added; a lv of 1 gives 0.
    lv = std::min(lv, getMaxLvById(id) + 1);
    for (int below = 1; below < lv; ++below) sum += getRow(id, below).exp_need;
    return sum;
}

/// The fifth star is the whole bar, whatever the rates add up to.
int guildTechnology::getCurStarNumByIdLvExp(std::string_view id, int lv, double exp) {
    if (exp >= barOf(id, lv)) return getStarNum();
    // Counts up to four stars, as the fifth is settled above. With rates of 0.2 and a bar of 1000,
    // 450 passes 200 and 400 but not 600, so it gives 2.
    int star = 0;
    while (star + 1 < getStarNum() && exp >= getSumExpByLvStar(id, lv, star + 1)) ++star;
    return star;
}
// Adds the shares of the stars up to this one and takes that part of the bar: rates of 0.1 and
// 0.15 with a bar of 2000 give 500 for star 2. Star 0 gives 0.
double guildTechnology::getSumExpByLvStar(std::string_view id, int lv, int star) {
    double share = 0;
    for (int one = 1; one <= star; ++one) share += rates[one];
    return share * barOf(id, lv);
}
double guildTechnology::getExpByLvStar(std::string_view id, int lv, int star) {
    // Star 0 gives the share of the first star. After the fifth no rate follows, so the whole bar
    // is returned.
    return star == getStarNum() ? barOf(id, lv) : rates[star + 1] * barOf(id, lv);
}

std::vector<double> guildTechnologyExp::getStars(int type, int lv) {
    const auto& levels = experience[type];
    return lv >= 1 && lv <= int(levels.size()) ? levels[static_cast<std::size_t>(lv - 1)]
                                               : std::vector<double>();
}
int guildTechnologyExp::getStarByLvExp(int type, int lv, double exp) {
    int star = 0;
    while (star < int(getStars(type, lv).size()) && getSumExpByLvStar(type, lv, star + 1) < exp) ++star;
    return star;
}
double guildTechnologyExp::getSumExpByLvStar(int type, int lv, int star) {
    // Sorted on a copy, so the smallest values are added first: from 300, 100 and 200, two stars
    // take 300. A star outside the list is clamped, and an unknown level gives 0.
    std::vector<double> stars = getStars(type, lv);
    std::ranges::sort(stars);
    return std::accumulate(stars.begin(), stars.begin() + std::clamp(star, 0, int(stars.size())), 0.0);
}
std::optional<double> guildTechnologyExp::getExpByLvStar(int type, int lv, int star) {
    const std::vector<double> stars = getStars(type, lv);
    return star >= 1 && star <= int(stars.size()) ? std::optional(stars[static_cast<std::size_t>(star - 1)])
                                                  : std::nullopt;
}
int guildTechnologyExp::getMaxLv(std::string_view id) {
    // The kind comes from the technology's first row. The last entry of the experience table isn't
    // counted as a level, so 11 entries give 10, and an empty table gives 0.
    return std::max(0, int(experience[guildTechnology::getRow(id, 1).type].size()) - 1);
}
// Unlike its namesake in guildTechnology, this includes lv itself: level 2 adds all the stars of
// levels 1 and 2. Levels beyond the table add nothing.
double guildTechnologyExp::getCurLvSumExp(int type, int lv) {
    double sum = 0;
    lv = std::min(lv, int(experience[type].size()));
    for (int level = 1; level <= lv; ++level) {
        const std::vector<double> stars = getStars(type, level);
        sum = std::accumulate(stars.begin(), stars.end(), sum);
    }
    return sum;
}

const GuildDonationRow& getGuildDonation(int type) { return donations[type]; }
double guildDonationRules::getTimeLimit() { return donationRules["time_limit"]; }
double guildDonationRules::getResCrit() { return donationRules["res_critrate"]; }
double guildDonationRules::getDiaCrit() { return donationRules["diamond_critrate"]; }
double guildDonationRules::getClearTimeRate() { return donationRules["remove_cool_coff"]; }
