#pragma once

#include "base/Words.h"
#include "engine/nodes/CountUp.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <optional>
#include <string>

enum class Align { Left, Centre, Right };
enum class VerticalAlign { Top, Middle, Bottom };

/// How much of the free room lies before the text: none, half or all of it.
constexpr float shareBefore(Align align) { return static_cast<float>(align) / 2; }
constexpr float shareBefore(VerticalAlign align) { return static_cast<float>(align) / 2; }

struct LabelOptions {
    Words text;
    float size = 20;
    Color color = {0, 0, 0};
    std::string font;  ///< a key of the font table; empty is the game's usual font
    bool bold = false;
    std::optional<Color> outline;
    float outlineWidth = 2;
    std::optional<Color> shadow;
    Vec2 shadowOffset = {1, -1};
    /// A width alone wraps and lets the height grow; both make a box; none is a single line per "\n".
    Size box;
    Align align = Align::Left;
    VerticalAlign verticalAlign = VerticalAlign::Top;
};

/// Text on the screen. Its size is known as soon as the text is set. It stands by where its lines begin, have
/// their middle or end, as `align` says, and half-way up.
class Label : public Node {
public:
    explicit Label(LabelOptions options);
    ~Label() override;

    /// The same text again costs nothing.
    void setText(Words text);
    /// What is shown, after a key was looked up.
    const std::string& text() const;
    const LabelOptions& options() const { return options_; }
    /// Counts there from the last number; see `CountUp`. Number fonts ignore it.
    void setNum(double number);
    double getNum() const { return count_ ? count_->number() : 0; }
    void setColor(Color color);
    void setOptions(LabelOptions options);
    /// Another box to lay the text out in.
    void setSize(Size box) override;

    /// Measures without making a label.
    static Size measure(const LabelOptions& options);

protected:
    void draw(Canvas& canvas) override;

private:
    struct Lines;
    void layOut();

    LabelOptions options_;
    std::unique_ptr<Lines> lines_;
    std::unique_ptr<CountUp> count_;
};
