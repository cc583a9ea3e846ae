#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Plain files. Failures come back as results, never as exceptions.
namespace files {

bool exists(const std::string& path);
bool isFolder(const std::string& path);
std::optional<std::uint64_t> size(const std::string& path);

std::optional<std::string> read(const std::string& path);
/// Makes missing folders. Whoever reads meanwhile, or after a crash, finds the old content or the new one.
bool write(const std::string& path, std::string_view content);
/// Deletes what `write` has left below a folder when the program was killed meanwhile. Before anybody writes
/// there.
void removeUnfinished(const std::string& folder);
bool append(const std::string& path, std::string_view content);

bool makeFolder(const std::string& path);
/// True when the file is gone, also when there was none.
bool remove(const std::string& path);
/// Deletes a folder below `root` with all it holds. `name` must be a plain path; links are not followed.
bool removeTree(const std::string& root, std::string_view name);

/// A relative path that stays where it is put: no "..", no empty part, no drive, no backslash.
bool isPlainPath(std::string_view path);

}  // namespace files
