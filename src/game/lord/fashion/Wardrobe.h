#pragma once

#include "game/lord/fashion/FashionTables.h"

#include <vector>

/// What the wardrobe offers. Its prices are in diamonds; it knows no levels of pieces and no end of a sale.
namespace wardrobe {

struct Suit {
    int number = 0;
    std::vector<int> pieces;  ///< clothes, weapon and wings; 0 for one that the race lacks
};
/// By their numbers.
std::vector<Suit> getSuits(int race);

/// What the lord's pieces and his complete suits add. The usual targets are there even if nothing is.
EffectTotals getAllAttr();

/// The pieces that have a check mark.
class Choice {
public:
    /// Those of a suit that the lord wears.
    static Choice ofWorn();

    /// Chooses a piece in place of the one at its site, or gives it up. Returns whether it is chosen now.
    bool tap(int piece);
    bool has(int piece) const;
    /// In the order in which they were chosen.
    const std::vector<int>& pieces() const { return pieces_; }
    /// What those cost that the lord doesn't own.
    int countNeedDiamond() const;

private:
    std::vector<int> pieces_;
};

}  // namespace wardrobe
