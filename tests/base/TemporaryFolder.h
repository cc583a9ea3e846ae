/*
 * Makes a new folder in the system's temporary directory and deletes it, with all that was put in
 * it, when the object ends.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// A folder of a test's own; gone with it.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "lorwick-XXXXXX";
        // mkdtemp writes the final name over the X's in the buffer it is given, which therefore
        // has to be name's own and not a literal.
        path_ = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path_); }
    // A copy would delete the folder while the other object still uses it.
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::string& path() const { return path_; }
    std::string operator/(const std::string& name) const { return path_ + "/" + name; }

private:
    std::string path_;
};
