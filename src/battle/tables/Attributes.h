#pragma once

// The numbers that tables and battle records have in common. Their readers pass over names that no formula
// reads, and refuse a number beyond `largestNumber`.

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Data;
class Reading;

namespace battle {

inline constexpr double largestNumber = 1e12;
/// Refuses what is no number or lies beyond ±`largestNumber`.
bool readNumber(double& value, const Data& data, Reading& reading);

/// "p", "m" or any other text. `Other` strikes with `atk_p` and is met like magic.
enum class AttackType : std::uint8_t { Physical, Magic, Other };
bool readValue(AttackType& type, const Data& data, Reading& reading);

/// What flies when a figure strikes. An unknown text reads as `None`.
enum class Trajectory : std::uint8_t { None, Arrow, Magic, Effect, General };
bool readValue(Trajectory& kind, const Data& data, Reading& reading);

/// The attack parameter of a figure that has no row in `skill_atk_params`.
inline constexpr double defaultAtkParams = 100000;

/// What a figure fights with.
struct Attributes {
    AttackType atk_type = AttackType::Other;
    Trajectory tra = Trajectory::None;
    double lv = 1;
    double atk_p = 0, atk_m = 0, def_p = 0, def_m = 0;
    double hp = 0;
    std::optional<double> hp_max;
    double hp_rate = 0;  ///< the share of the maximum that `hp` stands for; 0 when not given
    double crit = 0, crit_r = 0, aegis = 0, aegis_r = 0, hit = 0, hit_r = 0;
    double spd_a = 0;  ///< seconds between two strikes
    double spd_m = 0;  ///< state steps for one cell
    double ran_h = 0;  ///< reach in cells
    double ran_v = 0;  ///< reach across the rows, which only screens show
    double range = 0;  ///< 1 melee, 2 ranged; a soldier has 0 unless the record gives it
    double anger = 0;  ///< with which a record lets a hero start
    double atk_params = defaultAtkParams;
    // --- Soldiers
    double type = 0;          ///< 1 footman, 2 bowman, 3 cavalryman, 4 magicman, 5 pikeman
    double dmgelse = 0;       ///< added to a hit on a soldier
    double dmgrate_hero = 0;  ///< multiplies a hit on a hero
    double dmghero = 0;       ///< no formula reads it

    /// By the name that JSON gives it; nothing for a name that is no number of a figure.
    std::optional<double> find(std::string_view name) const;
};
/// Overwrites what the data name and keeps the rest.
bool readValue(Attributes& attributes, const Data& data, Reading& reading);

/// Some attributes that replace those of a table row: the `property` of a team record.
class Property {
public:
    /// The record has the map, if only an empty one.
    bool isGiven() const { return isGiven_; }
    void applyTo(Attributes& attributes) const;
    /// Nothing when the map doesn't give that number.
    std::optional<double> find(double Attributes::*field) const;
    /// A hero's "sk1" to "sk4", "loop_1" or "loop_2": that of the map, else that of his row.
    const std::string& textOr(std::string_view name, const std::string& ofRow) const;

private:
    friend bool readValue(Property& property, const Data& data, Reading& reading);

    bool isGiven_ = false;
    std::vector<std::pair<double Attributes::*, double>> numbers_;
    std::vector<std::pair<std::string, std::string>> texts_;
    std::optional<double> hp_max_;
    std::optional<AttackType> atk_type_;
    std::optional<Trajectory> tra_;
};
bool readValue(Property& property, const Data& data, Reading& reading);

/// What buffs, passive skills, a record's `buff` and a lord add. In every formula absent is the same as 0.
struct Bonuses {
    double atk_p = 0, atk_m = 0, def_p = 0, def_m = 0;
    double crit = 0, crit_dmg = 0;
    double dmg = 0;                      ///< damage dealt
    double ph = 0, mh = 0;               ///< physical and magic damage taken
    double melee_dmg = 0, dist_dmg = 0;  ///< damage taken from attackers of `range` 1 and 2
    double vampire = 0;
    double spd_a = 0;  ///< lengthens the time between strikes
    double hp = 0;     ///< raises hit points once, when the bonus is given; no formula reads it

    using Field = std::pair<std::string_view, double Bonuses::*>;
    static const std::array<Field, 14> fields;
    /// Null for a name that no formula reads.
    static double Bonuses::*fieldOf(std::string_view name);
    Bonuses& operator+=(const Bonuses& other);
};
bool readValue(Bonuses& bonuses, const Data& data, Reading& reading);

/// How soldiers fare against each type of soldiers: "dmgAdd_1" to "dmgRdu_5".
struct Features {
    static constexpr int types = 5;
    std::array<double, types> dmgAdd{}, dmgRdu{};

    /// By the other soldier's `type`; 0 for one outside 1 to 5.
    double addAgainst(double type) const { return at(dmgAdd, type); }
    double reductionFrom(double type) const { return at(dmgRdu, type); }

private:
    static double at(const std::array<double, types>& shares, double type) {
        return type >= 1 && type <= types && type == int(type) ? shares[int(type) - 1] : 0;
    }
};
bool readValue(Features& features, const Data& data, Reading& reading);

}  // namespace battle
