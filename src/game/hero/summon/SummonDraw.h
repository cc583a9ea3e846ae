#pragma once

#include "base/Data.h"
#include "core/messages/Done.h"

#include <cstdint>
#include <string>
#include <vector>

/// One reward of a summon.
struct SummonCard {
    enum class Kind { Item, NewHero, OwnedHero };

    Kind kind = Kind::Item;
    std::string id;    ///< the item, the new hero, or the soul stone that an owned hero becomes
    std::string hero;  ///< empty for an item
    int num = 1;
    std::int64_t sword = 0;  ///< of a new hero
};

/// The cards of one summon. The server has given them all; the client books each as the player sees it. Those
/// that are not booked when the draw is destroyed are booked then, so closing a screen loses nothing.
class SummonDraw {
public:
    /// `reward` is the server's list or map of cards, from the answer that is being taken. Nothing is booked
    /// once `owner` has ended.
    SummonDraw(const Scope& owner, const Data& reward);

    /// In the order of their numbers.
    const std::vector<SummonCard>& cards() const { return cards_; }
    /// Puts a card into the bag or the hero list, unless it is there already.
    void book(std::size_t card) { bookings_.at(card) = {}; }

private:
    std::vector<SummonCard> cards_;
    std::vector<Done> bookings_;
};
