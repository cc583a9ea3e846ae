/*
 * Reads, writes and deletes files, and asks the filesystem library for error codes in place of
 * exceptions. A whole-file write fills a numbered file beside the target and then renames it over
 * the target. `removeUnfinished` knows such files by their names alone, so both have to agree on
 * the pattern.
 */
#include "base/Files.h"

#include "base/Text.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <vector>

namespace fs = std::filesystem;

namespace files {
namespace {

struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, Close>;

bool writeAll(const std::string& path, const char* mode, std::string_view content) {
    File file(std::fopen(path.c_str(), mode));
    if (!file) return false;
    const bool written = std::fwrite(content.data(), 1, content.size(), file.get()) == content.size();
    // Closing flushes the buffer and can fail, for instance on a full disk, so its result counts.
    // It comes first in the condition so that the file is closed after a short write too;
    // `release` prevents a second close.
    return std::fclose(file.release()) == 0 && written;
}

}  // namespace

bool exists(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}

bool isFolder(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

std::optional<std::uint64_t> size(const std::string& path) {
    std::error_code error;
    const auto bytes = fs::file_size(path, error);
    return error ? std::nullopt : std::optional<std::uint64_t>(bytes);
}

std::optional<std::string> read(const std::string& path) {
    const auto expected = size(path);
    const File file(expected ? std::fopen(path.c_str(), "rb") : nullptr);
    if (!file) return std::nullopt;
    std::string content(*expected, '\0');
    // The file may have shrunk since its size was taken, so the text is cut to what was read.
    // Bytes added since are left out.
    content.resize(std::fread(content.data(), 1, content.size(), file.get()));
    return std::ferror(file.get()) ? std::nullopt : std::optional(std::move(content));
}

bool write(const std::string& path, std::string_view content) {
    static std::atomic<int> count = 0;
    // The counter keeps simultaneous writes to one path apart: the seventh write, to a/b.txt,
    // fills a/b.txt.7.new. Being in the same folder, it can be renamed without crossing file
    // systems.
    const std::string fresh = text::of(path, ".", ++count, ".new");
    const auto folder = fs::path(path).parent_path();
    if (!folder.empty() && !makeFolder(folder)) return false;
    std::error_code error;
    if (writeAll(fresh, "wb", content))
        fs::rename(fresh, path, error);
    else
        error = std::make_error_code(std::errc::io_error);
    if (error) remove(fresh);
    return !error;
}

void removeUnfinished(const std::string& folder) {
    std::vector<std::string> unfinished;
    std::error_code error;
    fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error);
    for (; !error && entry != fs::recursive_directory_iterator(); entry.increment(error)) {
        const fs::path name = entry->path().filename();
        // For b.txt.7.new the stem is b.txt.7 and its extension ".7"; only a whole number after
        // that dot marks a leftover.
        const std::string count = name.stem().extension();
        if (name.extension() == ".new" && count.size() > 1 && text::toWhole(count.substr(1)))
            unfinished.push_back(entry->path());
    }
    // Deletes after the walk, as it is unspecified whether a running iterator notices changes to
    // the folder.
    for (const std::string& path : unfinished) remove(path);
}

bool append(const std::string& path, std::string_view content) { return writeAll(path, "ab", content); }

bool makeFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    return !error && isFolder(path);
}

bool remove(const std::string& path) {
    std::error_code error;
    // `fs::remove` would delete an empty folder as well.
    if (isFolder(path)) return false;
    fs::remove(path, error);
    return !error;
}

bool removeTree(const std::string& root, std::string_view name) {
    if (!isPlainPath(name)) return false;
    std::error_code error;
    fs::path path = root;
    for (const auto& part : fs::path(name)) {
        path /= part;
        // Checks each step, not just the last: for "a/b" a link at "a" would already lead out of
        // `root`. `root` itself may be a link.
        if (fs::is_symlink(path, error)) return false;
    }
    fs::remove_all(path, error);
    return !error;
}

bool isPlainPath(std::string_view path) {
    // The length is given because the zero byte would otherwise end the set of characters.
    if (path.find_first_of(std::string_view("\\:\0", 3)) != std::string_view::npos) return false;
    const auto parts = text::split(path, '/');
    return std::none_of(parts.begin(), parts.end(),
                        [](const std::string& part) { return part.empty() || part == "." || part == ".."; });
}

}  // namespace files
