/*
 * Holds one chosen piece for each site, apart from what the lord really wears, so that trying on
 * changes nothing in his dress. The constructor copies his dress, tap() changes the copy and
 * signals it, and canSave() and toSave() compare and list it for saving. The piece to be
 * strengthened is a separate choice with its own signal.
 */
#include "game/lord/fashion/FashionChoice.h"

#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/update/Updater.h"

FashionChoice::FashionChoice() {
    const LordDress& dress = gLordMgr->fashion;
    const int wing = dress.getLordFashionWing();
    // Wings are the exception to the defaults: those of the first package stay on. Wing 2202 is
    // kept, while 2203 becomes 0.
    if (gUpdater->isNeedDownloadPackage())
        chosen_ = {{fashionSite::weapon, dress.getLordDefaultSword()},
                   {fashionSite::clothes, dress.getLordDefaultClothes()},
                   {fashionSite::wing, fashion::isInFirstPackage(wing) ? wing : 0}};
    else
        chosen_ = {{fashionSite::weapon, dress.getLordFashionSword()},
                   {fashionSite::clothes, dress.getLordFashionClothes()},
                   {fashionSite::wing, wing}};
}

bool FashionChoice::isChosen(int piece) const {
    const auto found = chosen_.find(fashion::siteOf(piece));
    return found != chosen_.end() && found->second == piece;
}

void FashionChoice::tap(int piece) {
    const int site = fashion::siteOf(piece);
    chosen_[site] =
        isChosen(piece) ? fashion::defaultPiece(gLordMgr->fashion.getLordFashionIndex(), site) : piece;
    // Set even when the tap took the piece off, so its price stays in view.
    last_ = piece;
    changed();
}

bool FashionChoice::canSave() const {
    const LordDress& dress = gLordMgr->fashion;
    const std::map<int, int> worn{{fashionSite::weapon, dress.getLordFashionSword()},
                                  {fashionSite::clothes, dress.getLordFashionClothes()},
                                  {fashionSite::wing, dress.getLordFashionWing()}};
    if (chosen_ == worn) return false;
    // Only a changed piece needs to be owned; no wings and defaults pass as well. One piece that
    // he lacks blocks the whole choice.
    for (const auto& [site, piece] : chosen_)
        if (piece != worn.at(site) && piece != 0 && !fashion::isDefault(piece) &&
            !dress.bolHaveLordFashion(piece))
            return false;
    return true;
}

// May be empty, when he has chosen nothing but defaults.
std::vector<int> FashionChoice::toSave() const {
    std::vector<int> pieces;
    for (const auto& [site, piece] : chosen_)
        if (piece != 0 && !fashion::isDefault(piece)) pieces.push_back(piece);
    return pieces;
}

void FashionChoice::chooseToStrengthen(int piece) {
    toStrengthen_ = piece;
    strengthenChanged();
}
