/*
 * Turns markup into runs for the base class. A picture's run carries only its position in
 * `images_`, as text; the base hands that back through `nodeFor`, and `createImage` makes the
 * scaled sprite from it.
 */
#include "ui/widgets/QVRichText.h"

#include "engine/nodes/Sprite.h"
#include "ui/widgets/RichTextParser.h"

#include <utility>

QVRichText::QVRichText(QVRichTextOptions options)
    : RichText({.size = options.fontSize,
                .color = options.fontColor,
                .font = std::move(options.fontName),
                .width = options.width,
                .lineEnds = options.lineEnds,
                .onLink = [this](const std::string& link) { linkClicked(link); },
                .nodeFor = [this](const std::string& position) { return createImage(position); }}) {
    // Set here and not through the base's options, because `shown_` and `images_` don't exist
    // until the base is constructed.
    setString(options.text);
}

void QVRichText::setString(const std::string& markup) {
    if (markup == shown_) return;
    shown_ = markup;
    images_.clear();
    std::vector<RichRun> runs;
    for (ParsedRun& parsed : parseRichText(markup)) {
        if (!parsed.img.empty()) {
            // Taken before the picture is appended, so the first one gets "0".
            parsed.run.node = std::to_string(images_.size());
            images_.emplace_back(std::move(parsed.img), parsed.scale);
        }
        runs.push_back(std::move(parsed.run));
    }
    setRuns(std::move(runs));
}

std::unique_ptr<Node> QVRichText::createImage(const std::string& position) const {
    const auto& [image, scale] = images_.at(std::stoul(position));
    auto sprite = std::make_unique<Sprite>(image);
    sprite->setScale(scale);
    return sprite;
}
