/*
 * Turns a text key and its arguments into plain text, markup and a link. The pattern is fetched
 * with its places still open, the marker is cut out of it, and then it is filled twice: with the
 * arguments as they are for the plain text, and with escaped ones for the markup.
 */
#include "game/notices/NoticeText.h"

#include "base/Log.h"
#include "base/Text.h"
#include "core/language/LangManager.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

/// The text with {1}, {2} … still in it, so that the arguments can wait until the marker is out.
std::string patternOf(const std::string& key) {
    constexpr int mostPlaces = 9;
    std::vector<std::string> marks;
    // Each place is filled with its own number between two control characters, which become braces
    // below: {3} turns into 3 between the two and then into {3} again.
    for (int place = 1; place <= mostPlaces; ++place) marks.push_back(text::of('\x01', place, '\x02'));
    std::string text = gLanguage->getMarkup(key, marks);
    std::ranges::replace(text, '\x01', '{');
    std::ranges::replace(text, '\x02', '}');
    return text;
}

struct Marker {
    std::string event;
    std::vector<std::string> values;
};

/// Takes the marker out of the text.
Marker cutMarker(std::string& text, const std::vector<std::string>& arguments) {
    constexpr std::string_view head = "event:";
    const std::size_t begin = text.find(head);
    if (begin == text.npos) return {};
    const auto skip = [&text](std::size_t from, std::string_view characters) {
        return std::min(text.find_first_not_of(characters, from), text.size());
    };
    // A name is letters with at most one underscore between them, as in SHOW_RALLY. An "event:"
    // without a letter after it is ordinary text and stays.
    std::size_t end = skip(begin + head.size(), letters);
    if (end == begin + head.size()) return {};
    if (end < text.size() && text[end] == '_') end = skip(end + 1, letters);
    Marker marker{text.substr(begin + head.size(), end - begin - head.size()), {}};
    // With the arguments A, 7, 120, 340 the marker "event:KINGDOM_POS,{2},{3},{4}" yields 7, 120
    // and 340. A comma that neither a brace nor a digit follows ends the marker and stays in the
    // text.
    while (end < text.size() && text[end] == ',') {
        const std::size_t next = skip(end + 1, "{}0123456789");
        if (next == end + 1) break;
        marker.values.push_back(text::fill(text.substr(end + 1, next - end - 1), arguments));
        end = next;
    }
    text.erase(begin, end - begin);
    return marker;
}

bool isNumber(const std::string& text) {
    // Nine digits stay below 1,000,000,000 and fit a 32-bit int, so std::stoi can't throw on them.
    // A sign fails the check as well.
    constexpr std::size_t mostDigits = 9;
    return !text.empty() && text.size() <= mostDigits &&
           std::ranges::all_of(text, [](unsigned char c) { return std::isdigit(c); });
}

LineLink linkOf(const Marker& marker) {
    const auto& values = marker.values;
    if (marker.event == "KINGDOM_POS") {
        if (values.size() < 3 || !std::all_of(values.begin(), values.begin() + 3, isNumber)) return {};
        return MapPlace{std::stoi(values[0]), {std::stoi(values[1]), std::stoi(values[2])}};
    }
    if (marker.event == "SHOW_RALLY") {
        if (values.empty() || values[0].find_first_not_of("0123456789") != values[0].npos) return {};
        return RallyLink{values[0]};
    }
    // The marker is already out of the text, so the notice still appears, only without a link.
    if (!marker.event.empty()) log::warn("no line of the chat can lead to the event ", marker.event);
    return {};
}

}  // namespace

NoticeText readNoticeText(const std::string& key, const std::vector<std::string>& arguments) {
    std::string pattern = patternOf(key);
    const Marker marker = cutMarker(pattern, arguments);
    std::vector<std::string> escaped;
    for (const std::string& argument : arguments) escaped.push_back(text::escaped(argument));
    return {text::fill(pattern, arguments), text::fill(pattern, escaped), linkOf(marker)};
}
