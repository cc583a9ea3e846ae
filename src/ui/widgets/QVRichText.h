#pragma once

#include "base/Signal.h"
#include "engine/text/RichText.h"
#include "ui/widgets/QVColor.h"

#include <memory>
#include <string>
#include <vector>

struct QVRichTextOptions {
    std::string text;  ///< markup, see `RichTextParser.h`
    std::string fontName;
    float fontSize = 20;
    Color fontColor = QVColor::red;
    float width = 0;                               ///< lines wrap at it; 0 is one line
    LineEnds lineEnds = LineEnds::AfterAnyLetter;  ///< sentences read better with `BetweenWords`
};

/// A text that a screen puts together of coloured runs, pictures and links.
///
///     auto& line = add(createRichText({.fontColor = QVColor::ricewhite, .width = 300}));
///     line.setString("<color=QVColor.orange>[" + text::escaped(name) + "]</color>" + …);
///     line.align(anchor::leftTop, {10, 90});
///
/// Show what players write with `setRuns`, which parses no markup.
class QVRichText : public RichText {
public:
    explicit QVRichText(QVRichTextOptions options);

    void setString(const std::string& markup);
    Signal<const std::string&> linkClicked;

private:
    std::unique_ptr<Node> createImage(const std::string& position) const;

    std::string shown_;
    std::vector<std::pair<std::string, float>> images_;  ///< with their scales
};

inline std::unique_ptr<QVRichText> createRichText(QVRichTextOptions options) {
    return std::make_unique<QVRichText>(std::move(options));
}
