/*
 * Builds the wardrobe's offer from its own tables and asks the lord's LordDress what he owns and
 * wears. Suits are put together for one race, and the effects of owned pieces and complete suits
 * are added up by target. A Choice starts from what is worn, changes with each tap and prices
 * whatever is not yet owned. It changes nothing on the lord.
 */
#include "game/lord/fashion/Wardrobe.h"

#include "game/lord/UserLordMgr.h"

#include <algorithm>

namespace wardrobe {

namespace {

constexpr int suitTarget = 9;  ///< what suits add counts for the army as a whole

// Takes the first row that fits suit, site and race, and returns 0 if none does.
int pieceOf(int suit, int race, int site) {
    for (const auto& [id, row] : wardrobePieces) {
        const int piece = static_cast<int>(text::toWhole(id).value_or(0));
        if (row.suit_id == suit && row.site == site && fashion::raceOf(piece) == race) return piece;
    }
    return 0;
}

}  // namespace

std::vector<Suit> getSuits(int race) {
    std::vector<Suit> suits;
    for (const auto& [key, row] : wardrobeSuits) {
        if (!fashionSuits[key].if_mb_on) continue;  // its pieces would be taken off again
        Suit suit{.number = static_cast<int>(text::toWhole(key).value_or(0))};
        // This order fixes the places in Suit::pieces; a missing piece keeps its place as 0.
        for (const int site : {fashionSite::clothes, fashionSite::weapon, fashionSite::wing})
            suit.pieces.push_back(pieceOf(suit.number, race, site));
        suits.push_back(std::move(suit));
    }
    std::ranges::sort(suits, {}, &Suit::number);
    return suits;
}

EffectTotals getAllAttr() {
    // Seeded with empty entries, so that these targets are present without any effect.
    EffectTotals totals{{1, {}}, {2, {}}, {3, {}}, {4, {}}, {5, {}}, {suitTarget, {}}};
    const LordDress& dress = gLordMgr->fashion;
    for (const int piece : dress.owned())
        for (const GearEffect& effect : wardrobeEffects[fashion::typeOf(piece)]) addTo(totals, effect);
    for (const auto& [key, row] : wardrobeSuits)
        if (dress.bolHaveSuitFashion(static_cast<int>(text::toWhole(key).value_or(0))))
            addTo(totals, {suitTarget, row.effect});
    return totals;
}

Choice Choice::ofWorn() {
    const LordDress& dress = gLordMgr->fashion;
    Choice choice;
    // Pieces that belong to no suit of the wardrobe, as its table has it, are left out.
    for (const int piece :
         {dress.getLordFashionClothes(), dress.getLordFashionSword(), dress.getLordFashionWing()})
        if (wardrobePieces[piece].suit_id > 0) choice.pieces_.push_back(piece);
    return choice;
}

bool Choice::has(int piece) const { return std::ranges::find(pieces_, piece) != pieces_.end(); }

bool Choice::tap(int piece) {
    const bool wasChosen = has(piece);
    // Clears the site in either case. A second tap on a piece therefore leaves its site empty,
    // while another piece moves to the end of the order.
    std::erase_if(pieces_, [piece](int other) { return fashion::siteOf(other) == fashion::siteOf(piece); });
    if (!wasChosen) pieces_.push_back(piece);
    return !wasChosen;
}

int Choice::countNeedDiamond() const {
    int sum = 0;
    for (const int piece : pieces_)
        if (!gLordMgr->fashion.bolHaveLordFashion(piece)) sum += wardrobePieces[piece].price;
    return sum;
}

}  // namespace wardrobe
