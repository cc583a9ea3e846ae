#include "engine/standins/StandIns.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/standins/DrawnPictures.h"
#include "engine/standins/Glyphs.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Wanted.h"
#include "engine/text/FontFiles.h"

#include <algorithm>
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

bool isDigit(char c) { return c >= '0' && c <= '9'; }

bool matches(std::string_view pattern, std::string_view name) {
    std::size_t p = 0, n = 0;
    std::size_t star = pattern.npos, retry = 0;
    while (n < name.size()) {
        if (p < pattern.size() && pattern[p] == '*') {
            star = p++;
            retry = n;
        } else if (p < pattern.size() && pattern[p] == '#' && isDigit(name[n])) {
            ++p;
            while (n < name.size() && isDigit(name[n])) ++n;
        } else if (p < pattern.size() && (pattern[p] == '?' || pattern[p] == name[n])) {
            ++p, ++n;
        } else if (star != pattern.npos) {
            p = star + 1;
            n = ++retry;
        } else {
            return false;
        }
    }
    return pattern.find_first_not_of('*', p) == pattern.npos;
}

const Row* find(const Table& table, std::string_view name) {
    const auto row = std::find_if(table.begin(), table.end(),
                                  [name](const Row& row) { return matches(row.pattern, name); });
    return row == table.end() ? nullptr : &*row;
}

/// How much of a name the pattern spells out.
auto exactness(const Row& row) {
    return std::count_if(row.pattern.begin(), row.pattern.end(), [](char c) { return c != '*'; });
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
        : letters(packagedFont("DejaVuSansCondensed.ttf")), glyphs(packagedFont("NotoColorEmoji.ttf")) {
        for (const std::string& path : resources.list("images/")) {
            if (!path.ends_with(".json")) continue;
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
        for (const std::string& person : {"_" + wanted.who(), "_" + first, std::string()}) {
            const std::string name = wanted.like + person + ".png";
            const Row* model = listed(name);
            if (!model) continue;
            const std::string look = wholeLook(*model, name, depth + 1);
            return row.look + look.substr(std::min(look.find(' '), look.size()));
        }
        return row.look;
    }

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
    const Row* row = parts().listed(file);
    if (!row) row = find(parts().unlisted, file);
    const std::string look = row ? parts().wholeLook(*row, file) : "icon";
    const Wanted wanted(look, file, row ? row->size : std::nullopt);
    const std::string name = text::of(file, " ", look, " ", wanted.width, " ", wanted.height);
    if (const auto drawn = drawn_ ? drawn_->find(name) : nullptr) return *drawn;
    Image image(wanted.width, wanted.height);
    Board board{wanted, parts().letters, parts().glyphs, image};
    findLook(wanted.look)(board);
    board.drawMarks();
    if (drawn_) drawn_->keep(name, image);
    return image;
}
