#include "game/stage/views/field/BattleNumbers.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

#include <algorithm>
#include <cmath>

const std::string& BattleNumbers::Number::font() const { return digits_->name(); }

void BattleNumbers::Number::set(const Node& digits, std::string text) {
    digits_ = &digits;
    text_ = std::move(text);
}

void BattleNumbers::Number::draw(Canvas& canvas) {
    const auto labelOf = [this](char digit) -> Node& {
        return *digits_->children()[std::size_t(digit - '0')];
    };
    const Transform place = canvas.placed();
    float x = 0;
    for (const char digit : text_) x -= labelOf(digit).size().width / 2;
    for (const char digit : text_) {
        labelOf(digit).drawTree(canvas, place * Transform{.x = x}, {});
        x += labelOf(digit).size().width;
    }
}

BattleNumbers::BattleNumbers()
    : orange_(makeDigits("battle_orange.fnt")),
      green_(makeDigits("battle_green.fnt")),
      red_(makeDigits("battle_red.fnt")),
      numbers_(make<Pool<Number>>("numbers", [] { return std::make_unique<Number>(); })),
      tips_(make<Pool<Sprite>>("tips", [] { return std::make_unique<Sprite>(Picture()); })) {
    Picture* picture = tipPictures_.data();
    for (const char* tip : {"crit", "aegis", "dodge", "immune", "absorb"})
        *picture++ = engine().pictures().get(_S(text::of("tips_", tip, "_%s.png")));
}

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
    if (std::exchange(hasGlyphs_, true)) return;
    constexpr Transform speck{.a = 1e-4f, .d = 1e-4f, .x = 1, .y = 1};
    for (const Node* digits : {&orange_, &green_, &red_})
        for (const auto& digit : digits->children()) digit->drawTree(canvas, speck, {});
}

void BattleNumbers::show(const DropBlood& drop) {
    if (drop.num != 0) {
        constexpr double largest = 1e15;
        Number& number = numbers_.take(drop.pos);
        const Node& digits = drop.isAdd ? green_ : drop.enemy ? orange_ : red_;
        number.set(digits, std::to_string(std::int64_t(std::min(largest, std::ceil(std::abs(drop.num))))));
        number.setScale(0.1f);
        const Action pop = act::sequence(
            {act::scaleTo(0.15f, drop.isHero ? 1.3f : 0.8f), act::scaleTo(0.1f, drop.isHero ? 1 : 0.6f)});
        numbers_.giveJob(number, act::together({pop, act::moveBy(0.5f, {0, 30})}));
    }
    if (drop.tips) {
        Sprite& tip = tips_.take(drop.pos + Vec2{0, 60});
        tip.setPicture(tipPictures_[std::size_t(*drop.tips)]);
        tip.setScale(0.1f);
        tips_.giveJob(tip, act::sequence({act::scaleTo(0.1f, 1), act::moveBy(0.5f, {0, 3})}));
    }
}
