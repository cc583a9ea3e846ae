#pragma once

#include <string>
#include <string_view>
#include <utility>

class Data;
class Reading;

/// Text that is ready to be shown: names, chat, server text, a key already looked up.
/// It is never looked up and never read as markup, so a player called "word_ok" keeps the name.
struct Finished {
    std::string text;
    operator std::string_view() const { return text; }
};

/// What a widget is told to show: a key of the language packs, or finished text.
///
///     createLabel({.text = "word_ok"});
///     createLabel({.text = Finished{player.name}});
class Words {
public:
    Words() : finished_(true) {}
    Words(const char* key) : text_(key) {}
    Words(Finished finished) : text_(std::move(finished.text)), finished_(true) {}
    static Words key(std::string key) {
        Words words;
        words.text_ = std::move(key);
        words.finished_ = false;
        return words;
    }

    bool isFinished() const { return finished_; }
    const std::string& text() const { return text_; }

private:
    std::string text_;
    bool finished_ = false;
};

/// Files of layouts and settings hold keys.
bool readValue(Words& value, const Data& data, Reading& reading);
