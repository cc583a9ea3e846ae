#pragma once

#include <set>
#include <string>
#include <vector>

/// The hints that the lord has followed. The device keeps them, for each of its lords apart.
namespace hintRecord {

/// Empty when the record is unreadable or of an older version.
std::set<std::string> read();
void add(const std::vector<std::string>& ids);

}  // namespace hintRecord
