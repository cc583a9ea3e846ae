#pragma once

#include "core/LorwickConfig.h"

#include <string>
#include <vector>

/// The rules of a formation screen, and what the attributes of troops mean. Shown in the city only.
struct SHOW_FORMATION_RULE_VIEW {
    std::vector<std::string> text;  ///< the rules as markup, already looked up
    FORMATION_PROXY_TYPE type = FORMATION_PROXY_TYPE::PRESET;
};
struct REMOVE_FORMATION_RULE_VIEW {};
