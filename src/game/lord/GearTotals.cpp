/*
 * Sums up the shares of gear effects by target and name, and gives the words and figures to show
 * them with.
 */
#include "game/lord/GearTotals.h"

#include "base/Text.h"

#include <cmath>

void addEffects(GearTotals& totals, const std::vector<GearEffect>& effects) {
    for (const GearEffect& row : effects)
        row.effect.each([&](std::string_view name, const Data& share) {
            // A name that is new to the target starts at 0.
            totals[row.target_f][std::string(name)] += share.number();
        });
}

Words nameOfEffect(int target, const std::string& effect) {
    return Words::key(text::of("buff_name_", target, "_", effect));
}

std::string percentWithDecimal(double share) {
    // The sign is written apart because whole division would lose it: -0.004 is -4 tenths, -4 / 10
    // is 0, and the text is "-0.4%".
    const auto tenths = std::llround(share * 1000);
    return text::of(tenths < 0 ? "-" : "", std::abs(tenths) / 10, ".", std::abs(tenths) % 10, "%");
}
