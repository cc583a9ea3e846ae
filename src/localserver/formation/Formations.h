#pragma once

#include "localserver/Actions.h"

#include <optional>
#include <string>
#include <vector>

namespace localserver {

/// A hero on his place, with his soldiers.
struct Squad {
    std::string hero, soldier;
    int place = 0;
    std::optional<int> hero_pos;  ///< his row; absent for the one that suits him
};
/// Ordered by place.
using LineUp = std::vector<Squad>;

/// The numbers of the formations that are no presets.
inline constexpr int defenceForm = 100, arenaForm = 200, expeditionForm = 400;
bool isPreset(std::int64_t form);

/// The formations of the player who asks, by their numbers. Each keeps where its heroes stand; their soldiers
/// and rows belong to the heroes, once for all presets and once for each other formation.
class Formations {
public:
    explicit Formations(Caller& caller) : caller_(caller) {}

    /// How many heroes may stand in it.
    std::size_t limitOf(std::optional<int> form) const;
    /// Reads a `form_json`, which maps places to `heroidu`, `soldier_id` and `hero_pos`. Nothing for a
    /// line-up that the player can't have.
    std::optional<LineUp> read(const std::string& form_json, std::optional<int> form) const;
    /// Empty for a formation that was never saved.
    LineUp stored(int form) const;
    /// His strongest heroes, each on the first free one of the places that suit him.
    LineUp strongest() const;
    /// Preset 1 moves the lord's power by the difference between the two line-ups.
    void keep(int form, const LineUp& lineUp);
    /// The soldiers and rows that have been chosen for it, by hero.
    Data heroesIn(int form) const;

private:
    Data heroes() const;
    Data choiceOf(const std::string& hero, std::optional<int> form, const char* field) const;
    std::int64_t powerOf(const LineUp& lineUp) const;

    Caller& caller_;
};

}  // namespace localserver
