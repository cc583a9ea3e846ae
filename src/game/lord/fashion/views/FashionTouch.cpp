/*
 * Gathers what both tabs do alike: finding a suit's pieces, telling a tap on a cell from a hold,
 * and opening the view of an item's sources. Ownership and level are read from gLordMgr when the
 * tip opens, so it shows the state of that moment.
 */
#include "game/lord/fashion/views/FashionTouch.h"

#include "game/items/ItemAccessMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/fashion/views/FashionPieceCell.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/Hold.h"

std::vector<int> piecesOfSuit(int suit) {
    std::vector<int> pieces;
    // Each site adds an entry whatever the lookup gives, which keeps the order that the numbered
    // places of a suit cell count on.
    for (const int site : {fashionSite::weapon, fashionSite::clothes, fashionSite::wing})
        pieces.push_back(fashion::getSuitFashion(suit, gLordMgr->fashion.getLordFashionIndex(), site));
    return pieces;
}

void onFashionTouch(FashionPieceCell& cell, float hold, std::function<void()> tapped) {
    const auto explain = [&cell](int count) {
        // Later counts of the same hold are passed over, so a long touch opens the tip once.
        if (count > 1) return;
        const LordDress& dress = gLordMgr->fashion;
        const int piece = cell.piece();
        gTips->show(
            {.data = FashionTips{.fashion_id = piece,
                                 .fashion_activaition = dress.bolHaveSuitFashion(fashions[piece].suit_id),
                                 .fashion_streng = dress.getFashionStrengById(piece)},
             .obj = cell});
    };
    onClick(cell, std::move(tapped), explain, hold);
}

void openSourceOf(const std::string& item, int piece) {
    gLordMgr->openView(
        ItemAccess{.item = item, .asker = text::of(piece), .typeId = ACCESS_WAY::lordFashionStreng});
}
