#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A list of files on the update server: the main list, or that of a package.
struct FileList {
    // Names that no package of the version file can have.
    static constexpr const char* main = "";
    static constexpr const char* full = "bigFileCache";

    std::string name;  ///< of a package, or one of these two
    std::string hash;  ///< also the list's name on the server
    double size = 0;   ///< bytes of all its files
    bool needWifi = false;

    bool isPackage() const { return name != main; }
    bool isFull() const { return name == full; }
};

/// The version file: what the update server has for this game.
struct VersionInfo {
    double engineVersion = 0;      ///< of the app that the files are made for
    double CompulsoryRenewal = 0;  ///< above 0: an older app has to be replaced
    double isShield = 0;           ///< from 1 on: no update now
    std::string resVersion;
    std::optional<double> needTaskId;  ///< the main task after which missing packages are fetched
    FileList mainList;
    std::vector<FileList> packages;  ///< in the order in which they are fetched; the full one is the last
    std::string json;                ///< all of this as the server wrote it
};

/// Nothing when a field is missing or of another kind: no part of such a file is used.
std::optional<VersionInfo> readVersion(std::string_view json);

/// One file of a list.
struct ListedFile {
    std::string origin;  ///< its path on the server
    std::string md5;     ///< of the content as it is stored
    double size = 0;
    bool compressed = false;  ///< served as a zlib stream
};

/// Nothing when a single entry is not what it should be, or might land in a place that is not its own.
std::optional<std::vector<ListedFile>> readFileList(std::string_view json);
