#pragma once

#include <map>
#include <string>

namespace localserver {

/// What the update server serves, by path: version file, packed lists and the listed files. It is made from a
/// folder of plain files, so that hashes, digests and sizes are real:
///
///     version.json     the version file without hashes and sizes
///     main/res/…       files of the main list, at the paths that it gives them
///     main/changes.json    … and texts to replace in the game's own files, as these are now
///     full/…           files of the full package
///     NAME/…           files of each package that the version file names
///     HighVersion/…    the same once more, for clients that are newer
///
/// The game finds whatever lies below `assets` by its bare name, so the files there are called
/// "Logo.png.served" and lose that ending here. Otherwise the game would have them before any update.
///
/// `protocol` names the version file and the ending of the lists; `installed` is where the game's files lie.
std::map<std::string, std::string> makeUpdateFiles(const std::string& folder, const std::string& protocol,
                                                   const std::string& installed = "assets");

}  // namespace localserver
