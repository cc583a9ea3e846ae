/*
 * Turns a row of the tables and a picture's name into the fields of a Wanted. The constructor
 * strips the name, lets `readSize` take a size out of it, and then `readRow` uses the digits of
 * the remaining id to choose among the alternatives in the row. The name's own words are added
 * after the row's, and the sign and the numbers of the id are evaluated last. The later steps
 * build on the id and the sign that earlier ones set, so their order matters.
 */
#include "engine/standins/Wanted.h"

#include "base/Text.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <utility>

namespace {

struct NamedColor {
    std::string_view word;
    Color color;
};

constexpr NamedColor colors[] = {
    {"green", palette::green},   {"blue", palette::blue},      {"red", palette::red},
    {"yellow", palette::yellow}, {"violet", palette::violet},  {"purple", palette::violet},
    {"orange", palette::orange}, {"grey", palette::grey},      {"gray", palette::grey},
    {"white", palette::mist},    {"black", palette::ink},      {"brown", palette::leather},
    {"gold", palette::gold},     {"parchment", palette::sand}, {"slate", palette::slate},
    {"pink", {206, 108, 140}},   {"wathet", {110, 176, 214}},  {"crimson", palette::crimson},
};

/// Words that describe are written in small letters; all others are there to be shown.
bool isSign(std::string_view word) {
    // A "-" does not count as a sign, so a list such as "G,-" can leave a member of a family
    // without one.
    return std::none_of(word.begin(), word.end(),
                        [](unsigned char c) { return std::islower(c) || c == '-'; });
}

/// Larger ones are no places on a map, and names may come from anywhere.
constexpr unsigned largestNumber = 100'000;
constexpr std::string_view digits = "0123456789";

// The whole text has to be digits: "12a", "-3", an empty text and a number too big for the type
// all give nothing. The limit also keeps the conversion to int in range.
std::optional<int> numberOf(std::string_view text) {
    unsigned number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number > largestNumber)
        return std::nullopt;
    return int(number);
}

// Empty parts are dropped, so "a__b" gives two. The parts are views into `text`, which must
// outlive them; `readSize` also relies on this to find where a part began.
std::vector<std::string_view> split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const auto end = std::min(text.find_first_of(separators), text.size());
        if (end > 0) parts.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

/// "mGuildHelp" holds the words "m", "guild" and "help".
void addWords(std::vector<std::string>& words, std::string_view part) {
    std::string word;
    char last = 0;
    for (const char c : part) {
        const bool begins =
            std::isupper(static_cast<unsigned char>(c)) && std::islower(static_cast<unsigned char>(last));
        if (begins) words.push_back(std::exchange(word, {}));
        word += char(std::tolower(static_cast<unsigned char>(c)));
        // Keeps the letter as it was written. Compared with the lowered one, "MS12" would fall
        // apart into "m" and "s12" instead of staying "ms12".
        last = c;
    }
    if (!word.empty()) words.push_back(std::move(word));
}

/// A side of a picture, as names write it: not the number of a frame or of a field on a map.
std::optional<int> sideOf(std::string_view text) {
    const auto number = text.starts_with('0') ? std::nullopt : numberOf(text);
    return number && *number >= 8 && *number <= 1024 ? number : std::nullopt;
}

std::optional<Color> colorNamed(std::string_view word) {
    for (const auto& [name, color] : colors)
        if (word == name) return color;
    return std::nullopt;
}

/// Every run of digits: 2 and 5 in "GEM2_5".
std::vector<int> digitRuns(std::string_view id) {
    std::vector<int> runs;
    for (auto at = id.find_first_of(digits); at != id.npos; at = id.find_first_of(digits)) {
        id.remove_prefix(at);
        const auto end = std::min(id.find_first_not_of(digits), id.size());
        // A run too long to be a number counts as 0 instead of being skipped, so the first and
        // last run keep their places.
        runs.push_back(numberOf(id.substr(0, end)).value_or(0));
        id.remove_prefix(end);
    }
    return runs;
}

/// One of "a,b,c" for member 1, 2, 3 of a family; further members begin again.
std::string_view choose(std::string_view list, unsigned member) {
    // Adding the size before taking 1 away keeps member 0 from wrapping round. Of three choices,
    // member 1 gets the first, member 4 the first again and member 0 the last.
    const auto choices = split(list, ",");
    return choices.empty() ? list : choices[(member + choices.size() - 1) % choices.size()];
}

}  // namespace

Wanted::Wanted(std::string_view row, std::string_view name, std::optional<Size> size) {
    // Without a slash `rfind` gives `npos`, and adding 1 makes it 0, so nothing is removed.
    // Without a dot the next line likewise keeps the whole name.
    name.remove_prefix(name.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    id = name;
    readSize(name);
    if (size) {
        width = int(size->width);
        height = int(size->height);
    }
    readRow(row);
    if (size) id = name;  // What looked like a size in it is none, as in "tile_10_12".
    // The row's words are already in the list, so `color` prefers a colour of the row to one in
    // the name. The full name is split here, as the id may have lost what follows a size, such as
    // "pressed".
    for (const std::string_view part : split(name, "_ -")) addWords(words, part);
    inARow = numberOf(sign).value_or(0);
    // Names count from 1 and poses from 0: with four poses a 6 becomes 5 % 4 = 1, and a 0 stays at
    // 0.
    if (const auto all = numbers(); !all.empty()) pose = std::max(0, all.back() - 1) % poses;
}

void Wanted::readRow(std::string_view row) {
    const auto all = split(row, " ");
    const std::vector<int> runs = digitRuns(id);
    // Looked up before the loop, because it governs the lists of every word, wherever it stands in
    // the row. For "hero1_5" it makes the member 1 instead of 5, while "#" still becomes 5.
    const bool byFirst = std::find(all.begin(), all.end(), "by=first") != all.end();
    const unsigned member = runs.empty() ? hashOf(id) / 8 : unsigned(byFirst ? runs.front() : runs.back());
    const std::string number = runs.empty() ? "" : std::to_string(runs.back());
    for (const std::string_view word : all) {
        // The search starts at the second character, so that a lone "=" remains a plain word.
        const auto equals = word.find('=', 1);
        const std::string_view option = equals == word.npos ? "" : word.substr(0, equals);
        const std::string_view list = equals == word.npos ? word : word.substr(equals + 1);
        const std::string value = text::replaced(choose(list, member), "#", number);
        if (!readWord(option, value)) fault = word;
    }
}

bool Wanted::readWord(std::string_view option, const std::string& value) {
    if (option == "by") return value == "first";
    // The assignment is meant: "-" names no colour and so clears the tint, yet it is accepted,
    // while an unknown colour is reported as a fault.
    if (option == "tint") return (tint = colorNamed(value)) || value == "-";
    if (option == "mark")
        mark = value == "-" ? "" : value;
    else if (option == "with")
        with = value == "-" ? "" : value;
    else if (option == "like")
        like = value;
    else if (!option.empty())
        return false;
    else if (look.empty())
        look = value;
    else if (isSign(value))
        sign = value;
    else
        words.push_back(value);
    return true;
}

void Wanted::readSize(std::string_view name) {
    const auto parts = split(name, "_x");
    for (std::size_t i = 1; i < parts.size(); ++i) {
        const auto w = sideOf(parts[i - 1]);
        const auto h = sideOf(parts[i]);
        if (!w || !h) continue;
        width = *w;
        height = *h;
        const std::size_t before = parts[i - 1].data() - name.data();
        // In "button_green_160_50_pressed" the width begins at 13, so the id is the first 12
        // characters, "button_green". If several pairs fit, the last one wins. A name that starts
        // with its size keeps its id whole.
        if (before > 1) id = name.substr(0, before - 1);
    }
}

bool Wanted::has(std::string_view word) const {
    return std::find(words.begin(), words.end(), word) != words.end();
}

bool Wanted::hasAny(std::initializer_list<std::string_view> any) const {
    return std::any_of(any.begin(), any.end(), [this](std::string_view word) { return has(word); });
}

std::optional<Color> Wanted::color() const {
    for (const std::string& word : words)
        if (const auto color = colorNamed(word)) return color;
    return std::nullopt;
}

std::vector<int> Wanted::numbers() const {
    std::vector<int> found;
    // Counts parts that are numbers as a whole, so "MS12" adds nothing here, though `firstNumber`
    // finds its 12.
    for (const std::string_view part : split(id, "_ -"))
        if (const auto number = numberOf(part)) found.push_back(*number);
    return found;
}

int Wanted::firstNumber() const {
    const std::vector<int> runs = digitRuns(id);
    return runs.empty() ? 0 : runs.front();
}

unsigned hashOf(std::string_view text) {
    unsigned value = 2166136261u;
    // Overflow of an unsigned number is well defined, and reading bytes as unsigned char gives the
    // same value whether plain char is signed or not.
    for (const unsigned char c : text) value = (value ^ c) * 16777619u;
    return value;
}
