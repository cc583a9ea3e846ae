#pragma once

#include "base/ByName.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Finds files by their bare names in ordered roots: the first root that has a name wins.
/// Names that lead out of the roots are unknown, whoever asks.
class Resources {
public:
    explicit Resources(std::vector<std::string> roots);

    /// The path of a bare file name, of a path below a root, or of a path that this function returned.
    std::optional<std::string> find(std::string_view name) const;
    bool has(std::string_view name) const { return paths_.contains(name); }
    std::optional<std::string> read(std::string_view name) const;
    /// Every file of that name, in search order: who can't read the first one tries the next.
    std::vector<std::string> findAll(std::string_view name) const;
    /// Every file below a folder such as "config/", each once, as a path below a root.
    std::vector<std::string> list(std::string_view folder) const;

    /// How often a file or a frame of a sheet was wanted: what a small package must hold.
    struct Use {
        int n = 0;
        std::uint64_t fs = 0;  ///< size of the file
        std::string url;       ///< the sheet that holds the frame
    };
    void logFileInfo(bool isOn) { countsUses_ = isOn; }
    bool isLoggingFileInfo() const { return countsUses_; }
    const std::map<std::string, Use>& getFileUsedInfo() const { return uses_; }
    void countFrame(const std::string& name, const std::string& sheet) const;

    const std::vector<std::string>& roots() const { return roots_; }
    void setRoots(std::vector<std::string> roots);
    void addRootInFront(std::string root);
    /// Looks at the disk again. Files that came or went since the last time are not known before.
    void rebuild();

private:
    /// In search order; empty for an unknown name.
    const std::vector<std::string>& look(std::string_view name) const;
    void countFile(const std::string& name, const std::string& path) const;
    void index(const std::string& root);

    std::vector<std::string> roots_;
    /// By bare name, by path below a root and by full path, so that every question is one access.
    ByName<std::vector<std::string>> paths_;
    std::vector<std::string> names_;  ///< paths below the roots, sorted, each once

    bool countsUses_ = false;
    mutable std::map<std::string, Use> uses_;
};
