/*
 * Helpers for numbers, UTF-8, splitting and joining, placeholders and escaping. UTF-8 is handled
 * at two levels: checking and repairing decode each character strictly, while counting and listing
 * characters trust the first byte and accept damaged text. The parsers return an empty optional
 * for bad input instead of throwing.
 */
#include "base/Text.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace text {
namespace {

// Bytes after the first in a UTF-8 character have the form 10xxxxxx, so the top two bits decide.
bool isContinuation(char c) { return (static_cast<unsigned char>(c) & 0xC0) == 0x80; }

// Never gives 0: a stray continuation byte, or one from 0xF8 up, counts as a character of its own,
// so loops that step by this length always advance.
std::size_t lengthByFirstByte(char c) {
    const auto byte = static_cast<unsigned char>(c);
    if (byte >= 0xF8) return 1;
    if (byte >= 0xF0) return 4;
    if (byte >= 0xE0) return 3;
    if (byte >= 0xC0) return 2;
    return 1;
}

/// The bytes of the first character, 0 when it is no UTF-8.
std::size_t lengthOfValid(std::string_view text) {
    // The text must not be empty.
    const auto first = static_cast<unsigned char>(text.front());
    if (first < 0x80) return 1;
    const std::size_t length = lengthByFirstByte(text.front());
    // A length of 1 means here that a byte from 0x80 up can't begin a character. The second test
    // catches a character broken off at the end of the text.
    if (length == 1 || length > text.size()) return 0;
    // Keeps the payload bits of the first byte: for length 3 the mask is 0x0F, so 0xE2 leaves 2.
    // Each further byte adds six bits, and E2 82 AC becomes 0x20AC.
    std::uint32_t code = first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if (!isContinuation(text[i])) return 0;
        code = code << 6 | (static_cast<unsigned char>(text[i]) & 0x3F);
    }
    // Indexed by length: the smallest code that needs so many bytes. C0 80 decodes to 0, which is
    // below 0x80, and is refused as an overlong form.
    constexpr std::array<std::uint32_t, 5> smallest = {0, 0, 0x80, 0x800, 0x10000};
    const bool isSurrogate = code >= 0xD800 && code <= 0xDFFF;
    return code < smallest[length] || code > 0x10FFFF || isSurrogate ? 0 : length;
}

/// Calls `visit` with each character, the last one perhaps incomplete.
template <class Visit>
void eachCharacter(std::string_view text, Visit visit) {
    while (!text.empty()) {
        // The length may reach past the end; substr then stops at the last byte.
        const auto character = text.substr(0, lengthByFirstByte(text.front()));
        visit(character);
        text.remove_prefix(character.size());
    }
}

std::string_view withoutBlanks(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

template <class Number>
std::optional<Number> parse(std::string_view text) {
    text = withoutBlanks(text);
    Number number{};
    // from_chars takes neither leading blanks nor a plus sign. The blanks are gone by now, but
    // "+5" is still refused.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must fill the whole text: "12x" fails although 12 was read, as do an empty text
    // and a value too large for the type.
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    return number;
}

int hexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

}  // namespace

std::string ofNumber(double number, int digits) {
    // Up to 2 to the power of 53 a double holds each whole number exactly. Those are printed in
    // full, since %g with 6 digits would turn 1500000 into 1.5e+06.
    constexpr double largestExact = 9007199254740992.0;
    if (std::abs(number) <= largestExact && number == std::trunc(number))
        return std::to_string(static_cast<std::int64_t>(number));
    std::array<char, 40> buffer;
    return {buffer.data(),
            static_cast<std::size_t>(std::snprintf(buffer.data(), buffer.size(), "%.*g", digits, number))};
}

std::optional<double> toNumber(std::string_view text) {
    const auto number = parse<double>(text);
    // from_chars also reads "inf" and "nan", which are turned away here.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<std::int64_t> toWhole(std::string_view text) { return parse<std::int64_t>(text); }

bool isUtf8(std::string_view text) {
    while (!text.empty()) {
        const auto length = lengthOfValid(text);
        if (length == 0) return false;
        text.remove_prefix(length);
    }
    return true;
}

std::string repaired(std::string_view text) {
    std::string out;
    while (!text.empty()) {
        const auto length = lengthOfValid(text);
        // Each bad byte becomes its own question mark: a three-byte character that lost its last
        // byte gives two.
        out += length > 0 ? text.substr(0, length) : "?";
        text.remove_prefix(std::max<std::size_t>(length, 1));
    }
    return out;
}

std::size_t length(std::string_view text) {
    std::size_t count = 0;
    eachCharacter(text, [&](std::string_view) { ++count; });
    return count;
}

std::vector<std::string> characters(std::string_view text) {
    std::vector<std::string> all;
    eachCharacter(text, [&](std::string_view character) { all.emplace_back(character); });
    return all;
}

std::string cut(std::string_view text, std::size_t bytes) {
    // This also keeps the index below inside the text. From there the cut moves back to the start
    // of a character: "aé" has three bytes, and cut to 2 it gives "a".
    if (bytes >= text.size()) return std::string(text);
    while (bytes > 0 && isContinuation(text[bytes])) --bytes;
    return std::string(text.substr(0, bytes));
}

// There is at least one piece, and empty ones are kept: "a,,b" gives three, an empty text gives
// one.
std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (std::size_t start = 0;;) {
        const auto end = text.find(separator, start);
        // Without a further separator the count is still larger than what is left, so the piece
        // runs to the end.
        pieces.emplace_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return pieces;
        start = end + 1;
    }
}

std::string join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string out;
    for (const auto& piece : pieces) {
        // Compares addresses, not contents, so a later piece equal to the first still gets its
        // separator.
        if (&piece != &pieces.front()) out += separator;
        out += piece;
    }
    return out;
}

std::string trimmed(std::string_view text) { return std::string(withoutBlanks(text)); }

std::string replaced(std::string_view text, std::string_view what, std::string_view with) {
    std::string out;
    for (std::size_t start = 0;;) {
        // An empty search text would be found at the same place forever, so it counts as not
        // found.
        const auto found = what.empty() ? std::string_view::npos : text.find(what, start);
        out += text.substr(start, found - start);
        if (found == std::string_view::npos) return out;
        out += with;
        // Goes on behind the match in the source, so inserted text is not searched again: "aaa"
        // with "aa" replaced by "b" gives "ba".
        start = found + what.size();
    }
}

// Placeholders count from 1: "{2} of {1}" with the arguments "ten" and "three" gives "three of
// ten". Braces inside an argument are not filled in turn.
std::string fill(std::string_view pattern, const std::vector<std::string>& arguments) {
    std::string out;
    const char* const end = pattern.data() + pattern.size();
    for (const char* c = pattern.data(); c != end;) {
        std::size_t number = 0;
        // When no digits follow the brace, the number stays 0 and the test below fails.
        const char* close = *c == '{' ? std::from_chars(c + 1, end, number).ptr : end;
        if (close != end && *close == '}' && number >= 1 && number <= arguments.size()) {
            out += arguments[number - 1];
            c = close + 1;
        } else {
            // Whatever is no valid placeholder is copied as it stands, so "{3}" with two arguments
            // stays visible.
            out += *c++;
        }
    }
    return out;
}

// Works letter by letter on the source, so the ampersands it writes are not escaped again. Both
// kinds of quotes are covered, which lets the result stand in a quoted attribute.
std::string escaped(std::string_view text) {
    std::string out;
    for (const char c : text) {
        switch (c) {
            case '&':
                out += "&amp;";
                break;
            case '<':
                out += "&lt;";
                break;
            case '>':
                out += "&gt;";
                break;
            case '"':
                out += "&quot;";
                break;
            case '\'':
                out += "&#39;";
                break;
            default:
                out += c;
        }
    }
    return out;
}

std::string percentEncoded(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string out;
    for (const char c : text) {
        // Must be unsigned, or the shift for bytes from 0x80 up could give a negative index. "é"
        // is encoded byte by byte as %C3%A9.
        const auto byte = static_cast<unsigned char>(c);
        if (plain.find(c) != std::string_view::npos)
            out += c;
        else
            (out += '%') += {digits[byte >> 4], digits[byte & 15]};
    }
    return out;
}

std::string percentDecoded(std::string_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Both digits must lie within the text. A percent sign without two hex digits is kept as
        // it is: "50%" stays "50%".
        const int high = text[i] == '%' && i + 2 < text.size() ? hexDigit(text[i + 1]) : -1;
        const int low = high >= 0 ? hexDigit(text[i + 2]) : -1;
        if (low >= 0) {
            out += static_cast<char>(high << 4 | low);
            i += 2;
        } else {
            // A plus means a blank, as in form data; a real plus has to arrive as %2B.
            out += text[i] == '+' ? ' ' : text[i];
        }
    }
    return out;
}

}  // namespace text
