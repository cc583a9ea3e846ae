/*
 * Works out the names of the frames in an image sheet from JSON tables, without opening an image.
 * The constructor loads the tables once, and lookups just read them. contentOf asks the layered
 * figures first and turns to the patterns if these yield nothing; there the first fitting pattern
 * decides, and its entries are expanded into frames.
 */
#include "engine/standins/SheetTable.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/standins/Pattern.h"

#include <algorithm>

namespace {

/// Tables may come from the update server.
constexpr std::int64_t mostFrames = 999;

// Clamps before narrowing to int, so a huge or negative number in a table becomes 999 or 0 instead
// of wrapping.
int countOf(const Data& data) { return int(std::clamp<std::int64_t>(data.whole(), 0, mostFrames)); }

// A path that yields nothing reads as an empty object, so it adds no rows and logs no error.
Data read(const Resources& resources, std::string_view path) {
    const JsonResult json = readJson(resources.read(path).value_or("{}"));
    if (!json) log::error(path, ": ", json.error);
    return json.data;
}

}  // namespace

SheetTable::SheetTable(const Resources& resources) {
    const Data table = read(resources, file);
    for (const auto& [pattern, content] : table["sheets"].entries()) sheets_.emplace_back(pattern, content);
    for (const Data& name : table["frameTables"].values()) {
        const Data rows = read(resources, name.text());
        for (const auto& [id, row] : rows.entries()) animations_.emplace_back(id, countOf(row["num"]));
    }
    Reading reading{std::string(LayerSheets::file)};
    readValue(layers_, read(resources, text::of(LayerSheets::file, ".json")), reading);
}

std::vector<SheetTable::Frames> SheetTable::framesOfLayer(std::string_view sheet) const {
    const auto kind = layers_.find(std::string(sheet.substr(0, sheet.find('_'))));
    // A name that is no longer than its kind ends here; substr below would otherwise start past
    // its end and throw.
    if (kind == layers_.end() || sheet.size() <= kind->first.size()) return {};
    std::vector<Frames> content;
    const std::string id(sheet.substr(kind->first.size() + 1));
    for (const auto& [name, count] : kind->second.animationsOf(kind->first, id)) {
        Frames& frames = content.emplace_back();
        // Pads to three digits, 7 as _007 and 42 as _042; the limit of 999 keeps that enough.
        for (int frame = 1; frame <= std::min<int>(count, mostFrames); ++frame)
            frames.push_back(text::of(name, frame < 10 ? "_00" : frame < 100 ? "_0" : "_", frame, ".png"));
    }
    return content;
}

std::vector<SheetTable::Frames> SheetTable::contentOf(std::string_view sheet) const {
    if (auto frames = framesOfLayer(sheet); !frames.empty()) return frames;
    const auto row = std::find_if(sheets_.begin(), sheets_.end(),
                                  [sheet](const auto& each) { return fitsPattern(each.first, sheet); });
    if (row == sheets_.end()) return {};
    // Removed after the full name has chosen the pattern: sword_effect can match a pattern of its
    // own, yet @ becomes sword.
    constexpr std::string_view effects = "_effect";
    if (sheet.ends_with(effects)) sheet.remove_suffix(effects.size());

    std::vector<Frames> content;
    for (const Data& entry : row->second.values()) {
        const std::string name = text::replaced(entry.isList() ? entry[1].text() : entry.text(), "@", sheet);
        // Must be tested before the single #. With count 3, a##.png gives three separate pictures,
        // a01.png to a03.png, while a#.png gives one animation of a1.png to a3.png.
        if (entry.isList() && name.find("##") != name.npos) {
            for (int tile = 1; tile <= countOf(entry[2]); ++tile)
                content.push_back({text::replaced(name, "##", text::of(tile < 10 ? "0" : "", tile))});
        } else if (entry.isList()) {
            Frames& frames = content.emplace_back();
            for (int frame = 1; frame <= countOf(entry[2]); ++frame)
                frames.push_back(text::replaced(name, "#", std::to_string(frame)));
        } else if (name.ends_with(".png")) {
            content.push_back({name});
        } else {
            // Any other name is a pattern for the ids of the frame tables; each id that fits adds
            // an animation, unless it has no frames.
            for (const auto& [id, count] : animations_) {
                if (count == 0 || !fitsPattern(name, id)) continue;
                Frames& frames = content.emplace_back();
                for (int frame = 1; frame <= count; ++frame)
                    frames.push_back(text::of(id, '_', frame, ".png"));
            }
        }
    }
    return content;
}
