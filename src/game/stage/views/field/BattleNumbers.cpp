/*
 * Pops up numbers and words over the figures and keeps those of one kind from covering each other.
 * A number is drawn glyph by glyph from one of three hidden digit sets, so it holds only a pointer
 * to its set and its text. `show` splits a drop into number and word; each is dropped if the same
 * is already to be seen there, and otherwise looks for room in its own layer, takes a node from
 * the pool and gets a timed job. The layout size set on that node is what later drops measure
 * their room against.
 */
#include "game/stage/views/field/BattleNumbers.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float rise = 30;  // of a number, in its half second

/// The first of the steps from `place` at which a thing of this size covers none that the layer shows. When
/// all are taken, the one with the most room.
Vec2 freePlace(const Node& layer, Vec2 place, Size size, std::initializer_list<Vec2> steps) {
    Vec2 best = place;
    // Lower than any real room, so the first step tried is always taken as best; later ones must
    // beat it, not just equal it.
    float bestRoom = -1;
    for (const Vec2 step : steps) {
        const Vec2 tried = place + step * Vec2{size.width, size.height};
        // Capped at 1, since more than touching is no better. For each neighbour the roomier axis
        // counts, as a gap along one is enough: two things 40 wide, level and 20 apart, give 2 *
        // 20 / 80 = 0.5.
        float room = 1;  // as a share of the distance at which two only touch
        for (const auto& other : layer.children()) {
            if (!other->isVisible()) continue;
            const Vec2 apart = other->position() - tried;
            const Size its = other->layoutSize();
            room = std::min(room, std::max(2 * std::abs(apart.x) / (size.width + its.width),
                                           2 * std::abs(apart.y) / (size.height + its.height)));
        }
        if (room > bestRoom) best = tried, bestRoom = room;
        // A tenth of overlap is let pass, so that an early step wins over a roomier one farther
        // down the list.
        if (room > 0.9f) break;
    }
    return best;
}

// The children stand in the order 0 to 9, so a digit's value is its index. The text must therefore
// hold digits alone, without sign or point.
Node& glyphOf(const Node& digits, char digit) { return *digits.children()[std::size_t(digit - '0')]; }

float widthOf(const Node& digits, const std::string& text) {
    float width = 0;
    for (const char digit : text) width += glyphOf(digits, digit).size().width;
    return width;
}

}  // namespace

const std::string& BattleNumbers::Number::font() const { return digits_->name(); }

// Call it once the number stands at its place: `start_` is read from there, and `hasJustSaid`
// measures the climb from it.
void BattleNumbers::Number::set(const Node& digits, std::string text, Vec2 source) {
    digits_ = &digits;
    text_ = std::move(text);
    source_ = source;
    start_ = position();
}

// Compares the places asked for, not those found, so a number that was pushed aside still counts.
// It stops counting after 15 of its 30 units of climb, and then an equal one may follow.
bool BattleNumbers::Number::hasJustSaid(const Node& digits, const std::string& text, Vec2 source) const {
    constexpr float near = 12;
    return isVisible() && digits_ == &digits && text_ == text && length(source_ - source) < near &&
           position().y - start_.y < rise / 2;
}

void BattleNumbers::Number::draw(Canvas& canvas) {
    const Transform place = canvas.placed();
    // Half the width to the left, which centres the text on the node: three digits 20 wide start
    // at -30.
    float x = -widthOf(*digits_, text_) / 2;
    for (const char digit : text_) {
        Node& glyph = glyphOf(*digits_, digit);
        glyph.drawTree(canvas, place * Transform{.x = x}, {});
        x += glyph.size().width;
    }
}

BattleNumbers::BattleNumbers()
    : orange_(makeDigits("battle_orange.fnt")),
      green_(makeDigits("battle_green.fnt")),
      red_(makeDigits("battle_red.fnt")),
      numbers_(make<Pool<Number>>("numbers", [] { return std::make_unique<Number>(); })),
      tips_(make<Pool<Sprite>>("tips", [] { return std::make_unique<Sprite>(Picture()); })) {
    // `showTip` is given its picture by the value of `DropBlood::Tip`, so these words must keep
    // the order of that enum, and the array its length.
    Picture* picture = tipPictures_.data();
    for (const char* tip : {"crit", "aegis", "dodge", "immune", "absorb"})
        *picture++ = engine().pictures().get(_S(text::of("tips_", tip, "_%s.png")));
}

// The parent is hidden, so the digits are seen only where `Number::draw` draws them by hand. Its
// name is the font, which `font` hands back.
Node& BattleNumbers::makeDigits(const char* font) {
    Node& digits = make<Node>();
    digits.setName(font);
    digits.setVisible(false);
    for (int digit = 0; digit < 10; ++digit)
        digits.make<Label>(LabelOptions{.text = Finished{text::of(digit)}, .font = font});
    return digits;
}

/// A label makes its glyphs when it is first drawn. That happens here, too small to be seen, and not amid the
/// clash.
void BattleNumbers::draw(Canvas& canvas) {
    // `exchange` yields false just once, so the glyphs are drawn here on the first frame and not
    // again.
    if (std::exchange(hasGlyphs_, true)) return;
    constexpr Transform speck{.a = 1e-4f, .d = 1e-4f, .x = 1, .y = 1};
    for (const Node* digits : {&orange_, &green_, &red_})
        for (const auto& digit : digits->children()) digit->drawTree(canvas, speck, {});
}

void BattleNumbers::show(const DropBlood& drop) {
    if (drop.num != 0) showNumber(drop);
    if (drop.tips) showTip(tipPictures_[std::size_t(*drop.tips)], drop.pos + Vec2{0, 60});
}

void BattleNumbers::showNumber(const DropBlood& drop) {
    constexpr double largest = 1e15;
    constexpr float gap = 20, lineHeight = 30;  // at full size
    const float peak = drop.isHero ? 1.3f : 0.8f, scale = drop.isHero ? 1 : 0.6f;
    // Healing is green on either side; damage is orange on an enemy and red on one's own.
    const Node& digits = drop.isAdd ? green_ : drop.enemy ? orange_ : red_;
    // The sign goes, as the colour tells it, and fractions round up, so that 0.3 shows as 1 and
    // not as 0. The cap keeps the cast within 64 bits.
    std::string text = std::to_string(std::int64_t(std::min(largest, std::ceil(std::abs(drop.num)))));
    for (const auto& shown : numbers_.children())
        if (static_cast<const Number&>(*shown).hasJustSaid(digits, text, drop.pos)) return;

    // Measured at the scale at which it settles, not at its peak: three digits 20 wide over a
    // soldier take (60 + 20) * 0.6 = 48 by 18.
    const Size size{(widthOf(digits, text) + gap) * scale, lineHeight * scale};
    Number& number = numbers_.take(
        freePlace(numbers_, drop.pos, size, {{0, 0}, {-1.1f, 0}, {1.1f, 0}, {-0.6f, -1}, {0.6f, -1}}));
    // The size is left on the node for the next `freePlace`, which reads it from the layer's
    // children.
    number.set(digits, std::move(text), drop.pos);
    number.setLayoutSize(size);
    number.setScale(0.1f);
    const Action pop = act::sequence({act::scaleTo(0.15f, peak), act::scaleTo(0.1f, scale)});
    numbers_.giveJob(number, act::together({pop, act::moveBy(0.5f, {0, rise})}));
}

/// A word that already stands there is not said twice; another one goes above it.
void BattleNumbers::showTip(const Picture& word, Vec2 place) {
    constexpr Size size{100, 26};
    for (const auto& node : tips_.children()) {
        const auto& shown = static_cast<const Sprite&>(*node);
        // The same word within 50 sideways and 52 up or down silences the new one. Texture and
        // part must both match, since pictures may share a texture.
        const Vec2 apart = shown.position() - place;
        if (shown.isVisible() && shown.picture().part == word.part &&
            shown.picture().texture == word.texture && std::abs(apart.x) < size.width / 2 &&
            std::abs(apart.y) < 2 * size.height)
            return;
    }
    Sprite& tip = tips_.take(freePlace(tips_, place, size, {{0, 0}, {0, 1.1f}, {0, 2.2f}}));
    tip.setPicture(word);
    tip.setLayoutSize(size);
    tip.setScale(0.1f);
    tips_.giveJob(tip, act::sequence({act::scaleTo(0.1f, 1), act::moveBy(0.5f, {0, 3})}));
}
