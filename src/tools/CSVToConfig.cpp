/*
 * Converts a CSV file of units into a text table. getpathes() runs loadMsgFormCSVFile() for the
 * matching files of a folder; that reads the units with readUnits(), and saveTableToConfigFile()
 * writes them under a name derived from the path. A Unit carries its id as its first field, on
 * which both sorting and writing rely. Failures travel as exceptions to the caller.
 */
#include "tools/CSVToConfig.h"

#include "base/Files.h"
#include "base/TableText.h"
#include "base/Text.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

std::map<std::string, std::string> fieldsByHeading() {
    std::map<std::string, std::string> fields{
        {"ID", "id"},          {"名称", "name"},      {"职业", "type"},      {"攻击类型", "atk_type"},
        {"弹道", "tra"},       {"技能1", "skill1"},   {"生命", "hp"},        {"体质", "con"},
        {"力量", "str"},       {"智力", "inte"},      {"统率", "cmd"},       {"防御", "def"},
        {"攻击距离", "h_ran"}, {"攻击路线", "v_ran"}, {"攻击间隔", "a_spd"}, {"移动速度", "m_spd"},
        {"命中率", "hit"},     {"闪避", "dodge"},     {"暴击", "crit"},      {"抗暴击", "r_crit"},
        {"格挡", "aegis"},     {"破格挡", "i_aegis"}, {"物理攻击", "p_atk"}, {"物理防御", "p_def"},
        {"魔法攻击", "m_atk"}, {"魔法防御", "m_def"}, {"神圣攻击", "h_atk"},
    };
    // Adds the growth headings for one to five stars: "3星力量成长" becomes "grow_str_3". The short
    // names come from the map itself, so the plain attributes must be in it already.
    for (int stars = 1; stars <= 5; ++stars)
        for (const char* attribute : {"体质", "力量", "智力", "统率", "防御"})
            fields[text::of(stars, "星", attribute, "成长")] =
                text::of("grow_", fields[attribute], "_", stars);
    return fields;
}

// In these fields an empty cell stays an empty text; in the others it becomes 0.
const std::set<std::string, std::less<>> textFields{"name", "type", "tra", "atk_type"};

std::string readFile(const std::string& path) {
    if (const auto content = files::read(path)) return *content;
    throw std::runtime_error(path + " can't be read");
}

double idOf(const CSVToConfig::Unit& unit) { return unit.front().second.number(); }

}  // namespace

Data CSVToConfig::checkNumber(std::string_view text) {
    // Whole numbers are tried first, so that "12" gives the whole number 12 and not a fraction
    // type; "1.5" falls to the second attempt, and "abc" stays text.
    if (const auto whole = text::toWhole(text)) return *whole;
    const auto number = text::toNumber(text);
    return number ? Data(*number) : Data(text);
}

std::vector<CSVToConfig::Unit> CSVToConfig::readUnits(std::string_view csv) {
    static const auto fields = fieldsByHeading();
    const std::vector<std::string> lines = text::split(csv, '\n');
    const std::vector<std::string> headings = text::split(lines.front(), ',');
    std::vector<Unit> units;
    for (std::size_t line = 1; line < lines.size(); ++line) {
        const std::vector<std::string> cells = text::split(lines[line], ',');
        // A row without an id is skipped, which also covers an empty line at the end of the file.
        if (text::trimmed(cells.front()).empty()) continue;
        // The first column is taken as the id whatever its heading says, so the loop below starts
        // at column 1.
        Unit unit{{"id", checkNumber(text::trimmed(cells.front()))}};
        // Cells beyond the last heading are ignored, and a short row simply lacks the later
        // fields.
        for (std::size_t column = 1; column < std::min(cells.size(), headings.size()); ++column) {
            const std::string heading = text::trimmed(headings[column]);
            const auto field = fields.find(heading);
            if (field == fields.end()) {
                std::printf("can not find attibute, %s\n", heading.c_str());
                continue;
            }
            const std::string cell = text::trimmed(cells[column]);
            const bool isNoNumber = cell.empty() && !textFields.contains(field->second);
            unit.emplace_back(field->second, isNoNumber ? Data(0) : checkNumber(cell));
        }
        units.push_back(std::move(unit));
    }
    // Units with the same id keep the order of their rows, so the same input gives the same
    // output.
    std::stable_sort(units.begin(), units.end(),
                     [](const Unit& a, const Unit& b) { return idOf(a) < idOf(b); });
    return units;
}

std::string CSVToConfig::write(const std::string& name, const std::vector<Unit>& units) {
    std::string out = text::of(name, " = {\n");
    for (const Unit& unit : units) {
        Data fields = Data::map();
        for (const auto& [field, value] : unit) fields.set(field, value);
        // The id is written twice, as the key of the entry and among its fields. A unit without
        // fields must not get here, because front() needs one.
        text::append(
            out, text::of("\t[", table2String(unit.front().second), "] = ", table2String(fields, 1), ",\n"));
    }
    return text::of(out, "}\n\nreturn ", name, "\n");
}

std::string CSVToConfig::findCSVFileName(const std::string& path) {
    std::printf("filename = %s\n", path.c_str());
    // The path is made absolute first, so that a file named from inside the "csv" folder still
    // shows that folder.
    const fs::path full = fs::absolute(path).lexically_normal();
    const std::string inside = text::replaced(full.string(), "\\", "/");
    const std::size_t folder = inside.rfind("/csv/");
    // The 5 is the length of "/csv/". For "/data/csv/hero/unit.csv" the name is "hero/unit"; a
    // "unit.csv" outside such a folder gives "unit".
    const std::string name =
        folder == std::string::npos ? full.filename().string() : inside.substr(folder + 5);
    return name.ends_with(".csv") ? name.substr(0, name.size() - 4) : name;
}

void CSVToConfig::saveTableToConfigFile(const std::vector<Unit>& units, const std::string& path) const {
    const std::string name = findCSVFileName(path);
    const std::string output = text::of(folder_, "/", name, ".config");
    // The name may contain folders, as in "hero/unit". They belong to the output path, but the
    // table inside is called just "unit".
    if (!files::write(output, write(fs::path(name).filename().string(), units)))
        throw std::runtime_error("the output path can't be found: " + output);
}

void CSVToConfig::loadMsgFormCSVFile(const std::string& path) const {
    saveTableToConfigFile(readUnits(readFile(path)), path);
}

void CSVToConfig::getpathes(const std::string& folder, const std::string& pattern) const {
    const std::regex wanted(pattern);
    // Subfolders are not entered. The pattern may match any part of a file name, and the first
    // file that fails ends the run, with the earlier tables already written.
    for (const auto& entry : fs::directory_iterator(folder))
        if (std::regex_search(entry.path().filename().string(), wanted)) loadMsgFormCSVFile(entry.path());
}

void CSVToConfig::compareWithCSVFiles(const std::string& first, const std::string& second) {
    if (readFile(first + ".csv") != readFile(second + ".csv")) throw std::runtime_error("csv is not same!!");
    std::puts("csv is same");
}
