/*
 * Indexes the files below ordered roots and answers lookups from memory. `rebuild` walks the roots
 * in order, and `index` enters each file under its full path, its path below the root and its bare
 * name. As paths are appended in root order, the front one is the winner that `look` and `find`
 * use. `list` works on the sorted names instead. A change of roots builds everything again.
 */
#include "engine/Resources.h"

#include "base/Files.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace fs = std::filesystem;

namespace {

/// A link may stand for a file of its own root only.
bool staysInside(const fs::directory_entry& file, const std::string& root) {
    if (!file.is_symlink()) return true;
    std::error_code error;
    const std::string target = fs::canonical(file.path(), error);
    // The slash matters: without it a target in "/data/res2" would pass for one inside
    // "/data/res". The root must be canonical already, which `index` sees to.
    return !error && target.starts_with(root + '/');
}

/// Sorted, so that of two equal names in one root the same one wins on every machine.
std::vector<std::string> filesBelow(const std::string& root) {
    std::vector<std::string> files;
    std::error_code error;
    fs::recursive_directory_iterator entry(root, fs::directory_options::skip_permission_denied, error);
    for (; !error && entry != fs::recursive_directory_iterator(); entry.increment(error)) {
        // An error of its own, so that a file that vanishes during the walk is skipped without
        // ending the loop.
        std::error_code gone;
        if (entry->is_regular_file(gone) && staysInside(*entry, root)) files.push_back(entry->path());
    }
    std::sort(files.begin(), files.end());
    return files;
}

}  // namespace

Resources::Resources(std::vector<std::string> roots) : roots_(std::move(roots)) { rebuild(); }

const std::vector<std::string>& Resources::look(std::string_view name) const {
    static const std::vector<std::string> nowhere;
    const auto found = paths_.find(name);
    if (found == paths_.end()) return nowhere;
    const std::string& path = found->second.front();
    // Counted under the bare name of the winning file, however it was asked for, so that one file
    // has one count.
    if (countsUses_) countFile(path.substr(path.rfind('/') + 1), path);
    return found->second;
}

std::optional<std::string> Resources::find(std::string_view name) const {
    const auto& paths = look(name);
    return paths.empty() ? std::nullopt : std::optional(paths.front());
}

void Resources::countFile(const std::string& name, const std::string& path) const {
    Use& use = uses_[name];
    // The size is read at the first use only.
    if (++use.n == 1) use.fs = files::size(path).value_or(0);
}

void Resources::countFrame(const std::string& name, const std::string& sheet) const {
    if (!countsUses_) return;
    Use& use = uses_[name];
    ++use.n;
    use.url = sheet;
}

std::optional<std::string> Resources::read(std::string_view name) const {
    const auto path = find(name);
    return path ? files::read(*path) : std::nullopt;
}

std::vector<std::string> Resources::findAll(std::string_view name) const { return look(name); }

std::vector<std::string> Resources::list(std::string_view folder) const {
    std::string start(folder);
    // With the slash, "config" doesn't match "config2/a.json". An empty folder stays empty and
    // lists everything.
    if (!start.empty() && !start.ends_with('/')) start += '/';
    std::vector<std::string> found;
    // In sorted names all that share a beginning stand together, so the first mismatch ends the
    // search.
    for (auto name = std::lower_bound(names_.begin(), names_.end(), start);
         name != names_.end() && name->starts_with(start); ++name)
        found.push_back(*name);
    return found;
}

void Resources::setRoots(std::vector<std::string> roots) {
    roots_ = std::move(roots);
    rebuild();
}

void Resources::addRootInFront(std::string root) {
    roots_.insert(roots_.begin(), std::move(root));
    rebuild();
}

void Resources::rebuild() {
    paths_.clear();
    names_.clear();
    for (const std::string& root : roots_) index(root);
    std::sort(names_.begin(), names_.end());
    // `unique` removes neighbours only, so the sorting must come first.
    names_.erase(std::unique(names_.begin(), names_.end()), names_.end());
}

void Resources::index(const std::string& root) {
    std::error_code missing;
    const std::string top = fs::canonical(root, missing);
    if (missing) return;  // the update folder appears with the first update
    for (const std::string& path : filesBelow(top)) {
        // For the root "/game", "/game/config/a.json" gives the name "config/a.json" and the bare
        // name "a.json".
        const std::string name = path.substr(top.size() + 1);
        const std::string bareName = name.substr(name.rfind('/') + 1);
        paths_[path] = {path};
        paths_[name].push_back(path);
        // A file directly in the root has equal names; a second entry would list its path twice.
        if (bareName != name) paths_[bareName].push_back(path);
        names_.push_back(name);
    }
}
