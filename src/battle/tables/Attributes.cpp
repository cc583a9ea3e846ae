/*
 * Reads the numbers that tables and records share, and finds, replaces or adds them by name. Lists
 * of names with pointers to members drive this, so one entry serves both reading and lookup. A map
 * of attributes is first read into a `Property` and then applied, which changes only what the map
 * names. Unknown names are passed over, while a bad value under a known name makes the whole
 * reading fail.
 */
#include "battle/tables/Attributes.h"

#include "base/Record.h"

#include <algorithm>
#include <cmath>

namespace battle {
namespace {

/// All numbers of `Attributes` but `hp_max`, which may be absent.
constexpr std::pair<std::string_view, double Attributes::*> attributeFields[] = {
    {"lv", &Attributes::lv},
    {"atk_p", &Attributes::atk_p},
    {"atk_m", &Attributes::atk_m},
    {"def_p", &Attributes::def_p},
    {"def_m", &Attributes::def_m},
    {"hp", &Attributes::hp},
    {"hp_rate", &Attributes::hp_rate},
    {"crit", &Attributes::crit},
    {"crit_r", &Attributes::crit_r},
    {"aegis", &Attributes::aegis},
    {"aegis_r", &Attributes::aegis_r},
    {"hit", &Attributes::hit},
    {"hit_r", &Attributes::hit_r},
    {"spd_a", &Attributes::spd_a},
    {"spd_m", &Attributes::spd_m},
    {"ran_h", &Attributes::ran_h},
    {"ran_v", &Attributes::ran_v},
    {"range", &Attributes::range},
    {"anger", &Attributes::anger},
    {"atk_params", &Attributes::atk_params},
    {"type", &Attributes::type},
    {"dmgelse", &Attributes::dmgelse},
    {"dmgrate_hero", &Attributes::dmgrate_hero},
    {"dmghero", &Attributes::dmghero},
};

// Names whose values are kept as text. They have no member in `Attributes`, so `applyTo` leaves
// them out and `textOr` hands them out.
constexpr std::string_view heroTexts[] = {"sk1", "sk2", "sk3", "sk4", "loop_1", "loop_2"};

/// Null for a name that the list lacks.
template <class List>
auto fieldIn(const List& fields, std::string_view name) {
    // Serves both the plain array of attributes and the `std::array` of bonuses, hence the free
    // functions for searching and for the end.
    const auto found =
        std::ranges::find_if(fields, [name](const auto& field) { return field.first == name; });
    return found == std::end(fields) ? nullptr : found->second;
}

/// Calls `read` with the name and value of each entry of a map. False when one of the calls is.
template <class Read>
bool readEntries(const Data& data, Reading& reading, Read read) {
    if (!data.isContainer()) return reading.problem("not a map");
    bool isGood = true;
    data.each([&](std::string_view name, const Data& value) {
        const Reading::Step step(reading, name);
        // `read` stands first so that it runs even after an entry has failed. The other way round,
        // the first bad entry would keep the rest from being read and their problems from being
        // reported.
        isGood = read(name, value) && isGood;
    });
    return isGood;
}

}  // namespace

bool readNumber(double& value, const Data& data, Reading& reading) {
    double number = 0;
    if (!readValue(number, data, reading)) return false;
    // Written as a negation so that NaN, for which every comparison is false, is refused as well.
    // Exactly 1e12 still passes. `value` is set only after this check, so a refused number leaves
    // it as it was.
    if (!(std::abs(number) <= largestNumber)) return reading.problem("out of range");
    value = number;
    return true;
}

bool readValue(AttackType& type, const Data& data, Reading& reading) {
    std::string name;
    if (!readValue(name, data, reading)) return false;
    type = name == "p" ? AttackType::Physical : name == "m" ? AttackType::Magic : AttackType::Other;
    return true;
}

bool readValue(Trajectory& kind, const Data& data, Reading& reading) {
    constexpr std::pair<std::string_view, Trajectory> flying[] = {{"arrow", Trajectory::Arrow},
                                                                  {"magic", Trajectory::Magic},
                                                                  {"effect", Trajectory::Effect},
                                                                  {"general", Trajectory::General}};
    std::string name;
    if (!readValue(name, data, reading)) return false;
    // Reset first, so that an unknown text replaces an earlier kind instead of keeping it.
    kind = Trajectory::None;
    for (const auto& [known, meaning] : flying)
        if (name == known) kind = meaning;
    return true;
}

std::optional<double> Attributes::find(std::string_view name) const {
    // Kept out of the list because it is optional. Nothing can therefore mean an unknown name or a
    // maximum that was not given.
    if (name == "hp_max") return hp_max;
    const auto field = fieldIn(attributeFields, name);
    return field ? std::optional(this->*field) : std::nullopt;
}

bool readValue(Attributes& attributes, const Data& data, Reading& reading) {
    Property given;
    if (!readValue(given, data, reading)) return false;
    // Reached only when the whole map was good, so a failed reading leaves the attributes
    // untouched.
    given.applyTo(attributes);
    return true;
}

void Property::applyTo(Attributes& attributes) const {
    for (const auto& [field, value] : numbers_) attributes.*field = value;
    // Tests whether the maximum was given, not its value: a given 0 replaces the old one too.
    if (hp_max_) attributes.hp_max = hp_max_;
    if (atk_type_) attributes.atk_type = *atk_type_;
    if (tra_) attributes.tra = *tra_;
}

// Compares pointers to members, not names. `hp_max` can't be asked for here, as its member has
// another type.
std::optional<double> Property::find(double Attributes::*field) const {
    for (const auto& [given, value] : numbers_)
        if (given == field) return value;
    return {};
}

// Returns a reference into this property or to `ofRow` itself, so both must outlive the result and
// `ofRow` must not be a temporary. A text that the map gives as empty still wins over the row's.
const std::string& Property::textOr(std::string_view name, const std::string& ofRow) const {
    for (const auto& [given, text] : texts_)
        if (given == name) return text;
    return ofRow;
}

bool readValue(Property& property, const Data& data, Reading& reading) {
    property = {};
    // Set before any entry is read, so that an empty map counts as given.
    property.isGiven_ = true;
    return readEntries(data, reading, [&](std::string_view name, const Data& value) {
        // Here and below a place is made first and then read into. A failed reading can leave a
        // default value there, so the property must not be used after one.
        if (name == "atk_type") return readValue(property.atk_type_.emplace(), value, reading);
        if (name == "tra") return readValue(property.tra_.emplace(), value, reading);
        if (name == "hp_max") return readNumber(property.hp_max_.emplace(), value, reading);
        if (std::ranges::count(heroTexts, name) > 0)
            return readValue(property.texts_.emplace_back(name, "").second, value, reading);
        // One name has two meanings: a number for soldiers and a class for heroes. The class is
        // passed over, while a text that holds a number goes on to `readNumber`.
        const bool isHeroClass = name == "type" && value.isText() && !value.asNumber();  // "DPS"
        const auto field = fieldIn(attributeFields, name);
        if (!field || isHeroClass) return true;
        return readNumber(property.numbers_.emplace_back(field, 0).second, value, reading);
    });
}

// Must list each member of `Bonuses`: one left out would be neither read nor added by
// `operator+=`. A new member also changes the count, here and in the header.
const std::array<Bonuses::Field, 14> Bonuses::fields = {{
    {"atk_p", &Bonuses::atk_p},
    {"atk_m", &Bonuses::atk_m},
    {"def_p", &Bonuses::def_p},
    {"def_m", &Bonuses::def_m},
    {"crit", &Bonuses::crit},
    {"crit_dmg", &Bonuses::crit_dmg},
    {"dmg", &Bonuses::dmg},
    {"ph", &Bonuses::ph},
    {"mh", &Bonuses::mh},
    {"melee_dmg", &Bonuses::melee_dmg},
    {"dist_dmg", &Bonuses::dist_dmg},
    {"vampire", &Bonuses::vampire},
    {"spd_a", &Bonuses::spd_a},
    {"hp", &Bonuses::hp},
}};

double Bonuses::*Bonuses::fieldOf(std::string_view name) { return fieldIn(fields, name); }

Bonuses& Bonuses::operator+=(const Bonuses& other) {
    // Bonuses add up and don't multiply: 0.1 and 0.05 make 0.15.
    for (const auto& [name, field] : fields) this->*field += other.*field;
    return *this;
}

bool readValue(Bonuses& bonuses, const Data& data, Reading& reading) {
    return readEntries(data, reading, [&](std::string_view name, const Data& value) {
        const auto field = Bonuses::fieldOf(name);
        // Replaces the member that is named and does not add to it; the others keep their values.
        return !field || readNumber(bonuses.*field, value, reading);
    });
}

bool readValue(Features& features, const Data& data, Reading& reading) {
    return readEntries(data, reading, [&](std::string_view name, const Data& value) {
        // The last character is the type of soldier: "dmgAdd_3" gives 3, and what is left,
        // "dmgAdd_", picks the array, whose index is then 2. An empty name gives 0 and leaves at
        // the next check, before `remove_suffix`, which needs at least one character.
        const int type = name.empty() ? 0 : name.back() - '0';
        if (type < 1 || type > Features::types) return true;
        name.remove_suffix(1);
        if (name == "dmgAdd_") return readNumber(features.dmgAdd[type - 1], value, reading);
        if (name == "dmgRdu_") return readNumber(features.dmgRdu[type - 1], value, reading);
        return true;
    });
}

}  // namespace battle
