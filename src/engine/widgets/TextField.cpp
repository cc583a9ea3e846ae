/*
 * Builds a text entry from a clipping box that holds a label, a placeholder and a caret. While
 * typing, key signals run through change(), which filters the new text with allowed(), redraws
 * with show() and fires `changed` only when the text really differs; setText() takes the same
 * filter but stays silent. beginTyping() and stopTyping() are a pair: what the first connects,
 * adds and starts, the second undoes. The flag typing_ decides in show() whether the caret blinks
 * and which end of a long text is seen.
 */
#include "engine/widgets/TextField.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/device/Window.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Keys.h"
#include "engine/nodes/NineSlice.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <limits>
#include <utility>

template <>
Choices<Typing> choicesOf() {
    return {{"text", Typing::Text}, {"numbers", Typing::Numbers}};
}

template <>
Fields<TextFieldOptions> fieldsOf() {
    return {
        {"size", &TextFieldOptions::size},         {"image", &TextFieldOptions::image},
        {"text", &TextFieldOptions::text},         {"placeholder", &TextFieldOptions::placeholder},
        {"textSize", &TextFieldOptions::textSize}, {"color", &TextFieldOptions::color},
        {"font", &TextFieldOptions::font},         {"limit", &TextFieldOptions::limit},
        {"hidden", &TextFieldOptions::hidden},     {"severalLines", &TextFieldOptions::severalLines},
        {"typing", &TextFieldOptions::typing},
    };
}

namespace {

constexpr float margin = 5;
constexpr float caretWidth = 2;
constexpr float blinkSeconds = 0.5f;
constexpr float placeholderOpacity = 130;

const LayoutKind<TextField, TextFieldOptions> kind("textField");

}  // namespace

TextField::TextField(TextFieldOptions options) : options_(std::move(options)) {
    setAnchor({0.5f, 0.5f});
    setSize(options_.size);
    if (!options_.image.empty()) make<NineSlice>(options_.image, size()).setPosition(size().at({0.5f, 0.5f}));

    // A field smaller than both margins gives an empty box, not a negative one: a width of 8 would
    // otherwise come out as -2.
    const Size inner{std::max(size().width - 2 * margin, 0.0f), std::max(size().height - 2 * margin, 0.0f)};
    window_ = &make<ClipBox>(Rect{0, 0, inner.width, inner.height});
    window_->setPosition({margin, margin});
    LabelOptions look{.size = options_.textSize, .color = options_.color, .font = options_.font};
    // Only several lines get a width to wrap at. A single line runs on, and show() shifts it
    // sideways instead.
    if (options_.severalLines) look.box.width = inner.width;
    label_ = &window_->make<Label>(look);
    look.text = options_.placeholder;
    placeholder_ = &window_->make<Label>(look);
    placeholder_->setOpacity(placeholderOpacity);
    caret_ = &window_->make<ColorLayer>(options_.color, Size{});
    // Anchored at the top left, because show() places all three by their upper left corner.
    for (Node* node :
         {static_cast<Node*>(label_), static_cast<Node*>(placeholder_), static_cast<Node*>(caret_)})
        node->setAnchor({0, 1});
    // Goes through setText() so that the first text is filtered and cut as well. It must come
    // after the children are made, since show() uses each of them.
    setText(options_.text);
    onTap([this] { beginTyping(); });
}

void TextField::setText(const std::string& text) {
    options_.text = allowed(text);
    show();
}

// --- Typing

void TextField::beginTyping() {
    if (typing_ || !isRunning()) return;
    Keys& keys = engine().keys();
    // Fired before this field connects to the same signal: a field that is typing hears it and
    // ends, while this one does not end itself.
    keys.entryBegins();
    typing_ = true;
    keys.entryBegins.connect(entry_, [this] { endTyping(); });
    keys.typed.connect(entry_, [this](const std::string& key) { keyTyped(key); });
    keys.entered.connect(entry_, [this](const std::string& text) { textTyped(text); });

    // Sees every touch of the scene and takes none.
    Node& watcher = engine().scene()->add(std::make_unique<Node>(), std::numeric_limits<int>::max());
    // The watcher has no picture or size of its own, so it must claim every point to hear of
    // touches outside the field.
    watcher.setHitTest([](Vec2) { return true; });
    watcher.setLooksFirst(true);
    watcher.onTouch([this](const Touch& touch) {
        // A touch inside the field leaves the typing as it is.
        if (!isHit(touch.point)) endTyping();
        return TouchAnswer::Look;
    });
    watcher.setSwallows(false);
    watcher_ = watcher;

    const Size screen = engine().screen();
    const Rect box = toScreen().box({0, 0, size().width, size().height});
    // The window wants fractions of the screen, not points: a field 150 wide on a screen 750 wide
    // is passed as 0.2.
    engine().machine().window.startText(
        {box.x / screen.width, box.y / screen.height, box.width / screen.width, box.height / screen.height});
    show();
    began();
}

void TextField::endTyping() {
    // `ended` fires at most once for each beginning, however often this is called.
    if (!typing_) return;
    stopTyping();
    ended();
}

// Shared by endTyping() and the exit from the scene. typing_ is cleared first, so that show()
// hides the caret and goes back to the beginning of the text. The watcher is held weakly, as the
// scene may have dropped it already.
void TextField::stopTyping() {
    typing_ = false;
    entry_.end();
    if (watcher_) watcher_->remove();
    engine().machine().window.stopText();
    show();
}

void TextField::onNodeEvent(NodeEvent event) {
    // A field that leaves the scene gives back the keys and the watcher but does not fire `ended`.
    if (event == NodeEvent::Exit && typing_) stopTyping();
}

void TextField::keyTyped(const std::string& key) {
    if (key == "Backspace") {
        // Takes off a whole character, which may be several bytes long.
        auto characters = text::characters(options_.text);
        if (characters.empty()) return;
        characters.pop_back();
        change(text::join(characters, ""));
    } else if (key == "Return" || key == "Keypad Enter") {
        if (options_.severalLines) return textTyped("\n");
        // A listener of `returned` may destroy this field, for instance by closing its dialog; the
        // weak reference tells whether endTyping() can still be called.
        const Weak<TextField> self(*this);
        returned();
        if (self) endTyping();
    }
}

void TextField::textTyped(const std::string& text) { change(options_.text + text); }

void TextField::change(const std::string& text) {
    // Compared after the filter: a letter typed into a field for numbers, or one more character at
    // the limit, changes nothing and tells nobody.
    const std::string before = std::exchange(options_.text, allowed(text));
    if (before == options_.text) return;
    show();
    changed();
}

std::string TextField::allowed(const std::string& text) const {
    // Drops what may not be typed first and cuts afterwards, so dropped characters do not use up
    // the limit. With numbers only and a limit of 3, "1a2b34" becomes "1234" and then "123".
    auto characters = text::characters(text);
    std::erase_if(characters, [&](const std::string& character) {
        // Decided before the check for numbers, so a field for numbers with several lines keeps
        // its line breaks.
        if (character == "\n") return !options_.severalLines;
        return options_.typing == Typing::Numbers &&
               std::string_view("0123456789.-").find(character) == std::string_view::npos;
    });
    if (options_.limit > 0 && characters.size() > options_.limit) characters.resize(options_.limit);
    return text::join(characters, "");
}

// --- Showing

std::string TextField::shownText() const {
    return options_.hidden ? std::string(text::length(options_.text), '*') : options_.text;
}

void TextField::show() {
    label_->setText(Finished{shownText()});
    placeholder_->setVisible(options_.text.empty());
    // Where one more character would stand.
    const auto text = engine().fonts().layOut(label_->text() + "|", options_.font, options_.textSize,
                                              label_->options().box.width);
    // The added "|" gives the layout a last glyph even when the text is empty, and that glyph's
    // place is the caret's.
    const TextLine& line = text->lines.back();
    const Vec2 end{text->glyphs.back().x, line.top};

    // The beginning of a text that is too long shows, and its end while it is typed.
    const Size window = window_->size();
    // Shifts left just far enough for the caret to fit. In a window 140 wide with the end at 150,
    // left is 140 - 150 - 2 = -12, so the caret covers 138 to 140.
    const float left = typing_ ? std::min(window.width - end.x - caretWidth, 0.0f) : 0;
    const float below = window.height - text->size.height;
    // Several lines hang from the top until they overflow while typing: 130 of text in a window of
    // 100 gives -30, which lifts the last line into view. A single line is centred.
    const float top = options_.severalLines ? (typing_ ? std::min(below, 0.0f) : 0) : below / 2;
    const Vec2 corner{left, window.height - top};
    for (Label* label : {label_, placeholder_}) label->setPosition(corner);

    caret_->setSize({caretWidth, line.height});
    caret_->setPosition(corner + Vec2{end.x, -end.y});
    caret_->setVisible(typing_);
    // Each call starts the blinking anew from a visible caret, and the old action must stop first
    // or both would run at once.
    caret_->stopAll();
    if (typing_)
        caret_->run(act::forever(
            act::sequence({act::wait(blinkSeconds), act::hide(), act::wait(blinkSeconds), act::show()})));
}
