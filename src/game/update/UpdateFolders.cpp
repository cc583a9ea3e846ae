/*
 * Finds out which files of a list are missing here, stores them and makes the list count as
 * applied. findWanted settles where each file goes, store writes it there, and applyList, once all
 * have come, moves the new files over the old ones. The records tie this together: findApplied
 * reads them at a later time, so a hash may stand in one only while the files match it.
 */
#include "game/update/UpdateFolders.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Inflate.h"

#include <cstdio>
#include <filesystem>
#include <optional>

namespace fs = std::filesystem;

namespace {

constexpr std::size_t largestFile = 256u << 20;
constexpr const char* packageRecord = ".dat";
constexpr const char* fresh = ".next";  ///< beside the file that it will replace

std::string without(std::string_view beginning, std::string_view path) {
    if (path.starts_with(beginning)) path.remove_prefix(beginning.size());
    return std::string(path);
}

}  // namespace

std::string UpdateFolders::recordOf(const FileList& list) const {
    return list.isPackage() ? packages + "/" + list.name + packageRecord : update + "/fileCache.dat";
}

// "res/BigPackage/ui/a.png" of a package goes to "ui/a.png" in the package folder, while
// "res/a.png" of the main list keeps its whole path in the update folder.
std::string UpdateFolders::pathOf(const FileList& list, const ListedFile& file) const {
    return list.isPackage() ? packages + "/" + without("res/BigPackage/", file.origin)
                            : update + "/" + file.origin;
}

std::map<std::string, std::string> findApplied(const UpdateFolders& folders) {
    std::map<std::string, std::string> applied;
    const auto look = [&](const FileList& list) {
        if (const auto hash = files::read(folders.recordOf(list))) applied[list.name] = *hash;
    };
    look({.name = FileList::main});
    // With an error code, a package folder that doesn't exist yet gives no entries instead of an
    // exception.
    std::error_code error;
    fs::directory_iterator entry(folders.packages, error);
    for (; !error && entry != fs::directory_iterator(); entry.increment(error))
        if (entry->path().extension() == packageRecord) look({.name = entry->path().stem()});
    return applied;
}

WantedFiles findWanted(const FileList& list, const std::vector<ListedFile>& files,
                       const UpdateFolders& folders, const std::stop_token& ends) {
    // Goes before the first file does. If the game ends halfway, no record claims that the main
    // list is complete.
    if (!list.isPackage()) files::remove(folders.recordOf(list));
    WantedFiles wanted;
    for (const ListedFile& file : files) {
        if (ends.stop_requested()) return {};
        std::string path = folders.pathOf(list, file);
        bool isPresent = md5OfFile(path) == file.md5;
        if (!isPresent) {
            if (!list.isPackage()) files::remove(path);
            // For a package the old file stays in use: "a.png" goes into replaced, and the new one
            // is to be written as "a.png.next".
            const bool replaces = files::exists(path);
            if (replaces) {
                wanted.replaced.insert(path);
                path += fresh;
            }
            // A ".next" file that an earlier run has finished counts as present. The installed
            // copy doesn't help here, since applyList needs a ".next" for each replaced path.
            isPresent = md5OfFile(replaces ? path : folders.installed + "/" + without("res/", file.origin)) ==
                        file.md5;
        }
        if (isPresent) {
            wanted.presentBytes += file.size;
        } else {
            wanted.bytes += file.size;
            wanted.files.push_back({file, path});
        }
    }
    return wanted;
}

bool hasRoomFor(const WantedFiles& wanted, const UpdateFolders& folders) {
    std::error_code unknown;  // tells of endless room
    return wanted.bytes <= static_cast<double>(fs::space(folders.update, unknown).available);
}

UpdateFault store(const WantedFile& file, std::string_view served) {
    std::optional<std::string> plain;
    if (file.compressed) {
        plain = inflated(served, largestFile);
        if (!plain) return UpdateFault::Inflate;
        // The view now points into plain, which is why that is declared outside the block. The
        // digest below is that of the inflated contents.
        served = *plain;
    }
    if (md5(served) != file.md5) return UpdateFault::Download;
    return files::write(file.path, served) ? UpdateFault::None : UpdateFault::Write;
}

bool applyList(const FileList& list, const std::set<std::string>& replaced, const UpdateFolders& folders) {
    const std::string record = folders.recordOf(list);
    // While files are being renamed, old and new are mixed, so the old hash must go first. A
    // record that doesn't exist isn't created: that would make a missing package count as one the
    // device has had.
    if (!replaced.empty() && files::exists(record) && !files::write(record, "")) return false;
    for (const std::string& path : replaced)
        if (std::rename((path + fresh).c_str(), path.c_str()) != 0) return false;
    return files::write(record, list.hash);
}
