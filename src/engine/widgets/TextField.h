#pragma once

#include "base/Signal.h"
#include "base/Words.h"
#include "engine/text/Label.h"

#include <string>

class ClipBox;
class ColorLayer;

/// What can be typed: all that the keyboard has, or only what a keyboard for numbers has.
enum class Typing { Text, Numbers };

struct TextFieldOptions {
    Size size = {150, 30};
    std::string image;  ///< a nine-slice behind the text
    std::string text;
    Words placeholder;
    float textSize = 20;
    Color color = {0, 0, 0};
    std::string font;
    std::size_t limit = 0;  ///< of characters; 0 is none
    bool hidden = false;    ///< shows a star for each character
    bool severalLines = false;
    Typing typing = Typing::Text;
};

/// Text that the player types. A tap begins it; the return key or a touch elsewhere ends it. One field at a
/// time takes what is typed.
class TextField : public Node {
public:
    explicit TextField(TextFieldOptions options);

    const std::string& text() const { return options_.text; }
    /// Cut to the limit. Tells nobody: `changed` is for what the player does.
    void setText(const std::string& text);

    void beginTyping();
    void endTyping();
    bool isTyping() const { return typing_; }

    Signal<> began;
    Signal<> changed;
    Signal<> returned;  ///< the return or done key of a single line; `ended` follows
    Signal<> ended;

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void keyTyped(const std::string& key);
    void textTyped(const std::string& text);
    void change(const std::string& text);
    std::string allowed(const std::string& text) const;
    std::string shownText() const;
    void show();
    void stopTyping();

    TextFieldOptions options_;
    ClipBox* window_;  ///< what is seen of the text
    Label* label_;
    Label* placeholder_;
    ColorLayer* caret_;
    bool typing_ = false;
    Scope entry_;  ///< of the present typing
    Weak<Node> watcher_;
};
