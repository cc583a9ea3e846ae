/*
 * Cuts markup into runs of plain and tagged text, in their order. parseRichText looks for each '<'
 * and lets readTagged try the markup from there. That finds the end of the tag, its name and the
 * closing tag, while readAttributes passes each key and value to take, which fills the run. Where
 * readTagged gives nothing, the bracket stays in the plain text and the search goes on behind it.
 */
#include "ui/widgets/RichTextParser.h"

#include "base/Text.h"
#include "engine/Colors.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <optional>

namespace {

bool isWordLetter(unsigned char c) { return std::isalnum(c) || c == '_'; }

/// The text between the brackets of the tag at the front; angle brackets balance.
std::optional<std::string_view> tagAt(std::string_view markup) {
    // Of "<a x=<b>>" this gives "a x=<b>": the first '>' only brings the depth from 2 to 1.
    int depth = 0;
    for (std::size_t i = 0; i < markup.size(); ++i) {
        if (markup[i] == '<') ++depth;
        if (markup[i] == '>' && --depth == 0) return markup.substr(1, i - 1);
    }
    return {};
}

std::string_view nameOf(std::string_view tag) {
    const auto isLetter = [](unsigned char c) { return std::isalnum(c) != 0; };
    // Without a letter or digit the name is empty, and readTagged refuses the tag.
    const auto* first = std::find_if(tag.begin(), tag.end(), isLetter);
    return {first, std::size_t(std::find_if_not(first, tag.end(), isLetter) - first)};
}

std::string_view withoutQuotes(std::string_view value) {
    const std::size_t first = value.find_first_of("'\""), last = value.find_last_of("'\"");
    return first != value.npos && last > first + 1 ? value.substr(first + 1, last - first - 1) : value;
}

// Text that is no number counts as 0 and then has to pass the range like the rest. For a size,
// "0x18" gives 24 and "abc" gives nothing, since 0 is below 1.
std::optional<float> numberIn(std::string_view value, float least, float most) {
    float number = 0;
    if (value.starts_with("0x")) {
        int whole = 0;
        std::from_chars(value.data() + 2, value.data() + value.size(), whole, 16);
        number = float(whole);
    } else {
        number = float(text::toNumber(value).value_or(0));
    }
    return number >= least && number <= most ? std::optional(number) : std::nullopt;
}

std::optional<Color> colorIn(std::string_view value) {
    // Only the last six characters count, so "#80FFD200" is read as "#FFD200".
    const bool isHexadecimal = value.find('#') != value.npos && value.size() > 6;
    return readColor(isHexadecimal ? "#" + std::string(value.substr(value.size() - 6)) : std::string(value));
}

// Unknown keys are ignored, and of two equal keys the later one wins.
void take(ParsedRun& parsed, std::string_view key, std::string_view value) {
    RichRun& run = parsed.run;
    if (key == "color") run.color = colorIn(value);
    if (key == "size") run.size = numberIn(value, 1, 200);
    if (key == "font") run.font = value;
    if (key == "bold") run.bold = value == "true" || value == "TRUE" || value == "True";
    if (key == "outlineColor") run.outline = colorIn(value);
    if (key == "outlineSize") run.outlineWidth = numberIn(value, 0, 10).value_or(run.outlineWidth);
    if (key == "link") run.link = value;
    if (key == "img") parsed.img = value;
    if (key == "scale") parsed.scale = numberIn(value, 0.01f, 10).value_or(1);
}

ParsedRun readAttributes(std::string_view tag) {
    ParsedRun parsed;
    for (std::size_t at = tag.find('='); at != tag.npos; at = tag.find('=', at)) {
        std::size_t start = at;
        while (start > 0 && isWordLetter(tag[start - 1])) --start;
        const std::string_view key = tag.substr(start, at - start);
        const std::string_view rest = tag.substr(at + 1);
        // White space ends a value even between quotes.
        const std::string_view value = rest.substr(0, rest.find_first_of(" \t\r\n>"));
        take(parsed, key, withoutQuotes(value));
        // Skips the value, so that an '=' in it starts no new attribute: "link=a=b" has the one
        // value "a=b".
        at += 1 + value.size();
    }
    return parsed;
}

struct Tagged {
    ParsedRun run;
    std::size_t length;  ///< with both tags
};
std::optional<Tagged> readTagged(std::string_view markup) {
    const auto tag = tagAt(markup);
    // A tag needs an attribute, so "<b>" stays in the text.
    if (!tag || tag->starts_with('/') || tag->find('=') == tag->npos) return {};
    const std::string_view name = nameOf(*tag);
    if (name.empty()) return {};

    const std::size_t inside = tag->size() + 2;
    const std::string closing = text::of("</", name, ">");
    // The first closing tag of this name ends the run. For "<color=red>Hi</color>", inside is 11,
    // end 13 and the length 21.
    const std::size_t end = markup.find(closing, inside);
    if (end == markup.npos) return {};
    Tagged tagged{readAttributes(*tag), end + closing.size()};
    tagged.run.run.text = withoutEscapes(markup.substr(inside, end - inside));
    return tagged;
}

}  // namespace

std::vector<ParsedRun> parseRichText(std::string_view markup) {
    std::vector<ParsedRun> runs;
    std::size_t plain = 0;  // bytes before the next tag
    // Afterwards the markup begins at the tag, which the removal of the tag's length relies on.
    const auto endPlain = [&] {
        if (plain > 0) runs.push_back({{.text = withoutEscapes(markup.substr(0, plain))}});
        markup.remove_prefix(plain);
        plain = 0;
    };
    // Without another '<', plain becomes the whole rest, and the last endPlain takes it.
    while ((plain = std::min(markup.find('<', plain), markup.size())) < markup.size()) {
        const auto tagged = readTagged(markup.substr(plain));
        if (!tagged) {
            ++plain;
            continue;
        }
        endPlain();
        runs.push_back(tagged->run);
        markup.remove_prefix(tagged->length);
    }
    endPlain();
    return runs;
}
