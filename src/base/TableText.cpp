/*
 * Writes nested data as indented text, calling itself for each inner table one level deeper.
 */
#include "base/TableText.h"

#include "base/Text.h"

#include <algorithm>
#include <cctype>

namespace {

std::string inQuotes(std::string_view text) {
    std::string out = "\"";
    for (const char letter : text) {
        if (letter == '"' || letter == '\\') out += '\\';
        text::append(out, letter == '\n' ? std::string_view("\\n") : std::string_view(&letter, 1));
    }
    return out + '"';
}

// A whole number stands bare in brackets, a word needs none, and the rest is quoted: 3 gives [3],
// hp gives hp, 2nd gives ["2nd"].
std::string nameOf(std::string_view key) {
    if (text::toWhole(key)) return text::of('[', key, ']');
    const bool isWord = !key.empty() && std::all_of(key.begin(), key.end(), [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_';
    });
    return isWord && !std::isdigit(static_cast<unsigned char>(key.front())) ? std::string(key)
                                                                            : "[" + inQuotes(key) + "]";
}

}  // namespace

std::string table2String(const Data& table, int depth) {
    if (!table.isContainer()) return table.isText() ? inQuotes(table.text()) : table.text("nil");
    // At depth 1 the entries get two tabs and the closing brace one. The opening brace gets none,
    // since it follows the name.
    const std::string indent(depth, '\t');
    std::string out = "{\n";
    table.each([&](std::string_view key, const Data& value) {
        text::append(out, text::of(indent, '\t', nameOf(key), " = ", table2String(value, depth + 1), ",\n"));
    });
    return out + indent + "}";
}
