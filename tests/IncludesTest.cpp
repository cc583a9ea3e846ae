// Who may know whom. The folders under src/ are floors: a file includes its own floor and those below it.

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

const std::vector<std::string> sharedGameFolders = {"core/", "ui/", "net/"};

bool startsWithAny(const std::string& path, const std::vector<std::string>& beginnings) {
    return std::any_of(beginnings.begin(), beginnings.end(),
                       [&](const std::string& beginning) { return path.starts_with(beginning); });
}

/// What a file may include of our own; empty means everything.
std::vector<std::string> allowedFor(const std::string& file) {
    if (file.starts_with("base/")) return {"base/"};
    if (file.starts_with("engine/")) return {"base/", "engine/"};
    if (file.starts_with("battle/")) return {"base/", "battle/"};
    if (file.starts_with("localserver/")) return {"base/", "localserver/"};
    if (file.starts_with("tools/")) return {"base/", "tools/"};
    return {};
}

std::string offence(const std::string& file, const std::string& included, bool ours) {
    if (!ours) {
        static const std::regex heavy(
            "SDL.*|GLES.*|ft2build.*|freetype.*|hb.*|curl.*|simdjson.*|sqlite3.*|png.*");
        if (file.ends_with(".h") && std::regex_match(included, heavy)) return "a library shows in a header";
        return {};
    }
    const auto allowed = allowedFor(file);
    if (!allowed.empty() && !startsWithAny(included, allowed)) return "this floor is above or beside it";

    const bool sharedCode = file.starts_with("game/core/") || file.starts_with("game/net/");
    const bool feature = included.starts_with("game/") && !startsWithAny(included, sharedGameFolders);
    if (sharedCode && feature && !included.ends_with("Messages.h"))
        return "core and net know a feature by its messages only";
    return {};
}

}  // namespace

TEST(Includes, KeepToTheFloors) {
    const fs::path source = "src";
    const std::regex include(R"re(^\s*#\s*include\s*(["<])([^">]+)[">])re");
    int read = 0;
    for (const auto& entry : fs::recursive_directory_iterator(source)) {
        const auto extension = entry.path().extension();
        if (extension != ".h" && extension != ".cpp") continue;
        ++read;
        const std::string file = fs::relative(entry.path(), source).generic_string();
        std::ifstream lines(entry.path());
        std::smatch match;
        for (std::string line; std::getline(lines, line);) {
            if (!std::regex_search(line, match, include)) continue;
            const std::string found = offence(file, match[2], match[1] == "\"");
            EXPECT_EQ(found, "") << "src/" << file << " includes " << match[2];
        }
    }
    EXPECT_GT(read, 10);
}
