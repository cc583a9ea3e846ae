#pragma once

#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <string>

class Shader;

struct DigitStripOptions {
    Picture strip;  ///< characters side by side, in cells of one size
    Size cell;
    char first = '0';  ///< the character in the first cell; the others follow in ASCII order
    std::string text;
};

/// A number put together from pictures of digits.
class DigitStrip : public Node {
public:
    explicit DigitStrip(DigitStripOptions options);

    const std::string& text() const { return options_.text; }
    void setText(std::string text);
    void setShader(std::shared_ptr<const Shader> shader) { shader_ = std::move(shader); }

protected:
    void draw(Canvas& canvas) override;

private:
    DigitStripOptions options_;
    std::shared_ptr<const Shader> shader_;
};
