#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A word of a row and what it stands for.
template <class Value>
using Named = std::pair<std::string_view, Value>;

/// What a stand-in is asked to show, told by a picture's name and by its row in the tables:
/// "button_green_160_50_pressed.png" is green, pressed and 160 x 50.
struct Wanted {
    std::string look;
    std::string id;                  ///< the name without folder, ending and size
    std::vector<std::string> words;  ///< the row's own and those of the name, in lower case
    std::string sign;                ///< a word of the row without small letters: "+", "🐎", "G", "7"
    std::string mark;                ///< `mark=`: a short text in a corner, for a grade or an amount
    std::string with;                ///< `with=`: a second, small sign
    std::string like;                ///< `like=`: the family whose row describes this person
    std::optional<Color> tint;       ///< `tint=`: the colour that the sign is dyed in
    std::string fault;               ///< a word of the row that could not be understood
    int inARow = 0;                  ///< the row's number, for tiles that are counted from 1 on
    int width = 80;
    int height = 80;
    /// Which of an animation's pictures this is, from 0. Outside a sheet an animation has four.
    int pose = 0;
    int poses = 4;

    /// The row is a look and what describes it: "plate red ✕". Without a size the name may tell it.
    Wanted(std::string_view row, std::string_view name, std::optional<Size> size = {});

    bool has(std::string_view word) const;
    bool hasAny(std::initializer_list<std::string_view> words) const;
    /// The first of the choices that is among the words.
    template <class Value, std::size_t N>
    std::optional<Value> named(const Named<Value> (&choices)[N]) const {
        for (const auto& [word, value] : choices)
            if (has(word)) return value;
        return {};
    }
    bool isPressed() const { return hasAny({"pressed", "press", "presssed", "presed", "pre"}); }
    bool isDisabled() const { return hasAny({"disabled", "disable"}); }
    /// The first colour among the words.
    std::optional<Color> color() const;
    /// The numbers of the id, as in "tile_3_12".
    std::vector<int> numbers() const;
    /// The first run of digits, 12 in "blue_MS12_run_back_3"; 0 without one.
    int firstNumber() const;
    /// Whose picture it is: "H1" in "hero_bust_H1".
    std::string who() const { return id.substr(id.rfind('_') + 1); }

private:
    void readRow(std::string_view row);
    /// False for an unknown option or a value that it cannot have. A plain word has no option.
    bool readWord(std::string_view option, const std::string& value);
    void readSize(std::string_view name);
};

/// The same for the same text on every machine.
unsigned hashOf(std::string_view text);
