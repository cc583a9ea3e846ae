/*
 * Keeps a number per kind of soldier for its scale and one list of muted kinds, both in `gLocal`;
 * changing the list means reading it whole and writing it back.
 */
#include "game/gm/rules/StoredRules.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* mutedSoldiers = "SHIELD_TYPE";
constexpr LocalNumber tenthsOfSize{"SOLDIER_SCALE", 10};

}  // namespace

void setSoldierScale(std::string_view kind, double scale) {
    // Rounded to hundredths, then cut to tenths: 0.57 becomes 57, is stored as 5 and reads back as
    // 0.5.
    gLocal->set(tenthsOfSize, static_cast<int>(std::lround(scale * 100) / 10), kind);
}

double getSoldierScale(std::string_view kind) { return gLocal->get(tenthsOfSize, kind) / 10.0; }

void setShieldMusic(const std::string& kind) {
    Data kinds = gLocal->getData(mutedSoldiers);
    kinds.append(kind);
    gLocal->writeData(mutedSoldiers, kinds);
}

void removeShieldKey(const std::string& kind) {
    auto kinds = gLocal->getData(mutedSoldiers).values();
    // Takes out every copy, since adding doesn't look for duplicates.
    std::erase(kinds, Data(kind));
    gLocal->writeData(mutedSoldiers, Data::list(std::move(kinds)));
}

bool checkShieldKey(const std::string& kind) {
    const auto kinds = gLocal->getData(mutedSoldiers).values();
    return std::ranges::find(kinds, Data(kind)) != kinds.end();
}
