/*
 * Turns the server's version file and file lists from JSON into records, and refuses the whole
 * text if one entry is bad. Tables of rules name each field, its check and whether it may be
 * absent; keeps runs a table over one object, and only then are the fields copied. The checks on
 * names and origins matter beyond this code, since both become parts of paths on this device.
 */
#include "game/update/UpdateRecords.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"

#include <algorithm>
#include <cctype>
#include <cmath>

namespace {

// Sizes are added up and compared later, which infinity or NaN would spoil.
bool isNumber(const Data& value) { return value.isNumber() && std::isfinite(value.number()); }
bool isSize(const Data& value) { return isNumber(value) && value.number() >= 0; }
bool isText(const Data& value) { return value.isText(); }
bool isFilledText(const Data& value) { return value.isText() && !value.text().empty(); }
bool isTruth(const Data& value) { return value == Data(true) || value == Data(false); }

/// `Data` takes "{}" for a list too, and passes over gaps in one; its text tells them from the real thing.
bool isList(const Data& value) { return writeJson(value) == writeJson(Data::list(value.values())); }

/// It also names the file in the package folder that records the package as complete.
bool isPackageName(const Data& value) {
    // The length is given because the text contains a zero character, at which it would otherwise
    // end. A slash would lead to another folder, and a zero would cut the path short.
    constexpr std::string_view endsName("/\\\0", 3);
    const std::string name = value.text();
    // The name of the full package is kept for the one that readVersion adds itself; a second
    // would share its record.
    return isFilledText(value) && name.find_first_of(endsName) == name.npos && name != "." && name != ".." &&
           name != FileList::full;
}

/// Those records lie at the top of the package folder, and neither a file nor a folder may take their place.
bool meetsRecord(std::string_view origin) {
    constexpr std::string_view packages = "res/BigPackage/";
    if (!origin.starts_with(packages)) return false;
    origin.remove_prefix(packages.size());
    // Only the first part below the package folder counts. "res/BigPackage/a.dat" and
    // "res/BigPackage/a.dat/b.png" are refused, but "res/BigPackage/ui/a.dat" is not, as its first
    // part is "ui".
    return origin.substr(0, origin.find('/')).ends_with(".dat");
}

// Other folders than these two are refused, so a list can't name a file elsewhere.
bool isOrigin(const Data& value) {
    const std::string path = value.text();
    if (!value.isText() || !files::isPlainPath(path)) return false;
    return (path.starts_with("src/") || path.starts_with("res/")) && !meetsRecord(path);
}

bool isMd5(const Data& value) {
    const std::string digits = value.text();
    // The parameter is an unsigned char because isxdigit isn't defined for negative values, which
    // a plain char may have.
    return value.isText() && digits.size() == 32 &&
           std::all_of(digits.begin(), digits.end(), [](unsigned char c) { return std::isxdigit(c); });
}

// One row of a table. A row that doesn't say otherwise is Required.
struct Rule {
    const char* field;
    bool (*holds)(const Data& value);
    enum { Required, Optional } need = Required;
};

constexpr Rule versionRules[] = {
    {"engineVersion", isNumber},
    {"BigPackSize", isNumber},
    {"hashString", isFilledText},
    {"BigPackHash", isFilledText},
    {"preDownload", isList},
    {"CompulsoryRenewal", isNumber, Rule::Optional},
    {"isShield", isNumber, Rule::Optional},
    {"needTaskId", isNumber, Rule::Optional},
    {"resVersion", isText, Rule::Optional},
};
constexpr Rule packageRules[] = {
    {"name", isPackageName},
    {"hash", isFilledText},
    {"size", isSize},
    {"needWifi", isTruth, Rule::Optional},
};
constexpr Rule fileRules[] = {
    {"origin", isOrigin},
    {"md5", isMd5},
    {"size", isSize},
    {"compressed", isTruth, Rule::Optional},
};

// An absent field passes only if it is optional, but one that is there must hold in either case: a
// "size" of -1 fails, and so does an optional "resVersion" that isn't text. Stops at the first bad
// field, so the log names just that one.
template <std::size_t count>
bool keeps(const Data& record, const Rule (&rules)[count], const char* place) {
    for (const Rule& rule : rules) {
        const Data value = record[rule.field];
        if (value.isNothing() ? rule.need == Rule::Optional : rule.holds(value)) continue;
        log::warn(place, ": no good \"", rule.field, "\"");
        return false;
    }
    return true;
}

// Reads without checks of its own, so keeps must have passed the record first.
FileList package(const Data& record) {
    return {record["name"].text(), record["hash"].text(), record["size"].number(),
            record["needWifi"].truth()};
}

}  // namespace

std::optional<VersionInfo> readVersion(std::string_view json) {
    const Data record = readJson(json).data;
    if (!keeps(record, versionRules, "version file")) return {};
    VersionInfo version{
        .engineVersion = record["engineVersion"].number(),
        .CompulsoryRenewal = record["CompulsoryRenewal"].number(),
        .isShield = record["isShield"].number(),
        .resVersion = record["resVersion"].text(),
        .needTaskId = record["needTaskId"].asNumber(),
        .mainList = {.name = FileList::main, .hash = record["hashString"].text()},
        .json = std::string(json),
    };
    // One bad entry costs the whole version: if the second of three has no hash, nothing is
    // returned, not the other two.
    for (const Data& entry : record["preDownload"].values()) {
        if (!keeps(entry, packageRules, "package of the version file")) return {};
        version.packages.push_back(package(entry));
    }
    // Comes last, behind the packages of "preDownload", and PackageDownload::choose goes through
    // them in this order.
    version.packages.push_back({.name = FileList::full,
                                .hash = record["BigPackHash"].text(),
                                .size = record["BigPackSize"].number()});
    return version;
}

std::optional<std::vector<ListedFile>> readFileList(std::string_view json) {
    const JsonResult list = readJson(json);
    // An unreadable text must give nothing instead of an empty vector, which would mean a list
    // without files, and so one with nothing left to fetch.
    if (!list || !isList(list.data)) return {};
    std::vector<ListedFile> files;
    for (const Data& entry : list.data.values()) {
        if (!keeps(entry, fileRules, "file list")) return {};
        std::string md5 = entry["md5"].text();
        // Digests are compared as text later, so they are brought to one case here; isMd5 accepts
        // both.
        std::transform(md5.begin(), md5.end(), md5.begin(), [](unsigned char c) { return std::tolower(c); });
        files.push_back({entry["origin"].text(), md5, entry["size"].number(), entry["compressed"].truth()});
    }
    return files;
}
