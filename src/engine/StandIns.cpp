/*
 * Draws a replacement image from nothing but a picture's name. The name picks a row, `Wanted`
 * works out the size and look from it, and the look found for that draws on a `Board` over the
 * image.
 */
#include "engine/StandIns.h"

#include "engine/Resources.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Wanted.h"

#include <algorithm>
#include <string>

namespace {

struct Row {
    std::string_view word;
    std::string_view look;
};

// The first row whose word occurs in the name wins, so "button_bg" is a plate, not a frame. The
// empty word occurs in every name and must stay last; thanks to it the search in `draw` always
// finds a row.
constexpr Row rows[] = {
    {"button", "plate"}, {"btn", "plate"},    {"scale9", "frame"},
    {"bg", "frame"},     {"progress", "bar"}, {"", "icon"},
};

}  // namespace

struct StandIns::Parts {
    explicit Parts(const std::string& font) : letters(font) {}
    Letters letters;
};

StandIns::StandIns(const Resources& resources)
    : parts_(std::make_unique<Parts>(resources.find("DejaVuSansCondensed.ttf").value_or(""))) {}

StandIns::~StandIns() = default;

bool StandIns::lists(std::string_view name) const {
    return name.find("_80_80") != name.npos || name.starts_with("button_");
}

Image StandIns::draw(std::string_view name) const {
    const auto row = std::find_if(std::begin(rows), std::end(rows),
                                  [name](const Row& row) { return name.find(row.word) != name.npos; });
    const Wanted wanted(row->look, name);
    Image image(wanted.width, wanted.height);
    Board board{wanted, parts_->letters, image};
    findLook(wanted.look)(board);
    return image;
}
