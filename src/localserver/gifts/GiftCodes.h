#pragma once

#include <string>

namespace localserver {

/// The code by which others can name this player as the one who has invited them.
std::string invitationCodeOf(const std::string& uid);

}  // namespace localserver
