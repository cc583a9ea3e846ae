#pragma once

#include <string>

namespace localserver {

/// What an account holds as "pw" in place of its password, since accounts are written to a file.
std::string passwordDigest(const std::string& uid, const std::string& password);

}  // namespace localserver
