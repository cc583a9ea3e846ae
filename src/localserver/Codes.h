#pragma once

#include <map>
#include <string>

namespace localserver {

/// The numbers by which messages travel, from a file of `assets/protocol/`.
class Codes {
public:
    explicit Codes(const std::string& file);

    /// Its number as text when it has no name.
    std::string name(int code) const;
    /// Throws when nobody has given it one.
    int code(const std::string& name) const;

private:
    std::map<std::string, int> codes_;
    std::map<int, std::string> names_;
};

}  // namespace localserver
