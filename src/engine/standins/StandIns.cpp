#include "engine/standins/StandIns.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/drawing/Atlas.h"
#include "engine/drawing/ImageFile.h"
#include "engine/standins/DrawnPictures.h"
#include "engine/standins/Glyphs.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Pattern.h"
#include "engine/standins/SheetTable.h"
#include "engine/standins/Wanted.h"
#include "engine/text/FontFiles.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <string>
#include <vector>

namespace {

struct Row {
    std::string pattern;  ///< "*" stands for any text, "?" for one character, "#" for a number
    std::string look;     ///< with what describes it: "plate red ✕"
    std::optional<Size> size;
};
using Table = std::vector<Row>;

/// Rows that are `like=` each other must not do so for ever.
constexpr int deepestLikeness = 3;

bool isFigure(const Wanted& wanted) { return wanted.look == "figure" || wanted.look == "avatar"; }

/// Memory is spared by showing each pose of all but the shortest animations for two frames or more.
int posesOf(const Wanted& wanted, int frames) {
    if (isFigure(wanted)) return std::min(frames, posesOfFigure(wanted));
    return frames <= 8 ? frames : std::min(12, (frames + 1) / 2);
}

/// Texels in a point. A battle shows its figures a quarter larger; light and smoke need few. The sheets of
/// walking lords are many and large.
constexpr Named<float> densities[] = {{"sharp", 1.25f}, {"soft", 0.625f}, {"fair", 0.8f}, {"spare", 0.7f}};

const Row* find(const Table& table, std::string_view name) {
    const auto row = std::find_if(table.begin(), table.end(),
                                  [name](const Row& row) { return fitsPattern(row.pattern, name); });
    return row == table.end() ? nullptr : &*row;
}

/// How much of a name the pattern spells out.
auto exactness(const Row& row) {
    return std::count_if(row.pattern.begin(), row.pattern.end(),
                         [](char c) { return c != '*' && c != '?' && c != '#'; });
}

/// Why the row cannot be drawn; empty when it can.
std::string faultOf(const Row& row, const Glyphs& glyphs, const Letters& letters) {
    // One member of the family for each choice of the longest list that the row could hold.
    const auto members = std::count(row.look.begin(), row.look.end(), ',') + 1;
    for (int member = 1; member <= members; ++member) {
        const Wanted wanted(row.look, std::to_string(member));
        if (!findLook(wanted.look)) return "no look " + wanted.look;
        if (!wanted.fault.empty()) return "cannot read " + wanted.fault;
        for (const std::string& sign : {wanted.sign, wanted.with})
            if (glyphs.hasFont() && !letters.canWrite(sign) && !glyphs.has(sign)) return "no glyph " + sign;
    }
    return "";
}

bool isSide(const Data& data) {
    const auto side = data.asWhole();
    return side && *side > 0 && *side <= longestImageSide;
}

std::optional<Row> readRow(const std::string& pattern, const Data& data) {
    Row row{pattern, data.isList() ? data[1].text() : data.text(), {}};
    if (data.size() > 1) {
        if (!isSide(data[2]) || !isSide(data[3])) return std::nullopt;
        row.size = Size{float(data[2].whole()), float(data[3].whole())};
    }
    return row;
}

}  // namespace

struct StandIns::Parts {
    explicit Parts(const Resources& resources)
        : resources(resources),
          letters(packagedFont("DejaVuSansCondensed.ttf")),
          glyphs(packagedFont("NotoColorEmoji.ttf")) {
        for (const std::string& path : resources.list("images/")) {
            if (!path.ends_with(".json") || path == SheetTable::file) continue;
            Table& table = path == "images/common.json"     ? common
                           : path == "images/unlisted.json" ? unlisted
                                                            : features.emplace_back();
            table = readTable(resources, path);
        }
    }

    Table readTable(const Resources& resources, const std::string& path) const {
        const JsonResult json = readJson(resources.read(path).value_or(""));
        if (!json) log::error(path, ": ", json.error);
        Table table;
        for (const auto& [pattern, data] : json.data.entries()) {
            auto row = readRow(pattern, data);
            const std::string fault = row ? faultOf(*row, glyphs, letters) : "no such size";
            if (fault.empty())
                table.push_back(std::move(*row));
            else
                log::error(path, ", ", pattern, ": ", fault);
        }
        return table;
    }

    /// Between features the more exact pattern wins, so that the names of their files decide nothing.
    const Row* listed(std::string_view file) const {
        const Row* best = nullptr;
        for (const Table& table : features)
            if (const Row* row = find(table, file); row && (!best || exactness(*row) > exactness(*best)))
                best = row;
        return best ? best : find(common, file);
    }

    /// With `like=avatar`, "hero_img_H1.png" also gets the words that describe "avatar_H1.png". The person is
    /// the name's last word, else its first, unless `like=` names one.
    std::string wholeLook(const Row& row, std::string_view file, int depth = 0) const {
        const Wanted wanted(row.look, file, row.size);
        if (wanted.like.empty() || depth == deepestLikeness) return row.look;
        const std::string first = wanted.id.substr(0, wanted.id.find('_'));
        for (const std::string& person : {std::string(), "_" + wanted.who(), "_" + first}) {
            const std::string name = wanted.like + person + ".png";
            const Row* model = listed(name);
            if (!model) continue;
            const std::string look = wholeLook(*model, name, depth + 1);
            return row.look + look.substr(std::min(look.find(' '), look.size()));
        }
        return row.look;
    }

    /// The whole look and perhaps the size, for any name.
    std::pair<std::string, std::optional<Size>> describe(std::string_view file) const {
        const Row* row = listed(file);
        if (!row) row = find(unlisted, file);
        if (!row) return {"icon", {}};
        return {wholeLook(*row, file), row->size};
    }

    /// The image has a border of this width around the picture.
    Image paint(const Wanted& wanted, int border = 0) const {
        Image image(wanted.width + 2 * border, wanted.height + 2 * border);
        Board board{wanted, letters, glyphs, resources, image};
        board.box = inset(board.box, float(border));
        findLook(wanted.look)(board);
        board.drawMarks();
        return image;
    }

    const Resources& resources;
    Letters letters;
    Glyphs glyphs;
    std::vector<Table> features;
    Table common;
    Table unlisted;
};

StandIns::StandIns(const Resources& resources, DrawnPictures* drawn) : resources_(resources), drawn_(drawn) {}
StandIns::~StandIns() = default;

const StandIns::Parts& StandIns::parts() const {
    std::call_once(first_, [this] { parts_ = std::make_unique<Parts>(resources_); });
    return *parts_;
}

bool StandIns::lists(std::string_view file) const { return parts().listed(file) != nullptr; }

Image StandIns::draw(std::string_view file) const {
    const auto [look, size] = parts().describe(file);
    const Wanted wanted(look, file, size);
    const auto paint = [&] { return parts().paint(wanted); };
    if (!drawn_) return paint();
    return *drawn_->pictures.get(text::of(file, " ", look, " ", wanted.width, " ", wanted.height), paint);
}

std::vector<std::vector<std::string>> StandIns::contentOf(std::string_view sheet) const {
    std::call_once(firstSheet_, [this] { sheets_ = std::make_unique<SheetTable>(resources_); });
    return sheets_->contentOf(sheet);
}

std::vector<LoosePicture> StandIns::drawPoses(const std::vector<std::string>& frames) const {
    const auto [look, size] = parts().describe(frames[0]);
    const Wanted first(look, frames[0], size);
    const Size points{float(first.width), float(first.height)};
    if (drawn_ && !drawn_->areSheetsSeen) return {{frames, std::make_shared<Cutting>(Image(1, 1)), points}};
    const int count = int(frames.size());
    const int poses = posesOf(first, count);
    const float density = first.named(densities).value_or(1);

    // On a page a raised weapon may stick out of its frame.
    const int overhang = isFigure(first) ? first.height / 4 : 0;

    std::vector<LoosePicture> pictures;
    for (int pose = 0; pose < poses; ++pose) {
        const std::string& file = frames[std::size_t(pose)];  // some looks go by the number in the name
        Wanted wanted(look, file, size);
        wanted.pose = pose, wanted.poses = poses;
        wanted.width = int(std::ceil(float(first.width) * density));
        wanted.height = int(std::ceil(float(first.height) * density));
        const std::string name =
            text::of(file, " of ", poses, " ", look, " ", wanted.width, " ", wanted.height);
        const auto paint = [&] { return Cutting(parts().paint(wanted, overhang)); };
        pictures.push_back(
            {.cutting = drawn_ ? drawn_->poses.get(name, paint) : std::make_shared<Cutting>(paint()),
             .size = points,
             .density = density});
    }
    for (int frame = 0; frame < count; ++frame)
        pictures[std::size_t(frame * poses / count)].names.push_back(frames[std::size_t(frame)]);
    return pictures;
}
