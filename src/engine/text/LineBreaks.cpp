#include "engine/text/LineBreaks.h"

#include <algorithm>
#include <string_view>

namespace {

struct Range {
    char32_t first;
    char32_t last;
};

constexpr Range ideographs[] = {
    {0x2E80, 0x30FF},    // radicals, punctuation, kana
    {0x3100, 0x312F},    // Bopomofo
    {0x3190, 0xA4CF},    // Han and Yi
    {0xF900, 0xFAFF},    // compatibility forms
    {0xFE30, 0xFE4F},    //
    {0xFF00, 0xFFEF},    // full-width forms
    {0xFFFC, 0xFFFC},    // a picture or link in the text
    {0x20000, 0x3FFFF},  // rare Han
};

// The vowels of the last row are written after the consonant, those of `neverLast` before it.
constexpr std::u32string_view neverFirst =
    U"!%),.:;?]}»’”…‥—–·"
    U"、。〃々〉》」』】〕〗〙〞ゝゞー・ぁぃぅぇぉっゃゅょァィゥェォッャュョ"
    U"！％），．：；？］｝～｡｣､･"
    U"ฯะาำๅๆ";
constexpr std::u32string_view neverLast =
    U"([{«‘“"
    U"〈《「『【〔〖〘〝"
    U"（［｛＄｢"
    U"เแโใไ";

bool isIdeograph(char32_t c) {
    return c >= ideographs[0].first && std::any_of(std::begin(ideographs), std::end(ideographs),
                                                   [c](Range r) { return c >= r.first && c <= r.last; });
}

bool isThai(char32_t c) { return c >= 0x0E01 && c <= 0x0E4E; }

}  // namespace

bool isBlank(char32_t c) {
    return c == ' ' || c == '\t' || (c >= 0x2000 && c <= 0x200B && c != 0x2007) || c == 0x3000;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    if (isBlank(after)) return false;
    if (isBlank(before)) return true;
    const bool inside = (isThai(before) && isThai(after)) || isIdeograph(before) || isIdeograph(after);
    return inside && neverFirst.find(after) == neverFirst.npos && neverLast.find(before) == neverLast.npos;
}
