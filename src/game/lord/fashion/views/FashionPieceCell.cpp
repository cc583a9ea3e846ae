/*
 * Draws one piece from a layout and keeps its number as the node's tag, which piece() reads back,
 * so the tag must stay reserved for it. refresh takes ownership and level anew from gLordMgr,
 * while the marks for worn, selected and limited are switched by whoever holds the cell.
 */
#include "game/lord/fashion/views/FashionPieceCell.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionTables.h"
#include "ui/tips/QVIconTips.h"

#include <algorithm>

namespace {

constexpr int goldStars = 5;  ///< higher levels begin anew in blue
constexpr float starWidth = 16;

/// For a piece whose picture is missing.
int stockPieceFor(int piece) {
    // Weapon and clothes of race 2 both give 2 * 1000 + 2 = 2002; wings share one number for every
    // race.
    return fashion::siteOf(piece) == fashionSite::wing ? 1202 : fashion::raceOf(piece) * 1000 + 2;
}

}  // namespace

FashionPieceCell::FashionPieceCell(int piece) : page_(add(Layout::load("fashionPiece.layout"))) {
    setTag(piece);
    setName(text::of("piece_", piece));
    setSize(page_.size());
    page_.part<Sprite>("icon").setPicture(
        engine().pictures().get(fashion::iconOf(piece), fashion::iconOf(stockPieceFor(piece))));
}

void FashionPieceCell::refresh(bool withLevel) {
    const bool isOwned = gLordMgr->fashion.bolHaveLordFashion(piece());
    for (const char* part : {"frame", "icon", "limit"})
        page_.part<Sprite>(part).setShader(isOwned ? nullptr : Shader::grey());
    Node& stars = page_.part("stars");
    // The stars are built anew at each refresh and would pile up otherwise.
    stars.removeChildren();
    const int level = withLevel ? gLordMgr->fashion.getFashionStrengById(piece()) : 0;
    // Level 3 gives three stars and level 7 gives 7 - 5 = 2 blue ones. Level 0 gives none, and the
    // outer limit keeps the row at five.
    for (int star = 0; star < std::min(level > goldStars ? level - goldStars : level, goldStars); ++star) {
        auto& light =
            stars.make<Sprite>(level > goldStars ? "star_com_blue_light.png" : "star_small_light.png");
        light.setPosition({starWidth * float(star), 0});
        if (level > goldStars) light.setScale(0.5f);
    }
}

void FashionPieceCell::setWorn(bool worn) { page_.part("worn").setVisible(worn); }
void FashionPieceCell::setSelected(bool selected) { page_.part("select").setVisible(selected); }

void FashionPieceCell::markAsLimited() {
    Node& mark = page_.part("limit");
    mark.setVisible(true);
    mark.onTap([&mark] {
        gTips->show({.data = LabelTips{.label = "fashion_tips_3", .isMarkup = true}, .obj = mark});
    });
}
