/*
 * Compares the lists of a version with the records on this device and brings single files into
 * place. planUpdate sorts the lists by their records, findWanted checks the files of one list by
 * digest, and store writes what has been fetched. recordApplied belongs after the last file of a
 * list, because planUpdate trusts the record and doesn't look at the files.
 */
#include "game/update/UpdatePlan.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Inflate.h"

#include <optional>

namespace {

constexpr std::size_t largestFile = 256u << 20;

std::string without(std::string_view beginning, std::string_view path) {
    if (path.starts_with(beginning)) path.remove_prefix(beginning.size());
    return std::string(path);
}

}  // namespace

std::string UpdateFolders::recordOf(const FileList& list) const {
    return list.isPackage() ? packages + "/" + list.name + ".dat" : update + "/fileCache.dat";
}

std::string UpdateFolders::pathOf(const FileList& list, const ListedFile& file) const {
    return list.isPackage() ? packages + "/" + without("res/BigPackage/", file.origin)
                            : update + "/" + file.origin;
}

// Take packages of 100 bytes with the same hash, 200 with another and 50 without a record.
// packageBytes is 350 and presentBytes 300; the second is both complete and changed, the third
// only missing.
UpdatePlan planUpdate(const VersionInfo& version, const UpdateFolders& folders) {
    UpdatePlan plan;
    // Without a record the read gives nothing, which is unequal to any hash, so the main list
    // counts as changed.
    if (files::read(folders.recordOf(version.mainList)) != version.mainList.hash)
        plan.changed.push_back(version.mainList);
    for (const FileList& package : version.packages) {
        plan.packageBytes += package.size;
        const auto applied = files::read(folders.recordOf(package));
        if (!applied) {
            plan.missing.push_back(package);
            continue;
        }
        plan.complete.insert(package.name);
        plan.presentBytes += package.size;
        if (applied != package.hash) plan.changed.push_back(package);
    }
    return plan;
}

WantedFiles findWanted(const FileList& list, const std::vector<ListedFile>& files,
                       const UpdateFolders& folders) {
    WantedFiles wanted;
    for (const ListedFile& file : files) {
        const std::string path = folders.pathOf(list, file);
        bool isPresent = md5OfFile(path) == file.md5;
        if (!isPresent) {
            // Happens before the installed copy is checked, so an outdated file goes even if
            // nothing has to be fetched for it.
            files::remove(path);
            isPresent = md5OfFile(folders.installed + "/" + without("res/", file.origin)) == file.md5;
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

UpdateFault store(const WantedFile& file, std::string_view served) {
    std::optional<std::string> plain;
    if (file.compressed) {
        plain = inflated(served, largestFile);
        if (!plain) return UpdateFault::Inflate;
        served = *plain;
    }
    // The list's digest is that of the inflated contents, so it can be checked only now.
    if (md5(served) != file.md5) return UpdateFault::Download;
    return files::write(file.path, served) ? UpdateFault::None : UpdateFault::Write;
}

bool recordApplied(const FileList& list, const UpdateFolders& folders) {
    return files::write(folders.recordOf(list), list.hash);
}

// Empties the record instead of deleting it. planUpdate takes a package without a record for
// missing, but one whose record differs for changed.
void forgetApplied(const FileList& list, const UpdateFolders& folders) {
    files::write(folders.recordOf(list), "");
}
