/*
 * Walks through a JSON text by recursive descent to find where it first breaks the rules. Checker
 * keeps one position, at_, that moves forward over what was good and stays where a step fails.
 * lineOfJsonFault() must run isGood() first; line() then turns the position it left into a line
 * number.
 */
#include "base/JsonFault.h"

#include <algorithm>

namespace {

class Checker {
public:
    explicit Checker(std::string_view json) : json_(json) {}

    // next() gives '\0' at the end but also for such a character within the text, so at_ decides
    // whether anything is left.
    bool isGood() { return value(0) && next() == '\0' && at_ >= json_.size(); }
    std::size_t line() const {
        const auto end = json_.begin() + static_cast<std::ptrdiff_t>(std::min(at_, json_.size()));
        return 1 + static_cast<std::size_t>(std::count(json_.begin(), end, '\n'));
    }

private:
    static constexpr int deepest = 64;

    /// The next character that is no blank, not yet taken.
    char next() {
        at_ = std::min(json_.find_first_not_of(" \t\r\n", at_), json_.size());
        return at_ < json_.size() ? json_[at_] : '\0';
    }

    bool take(char c) { return next() == c && ++at_; }

    bool value(int depth) {
        if (depth > deepest) return false;
        switch (next()) {
            case '{':
                return entries(depth, '}', true);
            case '[':
                return entries(depth, ']', false);
            case '"':
                return text();
            default:
                return word();
        }
    }

    bool entries(int depth, char close, bool haveNames) {
        ++at_;
        if (take(close)) return true;
        // After a comma another entry must follow: in `[1,]` value() meets the bracket, word()
        // finds an empty word and fails.
        do {
            if (haveNames && !(next() == '"' && text() && take(':'))) return false;
            if (!value(depth + 1)) return false;
        } while (take(','));
        return take(close);
    }

    // On failure at_ stays on the opening quote, so an unclosed text is reported where it starts.
    bool text() {
        for (auto end = at_ + 1; end < json_.size() && json_[end] != '\n'; ++end) {
            if (json_[end] == '"') {
                at_ = end + 1;
                return true;
            }
            // The escaped character is skipped, so in `"a\"b"` the inner quote doesn't end the
            // text.
            if (json_[end] == '\\') ++end;
        }
        return false;
    }

    /// A number, true, false or null; what is odd inside a number isn't noticed.
    bool word() {
        const auto end = std::min(json_.find_first_of(" \t\r\n,:]}", at_), json_.size());
        const auto word = json_.substr(at_, end - at_);
        const bool isGood = word == "true" || word == "false" || word == "null" ||
                            (!word.empty() && word.find_first_not_of("0123456789+-.eE") == word.npos);
        if (isGood) at_ = end;
        return isGood;
    }

    std::string_view json_;
    std::size_t at_ = 0;
};

}  // namespace

std::size_t lineOfJsonFault(std::string_view json) {
    Checker checker(json);
    return checker.isGood() ? 0 : checker.line();
}
