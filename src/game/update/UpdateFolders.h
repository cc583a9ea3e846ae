#pragma once

#include "game/update/UpdateRecords.h"

#include <map>
#include <set>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

// What this device holds of the update server's files, and how new ones are stored. All of this reads and
// writes files, so but for the first moment of a run it happens beside the frame loop.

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

/// Hashes by the names of their lists: all that this device has ever had whole. The hash is empty when newer
/// files have since been put in place and not all of them.
std::map<std::string, std::string> findApplied(const UpdateFolders& folders);

struct WantedFile : ListedFile {
    std::string path;  ///< where it goes
};
struct WantedFiles {
    std::vector<WantedFile> files;
    double bytes = 0;                ///< to fetch
    double presentBytes = 0;         ///< of those that are here already
    std::set<std::string> replaced;  ///< the game uses these until `applyList`; the new ones lie beside them
};
/// Old copies of the main list's files are deleted, so that the installed ones are found meanwhile. Many
/// files take seconds; nobody waits for them once the game `ends`.
WantedFiles findWanted(const FileList& list, const std::vector<ListedFile>& files,
                       const UpdateFolders& folders, const std::stop_token& ends = {});

/// Nobody begins a package that would fill the device and not be whole.
bool hasRoomFor(const WantedFiles& wanted, const UpdateFolders& folders);

enum class UpdateFault {
    None,
    Download,  ///< nothing came, or not the file that the list names
    Inflate,
    Content,  ///< of a list
    Write,
};
/// Checks what the server has sent and puts it in its place, whole or not at all.
UpdateFault store(const WantedFile& file, std::string_view served);

/// All files of the list are here: the new ones take the place of those that they replace, and the record
/// tells so. False when the disk refuses; what is missing then is made up for by the next time.
bool applyList(const FileList& list, const std::set<std::string>& replaced, const UpdateFolders& folders);
