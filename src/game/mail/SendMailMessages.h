#pragma once

#include "core/tables/CommonEnums.h"

#include <optional>
#include <string>

/// The screen on which the player writes a mail.
struct SHOW_SENDMAILVIEW {
    W_E_Type type = W_E_Type::Personal;
    std::string uid;  ///< of the player to whom it goes
    std::string name;
    std::optional<G_M_V_Source> source;
};
