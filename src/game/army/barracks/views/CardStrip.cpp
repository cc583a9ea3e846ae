/*
 * Lays cards out from left to right in a horizontal scroller. The count of cards gives both the
 * place of the next card and the width of the content, so removing the cards also puts it back to
 * 0.
 */
#include "game/army/barracks/views/CardStrip.h"

CardStrip::CardStrip(Size card)
    : ScrollView({.size = {card.width * inView, card.height}, .direction = ScrollDirection::Horizontal}),
      card_(card) {
    setAnchor(anchor::leftTop);
}

Node& CardStrip::addCard(std::unique_ptr<Node> card) {
    card->align(anchor::leftBottom, {card_.width * float(count_++), 0});
    content().setSize({card_.width * float(count_), card_.height});
    return content().add(std::move(card));
}

void CardStrip::clear() {
    content().removeChildren();
    count_ = 0;
}

Vec2 CardStrip::offsetAt(float x) const { return withinEnds({x, offset().y}); }

// Offsets go below 0 as the strip moves on: with cards 280 wide, card 2 asks for -560.
void CardStrip::showFrom(int card) { setOffset(offsetAt(-card_.width * float(card))); }

void CardStrip::turnPage(int pages) {
    constexpr float seconds = 0.2f;
    scrollTo(offsetAt(offset().x - view().width * float(pages)), seconds);
}
