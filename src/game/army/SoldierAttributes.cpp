/*
 * Turns one soldier row into lines for the screens: its damage shares, its plain figures, or its
 * battle figures with a bonus beside each. The three functions don't call one another and keep no
 * state. The raised figures draw on most: the lord's bonus is chosen by the number in the
 * soldier's id, the technology by the row's type, and the `raised` table joins both to an
 * attribute key.
 */
#include "game/army/SoldierAttributes.h"

#include "core/language/LangManager.h"
#include "game/army/SoldierTable.h"
#include "game/lord/LordAttributes.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {

constexpr int soldierTypes = battle::Features::types;

/// An attribute that the lord raises, and the technology that raises it too, for the soldier types 1 to 5.
struct Raised {
    std::string_view key;
    double SoldierBonus::*byLord;
    const char* research[soldierTypes];
};
// A null marks a type that no technology raises in that attribute: here type 4 gets research on
// "atk_m" and the other four on "atk_p". A key missing from this table gets a bonus of 0 without
// any notice.
constexpr Raised raised[] = {
    {"atk_p", &SoldierBonus::atk_p, {"TC3", "TC9", "TC15", nullptr, "TC6"}},
    {"atk_m", &SoldierBonus::atk_m, {nullptr, nullptr, nullptr, "TC12", nullptr}},
    {"def_p", &SoldierBonus::def_p, {"TC33", "TC36", "TC45", "TC39", "TC42"}},
    {"def_m", &SoldierBonus::def_m, {"TC48", "TC51", "TC60", "TC54", "TC57"}},
    {"hp", &SoldierBonus::hp, {"TC63", "TC66", "TC75", "TC69", "TC72"}},
};

constexpr std::string_view languagesWithoutAtkType[] = {"hu", "es", "bg", "fr", "id"};

// The numbers run through the types again and again, so "S7" gives (7 - 1) % 5 = 1, the same entry
// as "S2". A missing "S", an unreadable number and a number below 1 all end in the exception,
// which keeps the index from going negative.
SoldierBonus lordBonusOf(const std::string& id) {
    const auto letter = id.find('S');
    const auto number = letter == id.npos ? 0 : text::toWhole(id.substr(letter + 1)).value_or(0);
    if (number < 1) throw std::invalid_argument("the soldier \"" + id + "\" has no number");
    return getLordToSoldierAttr()[(number - 1) % soldierTypes];
}

SoldierAttribute line(std::string name, double value) { return {std::move(name), Finished{text::of(value)}}; }

}  // namespace

std::vector<SoldierFeature> featuresOf(const SoldierRow& row) {
    std::vector<SoldierFeature> features;
    for (const auto& [name, shares] :
         {std::pair("dmgAdd_", row.feature.dmgAdd), {"dmgRdu_", row.feature.dmgRdu}})
        for (int type = 1; type <= soldierTypes; ++type)
            if (shares[type - 1] != 0) features.push_back({text::of(name, type), shares[type - 1]});
    return features;
}

std::vector<SoldierAttribute> basicAttributes(const SoldierRow& row) {
    const auto property = [&](const std::string& key) {
        return line("word_" + key, row.property.find(key).value_or(0));
    };
    return {property("atk_p"),
            property("def_p"),
            property("atk_m"),
            property("def_m"),
            property("hp"),
            line("strength", row.strength),
            property("spd_a"),
            property("ran_h"),
            line("word_march_time", row.speed),
            line("teleport_function_54", row.weight)};
}

std::vector<SoldierAttribute> raisedAttributes(
    const SoldierRow& row, const std::function<double(const std::string&)>& researchRate) {
    const SoldierBonus lord = lordBonusOf(row.soldier_id);
    const int type = static_cast<int>(row.type);
    // The lord adds a fixed amount, research a share of the base, and each is rounded down by
    // itself: 10.6 from the lord and a rate of 0.15 on a base of 50 give 10 + 7 = 17, not 18.
    const auto bonusOf = [&](const std::string& key, double base) {
        const auto way = std::ranges::find(raised, key, &Raised::key);
        if (way == std::end(raised)) return 0;
        // The range check guards the array, as the type comes straight from the row. Without a
        // technology `researchRate` isn't called and only the lord's part counts.
        const char* research = type >= 1 && type <= soldierTypes ? way->research[type - 1] : nullptr;
        const double rate = research ? researchRate(research) : 0;
        return int(std::floor(lord.*way->byLord) + std::floor(rate * base));
    };

    std::vector<SoldierAttribute> lines;
    // This line holds a text key as its value, not a number, and keeps the default bonus of 0.
    if (!std::ranges::count(languagesWithoutAtkType, gLanguage->getNowLang()))
        lines.push_back({"word_atk_type",
                         row.property.atk_type == battle::AttackType::Magic ? "word_atk_m" : "word_atk_p"});
    for (const std::string key : {"hp", "atk_p", "def_p", "atk_m", "def_m", "ran_h", "spd_a", "spd_m"}) {
        const double base = row.property.find(key).value_or(0);
        lines.push_back({"word_" + key, Finished{text::of(base)}, bonusOf(key, base)});
    }
    return lines;
}
