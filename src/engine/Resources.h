#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Finds files by their bare names in ordered roots: the first root that has a name wins.
/// Names that lead out of the roots are unknown, whoever asks.
class Resources {
public:
    explicit Resources(std::vector<std::string> roots);

    /// The path of a bare file name, of a path below a root, or of a path that this function returned.
    std::optional<std::string> find(std::string_view name) const;
    bool has(std::string_view name) const { return find(name).has_value(); }
    std::optional<std::string> read(std::string_view name) const;
    /// Every file of that name, in search order: who can't read the first one tries the next.
    std::vector<std::string> findAll(std::string_view name) const;
    /// All paths below a folder such as "config/", each once.
    std::vector<std::string> list(std::string_view folder) const;

    void addRootInFront(std::string root);
    void rebuild();

private:
    std::vector<std::string> roots_;
    std::unordered_map<std::string, std::string> pathsByName_;
};
