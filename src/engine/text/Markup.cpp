/*
 * Turns markup into blocks of runs in three steps. The text is first cut into tokens, then tags
 * without a partner are turned back into text, and at last a reader walks through the tokens with
 * one stack for fonts and one for alignments. The reader pops its stacks without a check, so it
 * relies on the second step. Tokens are views into the markup, while the finished runs own their
 * strings.
 */
#include "engine/text/Markup.h"

#include "engine/Colors.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <iterator>
#include <utility>

namespace {

// The values are indices into `openOfKind`, whose length has to grow with them.
enum class Kind { Text, Font, Div, Break, Node };

struct TagName {
    std::string_view name;
    Kind kind;
    // Without a pair there is no closing form, so "</br>" stays text.
    bool isPair;
};

constexpr TagName tagNames[] = {
    {"font", Kind::Font, true},
    {"div", Kind::Div, true},
    {"br", Kind::Break, false},
    {"node", Kind::Node, false},
};

struct Token {
    // Not empty, and together the sources make up the whole markup; tokensOf() advances by their
    // length.
    std::string_view source;
    Kind kind = Kind::Text;
    bool closes = false;
};

constexpr std::string_view blanks = " \t\r\n";
constexpr std::string_view tagEnds = " \t\r\n/>";

/// The tag at the front of the text, or one "<" that is none.
Token readTag(std::string_view text) {
    // Only the "<" itself becomes text, so what follows is searched for tags again: "a < b<br/>"
    // gives "a ", "<", " b" and the tag.
    const Token noTag{text.substr(0, 1)};
    // The first ">" ends the tag, even between quotes.
    const std::size_t end = text.find_first_of("<>", 1);
    if (end == text.npos || text[end] == '<') return noTag;
    const bool closes = text.starts_with("</");
    const std::string_view inside = text.substr(closes ? 2 : 1);
    const std::string_view name = inside.substr(0, inside.find_first_of(tagEnds));
    const auto* known = std::find_if(std::begin(tagNames), std::end(tagNames),
                                     [name](const TagName& tag) { return tag.name == name; });
    if (known == std::end(tagNames) || (closes && !known->isPair)) return noTag;
    return {text.substr(0, end + 1), known->kind, closes};
}

std::vector<Token> tokensOf(std::string_view markup) {
    std::vector<Token> tokens;
    while (!markup.empty()) {
        tokens.push_back(markup.front() == '<' ? readTag(markup) : Token{markup.substr(0, markup.find('<'))});
        markup.remove_prefix(tokens.back().source.size());
    }
    return tokens;
}

/// A tag whose partner is missing is text.
void dropLonelyTags(std::vector<Token>& tokens) {
    // Pointers into `tokens`, which must not grow or shrink meanwhile.
    std::vector<Token*> open;
    std::array<int, 5> openOfKind{};
    const auto close = [&] {
        Token* last = open.back();
        open.pop_back();
        // The count goes down before the caller may change the kind to text.
        --openOfKind[std::size_t(last->kind)];
        return last;
    };
    for (Token& token : tokens) {
        if (token.kind != Kind::Font && token.kind != Kind::Div) continue;
        if (!token.closes) {
            open.push_back(&token);
            ++openOfKind[std::size_t(token.kind)];
        } else if (openOfKind[std::size_t(token.kind)] == 0) {
            token.kind = Kind::Text;
        } else {
            // Tags opened inside the one that closes here lose their partner: in
            // "<font><div></font></div>" the font pair stays and both div tags become text. The
            // count above zero ensures that the loop meets its partner before the stack is empty.
            while (Token* last = close()) {
                if (last->kind == token.kind) break;
                last->kind = Kind::Text;
            }
        }
    }
    for (Token* token : open) token->kind = Kind::Text;
}

/// The value of name='value', in quotes of either kind or none.
std::string_view attribute(std::string_view tag, std::string_view name) {
    for (std::size_t at = tag.find(name); at != tag.npos; at = tag.find(name, at + 1)) {
        const std::string_view rest = tag.substr(at + name.size());
        // A blank before and "=" right after make it a whole name, so "size" isn't found in
        // "data-size='3'". The tag begins with "<", so there is a character before the name.
        if (blanks.find(tag[at - 1]) == blanks.npos || !rest.starts_with('=')) continue;
        const char quote = rest.size() > 1 ? rest[1] : '>';
        if (quote == '\'' || quote == '"') return rest.substr(2, rest.find(quote, 2) - 2);
        return rest.substr(1, rest.find_first_of(tagEnds) - 1);
    }
    return {};
}

// The number at the front counts and the rest is ignored: "24px" is 24. Nothing readable, or a
// size outside 1 to 200, leaves the size unsaid.
std::optional<float> readSize(std::string_view text) {
    float size = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), size);
    const bool isUsable = read.ec == std::errc() && size >= 1 && size <= 200;
    return isUsable ? std::optional(size) : std::nullopt;
}

Align readAlign(std::string_view text) {
    return text == "center" || text == "centre" ? Align::Centre
           : text == "right"                    ? Align::Right
                                                : Align::Left;
}

class Reader {
public:
    // Good for one call, as the blocks are moved out and the state isn't reset.
    std::vector<RichBlock> read(std::string_view markup) {
        std::vector<Token> tokens = tokensOf(markup);
        dropLonelyTags(tokens);
        for (const Token& token : tokens) take(token);
        return std::move(blocks_);
    }

private:
    void take(const Token& token) {
        switch (token.kind) {
            case Kind::Text:
                // Escapes are resolved only after the tags were cut out, so "&lt;br/&gt;" is shown
                // as "<br/>" and breaks no line.
                return add(withoutEscapes(token.source));
            case Kind::Break:
                return add("\n");
            case Kind::Node:
                return addNode(attribute(token.source, "name"));
            case Kind::Font:
                return token.closes ? fonts_.pop_back() : openFont(token.source);
            case Kind::Div:
                return changeAlign(token);
        }
    }

    void openFont(std::string_view tag) {
        // Starts from the surrounding font, so an inner tag that says only the size keeps the
        // outer colour. A value that can't be read changes nothing either.
        RichRun font = fonts_.back();
        if (const auto color = readColor(attribute(tag, "color"))) font.color = color;
        if (const auto size = readSize(attribute(tag, "size"))) font.size = size;
        fonts_.push_back(std::move(font));
    }

    void changeAlign(const Token& div) {
        if (div.closes)
            aligns_.pop_back();
        else
            aligns_.push_back(readAlign(attribute(div.source, "align")));
        // The block itself waits for the next run, so an empty div leaves none, and a div right
        // after another begins just one.
        beginsBlock_ = true;
    }

    void add(std::string text) {
        RichRun run = fonts_.back();
        run.text = std::move(text);
        place(std::move(run));
    }

    void addNode(std::string_view name) {
        RichRun run = fonts_.back();
        run.node = name;
        place(std::move(run));
    }

    void place(RichRun run) {
        if (std::exchange(beginsBlock_, false)) blocks_.push_back({aligns_.back(), {}});
        blocks_.back().runs.push_back(std::move(run));
    }

    // The lowest entries stand for text outside all tags and are not popped, since each closing
    // tag left has its opening one.
    std::vector<RichRun> fonts_{{}};
    std::vector<Align> aligns_{Align::Left};
    std::vector<RichBlock> blocks_;
    bool beginsBlock_ = true;
};

}  // namespace

std::string withoutEscapes(std::string_view text) {
    constexpr std::pair<std::string_view, char> escapes[] = {
        {"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&#39;", '\''}};
    std::string plain;
    // One pass, and what it has written isn't read again: "&amp;lt;" becomes "&lt;", not "<".
    while (!text.empty()) {
        const auto* escape = std::find_if(std::begin(escapes), std::end(escapes), [text](const auto& known) {
            return text.starts_with(known.first);
        });
        const bool isEscape = escape != std::end(escapes);
        plain += isEscape ? escape->second : text.front();
        text.remove_prefix(isEscape ? escape->first.size() : 1);
    }
    return plain;
}

std::vector<RichBlock> readMarkup(std::string_view markup) { return Reader().read(markup); }
