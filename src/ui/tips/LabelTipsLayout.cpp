/*
 * Adds the text in one of three forms and then sizes the panel from the measured text. Pieces go
 * before markup, and markup before a plain label.
 */
#include "core/language/LangManager.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>

namespace {

constexpr float widest = 422;

/// A text, in a panel that fits it.
class LabelTipsLayout : public TipsPanel {
public:
    explicit LabelTipsLayout(const LabelTips& tips) {
        const Size text = addText(tips);
        setWidth(text.width + 28);
        skip(std::clamp(6 + text.height, 28.0f, 494.0f) + 12);
    }

private:
    static constexpr Vec2 corner{14, 6};

    Size addText(const LabelTips& tips) {
        if (!tips.parts.empty()) {
            auto text = createRichText({.fontColor = QVColor::ricewhite, .width = widest});
            text->setString(text::join(tips.parts, ""));
            return {widest, put(std::move(text), corner).size().height};
        }
        if (tips.isMarkup) {
            auto text =
                std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = widest});
            text->setMarkup(markupOf(tips.label));
            return {widest, put(std::move(text), corner).size().height};
        }
        // A plain text is measured unwrapped first. One 600 wide wraps at 422; a very short one
        // still gets 42.
        const float width = std::clamp(Label::measure({.text = tips.label}).width, 42.0f, widest);
        return {width, write(tips.label, QVColor::ricewhite, corner, width).size().height};
    }
};

const TipsRow<LabelTipsLayout> row{LabelTips{"system_tips8"}};

}  // namespace
