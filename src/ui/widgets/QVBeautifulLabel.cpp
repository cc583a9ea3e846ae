/*
 * Draws text as letters filled with a texture and shows the result as one sprite. Each change of
 * the label goes through `show`, which takes the finished picture from the shared cache, or draws
 * it there, and then adds the outline as a shader. The outline is therefore no part of the cached
 * picture, and labels that differ only in it share one.
 */
#include "ui/widgets/QVBeautifulLabel.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Snapshot.h"
#include "engine/nodes/Sprite.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float margin = 4;  // for the outline, and for letters that stick out of their box

Picture draw(const BeautifulLabelOptions& options, const std::string& text) {
    // The lines are measured first, since the alignment needs the widest one and the page the sum
    // of the heights.
    std::vector<std::unique_ptr<Label>> lines;
    Size size;
    for (const std::string& line : text::split(text, '\n')) {
        lines.push_back(std::make_unique<Label>(LabelOptions{.text = Finished{line},
                                                             .size = options.size,
                                                             .color = {255, 255, 255},
                                                             .font = options.font,
                                                             .bold = options.bold}));
        size.width = std::max(size.width, lines.back()->size().width);
        size.height += lines.back()->size().height;
    }
    const Picture filling = engine().pictures().get(options.texture);
    Node page;
    float top = size.height + margin;
    for (auto& line : lines) {
        const Size box = line->size();
        const float left = margin + (size.width - box.width) * shareBefore(options.align);
        page.add(std::move(line)).align(anchor::leftTop, {left, top});
        // Each line has a fill of its own, added right after its letters. It is wider than the
        // line by the margin on both sides, but no taller, so that it does not reach into the line
        // above.
        auto& fill = page.make<Sprite>(filling);
        fill.setBlend(Blend::Inside);
        fill.setScale({(box.width + 2 * margin) / fill.size().width, box.height / fill.size().height});
        fill.setPosition({left + box.width / 2, top - box.height / 2});
        top -= box.height;
    }
    return snapshotOf(page, {size.width + 2 * margin, size.height + 2 * margin});
}

std::shared_ptr<const Shader> outline(const BeautifulLabelOptions& options, Size picture) {
    // Only an unset size means no outline; a size of 0 still creates the shader.
    if (!options.outlineSize) return nullptr;
    const auto share = [](std::uint8_t channel) { return float(channel) / 255; };
    const auto [r, g, b, a] = options.outlineColor;
    return Shader::fromFile(
        "outlineEx.fsh",
        {{"u_threshold", {0.3f}},
         {"u_outlineSize", {*options.outlineSize / picture.width, *options.outlineSize / picture.height}},
         {"u_outlineColor", {share(r), share(g), share(b), share(a)}}});
}

}  // namespace

Picture TitlePictures::get(const BeautifulLabelOptions& options) {
    constexpr std::size_t many = 100;
    const std::string text = engine().textOf(options.text);
    // The key must hold every option that `draw` uses, or two different titles would share a
    // picture. It uses the resolved text, so another language gets its own entry, as does another
    // pixel density.
    Picture& picture =
        pictures_[text::of(text, '_', options.font, '_', options.size, '_', options.texture, '_',
                           options.bold, '_', int(options.align), '_', engine().pixelsPerPoint())];
    if (!picture) picture = draw(options, text);
    // This copy counts as a user of the texture, which keeps the new entry from being thrown out
    // by the purge below. The reference into the map must not be used after that.
    const Picture found = picture;
    if (pictures_.size() > many) freeUnused();
    return found;
}

void TitlePictures::freeUnused() {
    // A count of 1 means that only the cache still holds the texture. Titles in use stay, so the
    // cache can exceed its limit.
    std::erase_if(pictures_, [](const auto& entry) { return entry.second.texture.use_count() == 1; });
}

QVBeautifulLabel::QVBeautifulLabel(BeautifulLabelOptions options)
    : options_(std::move(options)), picture_(&make<Sprite>(Picture())) {
    setAnchor(anchor::centre);
    show();
}

void QVBeautifulLabel::show() {
    const bool isEmpty = engine().textOf(options_.text).empty();
    // Without the shared cache a temporary one draws the picture, which lives on in the sprite.
    picture_->setPicture(isEmpty          ? Picture()
                         : gTitlePictures ? gTitlePictures->get(options_)
                                          : TitlePictures().get(options_));
    const Size whole = picture_->size();
    picture_->setShader(isEmpty ? nullptr : outline(options_, whole));
    // The label is as large as its text, and the picture sticks out by the margin on each side, so
    // layouts do not see the margin.
    setSize(isEmpty ? Size{} : Size{whole.width - 2 * margin, whole.height - 2 * margin});
    picture_->setPosition(size().at(anchor::centre));
}

// This and the setters below redraw at once, so changing several options in a row also draws and
// caches the titles in between.
void QVBeautifulLabel::setString(const Words& text) {
    options_.text = text;
    show();
}

void QVBeautifulLabel::setFontSize(float size) {
    options_.size = size;
    show();
}

void QVBeautifulLabel::setTextureFile(const std::string& file) {
    options_.texture = file;
    show();
}

void QVBeautifulLabel::setOutLineSize(float size) {
    options_.outlineSize = size;
    show();
}
