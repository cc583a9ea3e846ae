#pragma once

#include "game/formation/FormationDraft.h"

#include <memory>
#include <vector>

/// Goes through the placed heroes of a draft and chooses their rows and soldiers. A soldier goes into the
/// draft at once; a row waits for the next soldier, the next hero or `apply`.
class SquadChoice {
public:
    /// Begins with `first` if he is placed, else with the hero on the lowest place. At least one is placed.
    SquadChoice(std::shared_ptr<FormationDraft> draft, const std::optional<std::string>& first);

    const HeroRecord& hero() const { return *draft_->find(hero_); }
    /// The one that is marked, applied or not.
    int row() const { return pendingRow_.value_or(hero().hero_pos); }
    /// All kinds of the barracks, also those with nobody left: the higher grade first, then the lower type.
    std::vector<std::string> soldiers() const;
    /// Whether training more soldiers would fill the squad.
    bool offersProduction() const;

    void switchTo(const std::string& hero);
    void selectRow(int row) { pendingRow_ = row; }
    /// The soldier whom the hero leads already is no choice.
    void pickSoldier(const std::string& soldier);
    void apply();

private:
    void recommend();

    std::shared_ptr<FormationDraft> draft_;
    std::string hero_;
    std::optional<int> pendingRow_;
};
