/*
 * Prepares the players' messages for display: it finds map coordinates in a text, splits the text
 * into runs around them, and picks translation or original. findPlace does the parsing, and
 * withPlace only cuts at the offsets that it returns.
 */
#include "game/chat/views/ChatTexts.h"

#include "base/Text.h"
#include "game/guild/GuildLooks.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVColor.h"

namespace {

// Nine digits fit into a 32-bit int, as 999999999 is below 2147483647; ten might not.
constexpr std::size_t mostDigits = 9;

/// Reads `label` and the number behind it, and moves on past them.
std::optional<int> readNumber(std::string_view text, std::size_t& at, std::string_view label) {
    if (text.substr(at, label.size()) != label) return {};
    const std::size_t begin = at + label.size();
    const std::size_t end = std::min(text.find_first_not_of("0123456789", begin), text.size());
    // No digits or too many count as no number, and `at` stays where it was.
    if (end == begin || end - begin > mostDigits) return {};
    at = end;
    return int(text::toWhole(text.substr(begin, end - begin)).value_or(0));
}

}  // namespace

std::optional<PlaceInText> findPlace(std::string_view text) {
    // A failed start doesn't end the search: in "OK: K:1 X:2 Y:3" the "K:" at 1 has no digit
    // behind it, and the one at 4 matches up to 15.
    for (std::size_t begin = text.find("K:"); begin != text.npos; begin = text.find("K:", begin + 1)) {
        std::size_t end = begin;
        const auto kingdom = readNumber(text, end, "K:");
        const auto x = kingdom ? readNumber(text, end, " X:") : std::nullopt;
        const auto y = x ? readNumber(text, end, " Y:") : std::nullopt;
        if (y) return PlaceInText{begin, end, {*kingdom, {*x, *y}}};
    }
    return {};
}

std::vector<RichRun> withPlace(const std::string& text) {
    const auto place = findPlace(text);
    if (!place) return {{.text = text}};
    return {{.text = text.substr(0, place->begin)},
            {.text = text.substr(place->begin, place->end - place->begin), .color = QVColor::blue},
            {.text = text.substr(place->end)}};
}

// The result refers to the stored translation or to the message itself, so it must not outlive
// either.
const std::string& shownContent(const ChatDataStruct& message) {
    const auto* translation = _GPSC<SChatCommand>()->getTranslation(message.msgId);
    return translation ? translation->content : message.content;
}

std::string shortLine(const ChatDataStruct& message) {
    const std::string& content = shownContent(message);
    return message.name.empty() ? content : withGuildTag(message.gSN, message.name) + ": " + content;
}
