/*
 * Plays one draw as a chain of callbacks: the lightning, the cards flying in, then one card
 * turning after another until none is left and `ended` fires. `cards_` is filled in the order of
 * the draw's cards, so one index serves for both. An item or a new hero is booked as soon as its
 * card has turned, but a hero already owned is booked by the callback that goes to his reveal.
 */
#include "game/hero/summon/views/SummonSequence.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "game/city/CityShowMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/summon/SummonDraw.h"
#include "game/hero/summon/views/SummonCardItem.h"

namespace {

using Roof = TavernAnimation::Kind;

constexpr int flashTag = 1;

/// A single card lies in the middle, and more lie in rows of five.
Vec2 placeOf(std::size_t card, std::size_t count) {
    // The cards fill rows from the left. Card 7 of ten is in column 2 of row 1, which gives -318 +
    // 2 * 159 = 0 and 125 - 250 = -125, right below the middle.
    constexpr std::size_t columns = 5;
    constexpr Vec2 first{-318, 125}, step{159, -250};
    const Vec2 middle = engine().screen().at(anchor::centre);
    if (count == 1) return middle;
    return middle + first + Vec2{step.x * float(card % columns), step.y * float(card / columns)};
}

}  // namespace

void SummonSequence::play(std::shared_ptr<SummonDraw> draw, bool isTop) {
    // An empty draw ends before the city is darkened and before any lightning starts.
    if (draw->cards().empty()) return ended();
    draw_ = std::move(draw);
    isTop_ = isTop;
    tell(ShadeCity{ShadeCity::Shade::Dark});
    flash();
    after(0.6f, [this] { addSummonResult(); });
}

void SummonSequence::clear() {
    removeChildren();
    cards_.clear();
    draw_.reset();
}

void SummonSequence::flash() {
    constexpr float delay = 0.2f, openSeconds = 0.3f, lightningSeconds = 5;
    const auto start = [] {
        for (const Roof kind : {Roof::Lightning, Roof::Thunder, Roof::Item}) tell(TavernAnimation{kind});
    };
    // Counted from the call, all three animations start at 0.2 seconds, the item one stops at 0.5
    // and the rest at 5.2. The cards are added at 0.6, when the item animation has just gone.
    run(act::sequence({act::wait(delay), act::call(start), act::wait(openSeconds), act::call([] {
                           tell(TavernAnimation{Roof::Item, false});
                       }),
                       act::wait(lightningSeconds - openSeconds), act::call([this] { stopLightning(); })}),
        flashTag);
}

// Also called when the screen closes, which can be at any point of the flash, so it stops all
// three kinds whether or not they have been stopped before.
void SummonSequence::stopLightning() {
    for (const Roof kind : {Roof::Lightning, Roof::Thunder, Roof::Item}) tell(TavernAnimation{kind, false});
}

void SummonSequence::addSummonResult() {
    for (const SummonCard& card : draw_->cards()) {
        // The cards are appended, so `clear()` must have run since the last draw; otherwise the
        // indexes would lead to the old cards.
        cards_.push_back(&make<SummonCardItem>(card, isTop_));
        cards_.back()->setName(text::of("card", cards_.size()));
    }
    if (isTop_) return moveNextOne(0);
    for (std::size_t card = 0; card < cards_.size(); ++card)
        cards_[card]->moveToEndPosition(placeOf(card, cards_.size()), [this, card] {
            // The cards of a normal summon set off together, and the arrival of the last one
            // starts the turning.
            if (card + 1 == cards_.size()) touchNextOne(0);
        });
}

/// The cards of a top summon fly one at a time.
void SummonSequence::moveNextOne(std::size_t card) {
    if (card == cards_.size())
        after(0.05f, [this] { touchNextOne(0); });
    else
        cards_[card]->moveToEndPosition(placeOf(card, cards_.size()),
                                        [this, card] { moveNextOne(card + 1); });
}

void SummonSequence::touchNextOne(std::size_t card) {
    if (card == cards_.size()) return ended();
    cards_[card]->turn([this, card] { onTurned(card); });
}

void SummonSequence::onTurned(std::size_t card) {
    const SummonCard::Kind kind = draw_->cards()[card].kind;
    if (kind != SummonCard::Kind::OwnedHero) draw_->book(card);
    kind == SummonCard::Kind::Item ? touchNextOne(card + 1) : reveal(card);
}

void SummonSequence::reveal(std::size_t card) {
    const SummonCard& hero = draw_->cards()[card];
    // This callback holds the draw itself, so the booking still works after `clear()` has let go
    // of `draw_`.
    Done convert(scope(), [draw = draw_, card] { draw->book(card); });
    Done close(scope(), [this, card] {
        touchNextOne(card + 1);
        // The signal comes last because its listener may close the screen to which this sequence
        // belongs.
        heroSeen();
    });
    const bool isOwned = hero.kind == SummonCard::Kind::OwnedHero;
    gHeroMgr->openView(HeroCard{hero.hero, isOwned ? std::optional(hero.num) : std::nullopt,
                                std::move(convert).asFunction(), std::move(close).asFunction()});
}
