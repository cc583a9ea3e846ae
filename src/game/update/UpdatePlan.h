#pragma once

#include "game/update/UpdateRecords.h"

#include <set>
#include <string>
#include <string_view>
#include <vector>

// What an update has to fetch, and how it is stored. All of this reads and writes files, so it runs beside
// the frame loop.

/// Where files lie on this device.
struct UpdateFolders {
    std::string update;     ///< the files of the main list
    std::string packages;   ///< those of all packages
    std::string installed;  ///< what came with the app
    std::string packages2;  ///< packages that reach the device in another way; only searched

    /// The file that holds the hash which the list had when it was last applied.
    std::string recordOf(const FileList& list) const;
    std::string pathOf(const FileList& list, const ListedFile& file) const;
};

struct UpdatePlan {
    std::vector<FileList> changed;  ///< to be fetched before the game starts
    std::vector<FileList> missing;  ///< packages that this device has never had whole
    std::set<std::string> complete;
    double packageBytes = 0;  ///< of all packages together
    double presentBytes = 0;
};
UpdatePlan planUpdate(const VersionInfo& version, const UpdateFolders& folders);

struct WantedFile : ListedFile {
    std::string path;  ///< where it goes
};
struct WantedFiles {
    std::vector<WantedFile> files;
    double bytes = 0;         ///< to fetch
    double presentBytes = 0;  ///< of those that are here already
};
/// Old copies of what has to be fetched are deleted, so that the installed ones are found meanwhile.
WantedFiles findWanted(const FileList& list, const std::vector<ListedFile>& files,
                       const UpdateFolders& folders);

enum class UpdateFault {
    None,
    Download,  ///< nothing came, or not the file that the list names
    Inflate,
    Content,  ///< of a list
    Write,
};
/// Checks what the server has sent and puts it in its place, whole or not at all.
UpdateFault store(const WantedFile& file, std::string_view served);

/// From now on the list counts as applied, or as one to be applied again. A package that this device has had
/// stays one of its packages.
bool recordApplied(const FileList& list, const UpdateFolders& folders);
void forgetApplied(const FileList& list, const UpdateFolders& folders);
