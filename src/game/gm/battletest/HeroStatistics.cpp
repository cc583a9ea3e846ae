/*
 * Turns the battle counts of the heroes into tab-separated text and back, and adds new battles to
 * them. All of it works in memory; reading and writing the file is left to the caller.
 */
#include "game/gm/battletest/HeroStatistics.h"

#include "base/Text.h"

#include <algorithm>
#include <vector>

namespace {

/// "H2" comes before "H10", and "CH1" before both.
std::pair<std::string, std::int64_t> orderOf(const std::string& hero) {
    // Without a digit the search gives npos, which min cuts to the length: the whole name becomes
    // the prefix and the number is 0.
    const std::size_t digits = std::min(hero.find_first_of("0123456789"), hero.size());
    return {hero.substr(0, digits), text::toWhole(hero.substr(digits)).value_or(0)};
}

}  // namespace

HeroStatistics HeroStatistics::read(std::string_view file) {
    HeroStatistics statistics;
    const std::vector<std::string> lines = text::split(file, '\n');
    statistics.num = text::toWhole(lines.front()).value_or(0);
    for (const std::string& line : lines) {
        const std::vector<std::string> fields = text::split(line, '\t');
        // The first line, with the number of battles, drops out here for having one field. The
        // header has four, but falls at the next test, as its words are no numbers.
        if (fields.size() != 4 || fields[0].empty()) continue;
        const auto atk = text::toWhole(fields[1]), def = text::toWhole(fields[2]),
                   num = text::toWhole(fields[3]);
        if (atk && def && num) statistics.heros[fields[0]] = {*atk, *def, *num};
    }
    return statistics;
}

std::string HeroStatistics::text() const {
    std::vector<std::string> ids;
    for (const auto& [hero, counts] : heros) ids.push_back(hero);
    // The map sorts by plain text, which would put "H10" before "H2".
    std::ranges::stable_sort(ids, {}, orderOf);
    std::string file = text::of(num, "\nID\t攻击\t防守\t总次数\n");
    for (const std::string& hero : ids) {
        const Counts& counts = heros.at(hero);
        file += text::of(hero, '\t', counts.atk, '\t', counts.def, '\t', counts.num, '\n');
    }
    return file;
}

void HeroStatistics::count(const Data& own, const Data& enemy) {
    ++num;
    const auto add = [this](const Data& camp, std::int64_t Counts::*side) {
        // Teams without a hero, such as a stage's bare soldiers, are passed over.
        for (const Data& team : camp.values())
            if (const std::string hero = team["heroid"].text(); !hero.empty()) {
                // A hero seen for the first time starts at zero. One with 3 attacks and 2 defences
                // who attacks again gets 4, 2 and a sum of 6; if he stands in both camps, both
                // sides count.
                Counts& counts = heros[hero];
                ++(counts.*side);
                counts.num = counts.atk + counts.def;
            }
    };
    add(own, &Counts::atk);
    add(enemy, &Counts::def);
}
