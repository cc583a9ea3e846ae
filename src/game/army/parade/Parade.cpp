/*
 * Works out who stands on the parade ground, from plain data and without keeping any state.
 * squaresOf() groups the stock by kind, scales it to the ground and cuts it into squares;
 * firstTeamOf() pairs each hero of a formation with the kind that usualLeaders() gives it, or with
 * S4.
 */
#include "game/army/parade/Parade.h"

#include "base/Log.h"
#include "base/Text.h"
#include "game/army/SoldierTable.h"

#include <algorithm>

namespace parade {

namespace {

constexpr int squareSize = row * line, squareCount = square_row * square_line;

std::string kindOfHero(const std::string& hero) {
    for (const Leader& leader : usualLeaders())
        if (leader.hero == hero) return leader.kind;
    return "S4";
}

}  // namespace

std::optional<std::string> getSoldierFrom(const std::string& soldier_id) {
    const SoldierRow& config = soldier::getConfigById_Lv(soldier_id);
    if (config.soldier_id.empty()) return {};
    return text::of("S", int(config.type));
}

std::vector<Square> squaresOf(const std::map<std::string, SoldierDataStruct>& stock) {
    std::map<std::string, double> byKind;
    double total = 0;
    for (const auto& [id, record] : stock) {
        const auto kind = getSoldierFrom(id);
        if (!kind) {
            log::warn("无法确定士兵所属兵营 ", id);
            continue;
        }
        const int count = std::max(0, record.currentCanUseNum());
        byKind[*kind] += count;
        total += count;
    }
    std::vector<std::pair<std::string, double>> kinds(byKind.begin(), byKind.end());
    std::ranges::stable_sort(kinds, std::greater(), [](const auto& kind) { return kind.second; });

    constexpr double capacity = squareSize * squareCount;
    std::vector<Square> squares;
    for (const auto& [kind, count] : kinds) {
        // The ground holds 20 squares of 9, so 180 figures: of 360 soldiers, a kind of 270 gets
        // 135 figures in 15 squares.
        double left = total > capacity ? count * capacity / total : count;
        // Strictly greater, so that 18 becomes two full squares, without an empty one after them.
        for (; left > squareSize; left -= squareSize) squares.push_back({kind, squareSize});
        squares.push_back({kind, int(left)});
    }
    // The remainder of each kind takes a square of its own, which can push the number past 20; the
    // cut starts with the smallest kind.
    if (squares.size() > squareCount) squares.resize(squareCount);
    return squares;
}

std::vector<Leader> firstTeamOf(const FormationStore& store) {
    std::vector<Leader> team;
    for (const auto& [place, hero] : store.orderOf(formation::defaultPreset))
        team.push_back({hero, kindOfHero(hero)});
    return team;
}

std::vector<Leader> usualLeaders() {
    return {{"H6", "S4"}, {"H17", "S1"}, {"H27", "S2"}, {"H5", "S3"}, {"H11", "S4"}, {"H28", "S5"}};
}

}  // namespace parade
