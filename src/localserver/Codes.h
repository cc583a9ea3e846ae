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
    bool has(const std::string& name) const { return codes_.contains(name); }
    /// Throws when nobody has given it one.
    int code(const std::string& name) const;

private:
    std::map<std::string, int> codes_;
    std::map<int, std::string> names_;
};

/// The actions that go by names of their own: see `httpCodes.json`.
class ActionNames {
public:
    explicit ActionNames(const std::string& file);

    /// The action itself when it has no other name.
    std::string name(const std::string& action) const;

private:
    std::map<std::string, std::string> names_;
};

}  // namespace localserver
