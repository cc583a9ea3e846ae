#pragma once

#include "engine/drawing/Picture.h"
#include "game/stage/views/field/Pool.h"

#include <array>
#include <optional>

class Sprite;

/// A number of damage or healing, a word about a hit, or both.
struct DropBlood {
    enum class Tip { crit, aegis, dodge, immune, absorb };

    Vec2 pos;
    double num = 0;  ///< 0 shows no number
    std::optional<Tip> tips;
    bool isAdd = false;
    bool enemy = false;  ///< whom it hit
    bool isHero = false;
};

/// The numbers and words that pop up over the figures; those that come together make room for each other,
/// and equal ones show as one. All numbers are put together from the same thirty digits, so that none has to
/// be laid out.
class BattleNumbers : public Node {
public:
    /// One number that is on its way up.
    class Number : public Node {
    public:
        const std::string& text() const { return text_; }
        const std::string& font() const;
        void set(const Node& digits, std::string text, Vec2 source);
        /// It has only just popped up, and says the same of the same place.
        bool hasJustSaid(const Node& digits, const std::string& text, Vec2 source) const;

    protected:
        void draw(Canvas& canvas) override;

    private:
        const Node* digits_ = nullptr;
        std::string text_;
        Vec2 source_, start_;  ///< where it was asked for, and where it found room
    };

    BattleNumbers();
    void show(const DropBlood& drop);

protected:
    void draw(Canvas& canvas) override;

private:
    Node& makeDigits(const char* font);
    void showNumber(const DropBlood& drop);
    void showTip(const Picture& word, Vec2 place);

    Node &orange_, &green_, &red_;
    Pool<Number>& numbers_;
    Pool<Sprite>& tips_;
    std::array<Picture, 5> tipPictures_;
    bool hasGlyphs_ = false;
};
