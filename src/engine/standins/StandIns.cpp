#include "engine/standins/StandIns.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/standins/DrawnPictures.h"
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
    std::string pattern;  ///< "*" stands for any text, "?" for one character
    std::string look;     ///< with what describes it: "plate red ✕"
    std::optional<Size> size;
};
using Table = std::vector<Row>;

bool matches(std::string_view pattern, std::string_view name) {
    std::size_t p = 0, n = 0;
    std::size_t star = pattern.npos, retry = 0;
    while (n < name.size()) {
        if (p < pattern.size() && pattern[p] == '*') {
            star = p++;
            retry = n;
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
    if (!findLook(row.look.substr(0, row.look.find(' ')))) return std::nullopt;
    return row;
}

void readTable(const Resources& resources, const std::string& path, Table& table) {
    const JsonResult json = readJson(resources.read(path).value_or(""));
    if (!json) log::error(path, ": ", json.error);
    for (const auto& [pattern, data] : json.data.entries()) {
        if (auto row = readRow(pattern, data))
            table.push_back(std::move(*row));
        else
            log::error(path, ", ", pattern, ": no such look or size");
    }
}

}  // namespace

struct StandIns::Parts {
    explicit Parts(const Resources& resources) : letters(packagedFont("DejaVuSansCondensed.ttf")) {
        const std::string common = "images/common.json";
        const std::string others = "images/unlisted.json";
        for (const std::string& path : resources.list("images/"))
            if (path.ends_with(".json") && path != common && path != others)
                readTable(resources, path, listed);
        if (resources.has(common)) readTable(resources, common, listed);
        if (resources.has(others)) readTable(resources, others, unlisted);
    }

    Letters letters;
    Table listed;
    Table unlisted;
};

StandIns::StandIns(const Resources& resources, DrawnPictures* drawn) : resources_(resources), drawn_(drawn) {}
StandIns::~StandIns() = default;

const StandIns::Parts& StandIns::parts() const {
    std::call_once(first_, [this] { parts_ = std::make_unique<Parts>(resources_); });
    return *parts_;
}

bool StandIns::lists(std::string_view file) const { return find(parts().listed, file) != nullptr; }

Image StandIns::draw(std::string_view file) const {
    const Row* row = find(parts().listed, file);
    if (!row) row = find(parts().unlisted, file);
    const Wanted wanted = row ? Wanted(row->look, file, row->size) : Wanted("icon", file);
    const std::string name = text::of(file, " ", row ? row->look : "", " ", wanted.width, " ", wanted.height);
    if (const auto drawn = drawn_ ? drawn_->find(name) : nullptr) return *drawn;
    Image image(wanted.width, wanted.height);
    Board board{wanted, parts().letters, image};
    findLook(wanted.look)(board);
    if (drawn_) drawn_->keep(name, image);
    return image;
}
