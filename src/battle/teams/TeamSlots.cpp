/*
 * Tracks a team in two ways: `soldiers_` and `hero_` hold who lives, `pos_` holds whom each slot
 * names. Slots count from 1, `pos_` from 0. `add`, `setIndex` and `swapRanks` place figures
 * through `reserve`, which also sets the figure's own `index`.
 */
#include "battle/teams/TeamSlots.h"

#include <algorithm>

namespace battle {

Figures TeamSlots::getAllAlive() const { return getAlive(false); }

Figures TeamSlots::getAlive(bool heroOnly) const {
    Figures figures;
    if (!heroOnly)
        for (BattleSoldier* soldier : soldiers_) figures.push_back(soldier);
    if (hero_) figures.push_back(hero_);
    return figures;
}

bool TeamSlots::checkCovering() const { return std::ranges::any_of(soldiers_, &BattleHuman::covering); }

Shape::Ranks TeamSlots::occupiedRanks() const {
    Shape::Ranks ranks{};
    // Goes by each figure's own `index`, so a slot that still names somebody who has moved on adds
    // no rank.
    for (const BattleHuman* figure : getAllAlive()) ranks[rankOf(figure->index) - 1] = true;
    return ranks;
}

void TeamSlots::add(BattleSoldier& soldier, int slot) {
    soldiers_.push_back(&soldier);
    reserve(soldier, slot);
}

void TeamSlots::add(BattleHero& hero, int slot) {
    hero_ = &hero;
    reserve(hero, slot);
}

void TeamSlots::remove(const BattleHuman& figure) {
    // `reserve` leaves a figure's old entry in place, so several slots may name it. All of them
    // are cleared.
    std::ranges::replace(pos_, &figure, nullptr);
    if (&figure == hero_) hero_ = nullptr;
    if (const auto found = std::ranges::find(soldiers_, &figure); found != soldiers_.end())
        soldiers_.removeAt(found - soldiers_.begin());
}

void TeamSlots::reserve(BattleHuman& figure, int slot) {
    pos_[slot - 1] = &figure;
    figure.index = slot;
}

void TeamSlots::setIndex(BattleHuman& figure, int slot) {
    reserve(figure, slot);
    figure.tell(event::SlotTaken{slot});
}

void TeamSlots::swapRanks(int rank, int otherRank) {
    for (int place = 1; place <= placesInRank; ++place) {
        // Both figures are read first, since the first `setIndex` overwrites `otherSlot`. Where
        // only one of the places is filled, its old slot goes on naming the figure.
        const int slot = slotAt(rank, place), otherSlot = slotAt(otherRank, place);
        BattleHuman *figure = at(slot), *other = at(otherSlot);
        if (figure) setIndex(*figure, otherSlot);
        if (other) setIndex(*other, slot);
    }
}

void TeamSlots::repair() {
    const auto namesSomebody = [](const BattleHuman* figure) { return figure != nullptr; };
    if (soldiers_.size() >= placesInRank && std::ranges::any_of(pos_, namesSomebody)) return;
    for (BattleSoldier* soldier : soldiers_) pos_[soldier->index - 1] = soldier;
}

}  // namespace battle
