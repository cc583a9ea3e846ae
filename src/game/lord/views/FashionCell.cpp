/*
 * Draws a lord from three sprites: wings, weapon and clothes. The constructor fills in each
 * missing id, so that lordFashion can rely on having all three, and draws; later changes take
 * setOptions followed by lordFashion. frameOf loads the sheet that a piece needs and falls back to
 * a default picture if the frame isn't there.
 */
#include "game/lord/views/FashionCell.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/update/Updater.h"
#include "net/ProxyManager.h"

namespace {

struct Piece {
    const char* name;  ///< of its node, and part of the names of its frames
    int site;
    std::optional<int> FashionOptions::*id;
};
/// In the order of drawing.
constexpr Piece pieces[] = {
    {"wings", fashionSite::wing, &FashionOptions::dressWing},
    {"weapons", fashionSite::weapon, &FashionOptions::dressSword},
    {"body", fashionSite::clothes, &FashionOptions::dressClothes},
};

// The first digit of the id is the race: 2103 gives 2. A negative id is taken as 0 and gives 0.
int raceOf(int id) { return text::of(std::max(id, 0)).front() - '0'; }

/// The first race holds its weapon behind the body, the others in front of it.
int levelOf(const Piece& piece, int id) {
    // Clothes lie on level 1 and wings on 0. A weapon of race 1 shares level 1 with the clothes
    // and is behind them because it is added earlier; one of race 2 lies on level 2, in front.
    return piece.site == fashionSite::weapon ? raceOf(id) : piece.site == fashionSite::clothes;
}

std::string sheetOfSuit(int suit) {
    return suit > 0 ? text::of("lord_fashion_", suit, ".plist") : "lord_fashion.plist";
}

std::string frameOf(const Piece& piece, int id) {
    Pictures& pictures = engine().pictures();
    if (const WardrobePieceRow* row = wardrobePieces.find(text::of(id)))
        pictures.loadSheet(sheetOfSuit(row->suit_id));
    const auto name = [&](int of) { return text::of("lord_", piece.name, "_", of, ".png"); };
    // Looked up after the suit's sheet is loaded, which may be what brings the frame.
    if (pictures.has(name(id))) return name(id);
    pictures.loadSheet(sheetOfSuit(0));
    // The default is that of the race in the piece's own id, so another lord's figure doesn't turn
    // into the player's race.
    return name(fashion::defaultPiece(raceOf(id), piece.site));
}

}  // namespace

FashionCell::FashionCell(const FashionOptions& options) : pieces_(options) {
    setName("fashionCell");
    const bool lacksSuits = gUpdater->isNeedDownloadPackage();
    for (const Piece& piece : pieces) {
        std::optional<int>& id = pieces_.*piece.id;
        // Here the default is that of the player's own race, both for a missing id and for a
        // suit's piece while the package is lacking.
        if (!id || (lacksSuits && wardrobePieces[*id].suit_id > 0))
            id = fashion::defaultPiece(gLordMgr->fashion.getLordFashionIndex(), piece.site);
    }
    lordFashion();
}

FashionOptions FashionCell::ofPlayer() {
    const auto worn = _GPHC<HLordFashionCommand>()->getLordFashion();
    return worn ? FashionOptions{worn->fashion, worn->weapon, worn->wing} : FashionOptions{};
}

void FashionCell::freeSheets() {
    engine().pictures().freeSheet(sheetOfSuit(0));
    // A key that is not a number counts as suit 0, which names the common sheet again.
    for (const auto& [suit, row] : wardrobeSuits)
        engine().pictures().freeSheet(sheetOfSuit(int(text::toWhole(suit).value_or(0))));
}

std::string FashionCell::sheetOf(int piece) { return sheetOfSuit(wardrobePieces[piece].suit_id); }

void FashionCell::setOptions(const FashionOptions& options) {
    // An id that the options lack leaves the piece as it was and doesn't bring back the default,
    // so no id becomes empty.
    for (const Piece& piece : pieces)
        if (options.*piece.id) pieces_.*piece.id = options.*piece.id;
}

void FashionCell::lordFashion() {
    for (const Piece& piece : pieces) {
        // All pieces are removed and added anew, even unchanged ones, since the order of adding
        // decides between pieces on the same level.
        if (Node* old = child(piece.name)) old->remove();
        const int id = *(pieces_.*piece.id);
        // The old wings are gone by now, so skipping here is enough to show a figure without any.
        if (piece.site == fashionSite::wing && id == 0) continue;
        add(std::make_unique<Sprite>(frameOf(piece, id)), levelOf(piece, id)).setName(piece.name);
    }
}
