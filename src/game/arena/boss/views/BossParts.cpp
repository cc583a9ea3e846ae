/*
 * Fills parts of a layout with a scrolling text, a place or a portrait, for views that share these
 * pieces.
 */
#include "game/arena/boss/views/BossParts.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/rank/views/RankingList.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVColor.h"

void addScrollingText(Node& area, const Finished& markup, float size) {
    // The text takes its width from the area, so it wraps there and grows in height, the direction
    // in which the list scrolls. The area must have its size by now.
    auto text = std::make_unique<RichText>(
        RichTextOptions{.size = size, .color = QVColor::ricewhite, .width = area.size().width});
    text->setMarkup(markup.text);
    QVScrollList& list = addListIn(area);
    list.addBindNode("text", std::move(text));
    list.layout();
}

void showPlace(const Layout& row, int rank) { row.part("rank").add(createPlace(rank)); }

void showPortrait(const Layout& row, const std::string& img, const std::string& head) {
    constexpr float scale = 0.75f;
    row.part("portrait").add(newHeroImg(img, head)).setScale(scale);
}
